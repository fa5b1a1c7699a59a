import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { i18n } from '#runtime/i18n';
import { ActivityModule } from '../ActivityModule';
import { ActEntranceBgColor, ActivityModuleEventType } from '../ActivityModuleEventType';
import { ActivityBasePanel } from '../base/ActivityBasePanel';
import type { ActivityRow } from '../base/ActivityDataComponent';
import type { ActivityOpenData } from '../base/ActivityOpenData';
import { entrancePicture, isBare } from '../base/activityPictures';
import { ExtraLine } from '../component/ExtraLine';

/** Base of a panel that lists gifts, goals or offers like `ActCommonListView`, but opens alone. */
export class ActCommonListPanel<
  D extends ActivityOpenData | undefined = ActivityOpenData,
> extends ActivityBasePanel<D> {
  override skinName = 'activity/prefabs/ActListPanel';
  protected readonly ui = this.parts({
    lb_title: Label,
    img_viewBg: GameSprite,
    lb_time: Label,
    list: ScrollerListComponent,
    gp_exp: ExtraLine,
    host: Node,
    hostSign: GameSprite,
  });

  /** Override to return the rows. Called at each redraw; may also fill the line above the list. */
  getDataList(): readonly ActivityRow[] {
    return [];
  }

  onBtnTap(_row: ActivityRow): void {}

  override initRunData(_params?: D): void {
    this.ui.list.setData([]);
  }

  override updateView(params?: D): void {
    super.updateView(params);
    const { ui } = this;
    ui.gp_exp.hide();
    ui.list.setData(this.getDataList(), { keepPlace: true });
    this.decorateTitleImg(ui.img_viewBg);
    ui.host.active = isBare(ui.img_viewBg.source);
    ui.hostSign.source = ui.host.active ? entrancePicture(this.code) : '';
    this.decorateTitle(ui.lb_title);
    this.decorateTimer(ui.lb_time);
  }

  override addEvents(): void {
    super.addEvents();
    ActivityModule.Ins.dispatchEvent(
      ActivityModuleEventType.CHANGE_ENTR_BG_COLOR,
      ActEntranceBgColor.LightBrown,
    );
  }

  updateRounds(done: number, total: number): void {
    this.ui.gp_exp.showWords(i18n('完成轮次 : ${0}/${1}', done, total));
  }

  updateItemOneShow(loader: BaseEntityDataLoader, x?: number, y?: number): void {
    this.ui.gp_exp.showItems([loader], i18n('当前拥有:'), x, y);
  }

  updateItemsShow(a: BaseEntityDataLoader, b: BaseEntityDataLoader, x?: number, y?: number): void {
    this.ui.gp_exp.showItems([a, b], '', x, y);
  }
}
