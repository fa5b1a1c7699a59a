import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { i18n } from '#runtime/i18n';
import { ActivityBaseView } from '../base/ActivityBaseView';
import type { ActivityRow } from '../base/ActivityDataComponent';
import type { ActivityOpenData } from '../base/ActivityOpenData';
import { ExtraLine } from '../component/ExtraLine';

/** Default position of the extra line on a page. */
const [LINE_X, LINE_Y] = [185.785, -61.412];

/**
 * Base of a page that lists gifts, goals or offers. Subclasses return the rows (`getDataList`) and handle their buttons
 * (`onBtnTap`).
 */
export class ActCommonListView<
  D extends ActivityOpenData | undefined = ActivityOpenData,
> extends ActivityBaseView<D> {
  override skinName = 'activity/prefabs/ActListSubView';
  protected readonly ui = this.parts({
    list: ScrollerListComponent,
    gp_exp: ExtraLine,
    buyNode: Node,
    ColorBtn_buy: CommonButtonComponent,
    tip_buy: Label,
  });
  /** Action of the buy button. Lists with a purchase set it in `getDataList`, and show `buyNode`. */
  protected _funBuy: (() => void) | undefined;

  /** Override to return the rows. Called at each redraw; may also fill the line above the list and the buy button. */
  getDataList(): readonly ActivityRow[] {
    return [];
  }

  onBtnTap(_row: ActivityRow): void {}

  override updateView(params?: D): void {
    super.updateView(params);
    // On a new day the data arrive a little later, and an empty list would lose its place.
    if (!params && !this.data) return;
    const { ui } = this;
    ui.gp_exp.hide();
    ui.buyNode.active = false;
    this._funBuy = undefined;
    const rows = this.getDataList();
    ui.list.setData(rows, { keepPlace: !params });
  }

  override addEvents(): void {
    super.addEvents();
    this.onTap(this.ui.ColorBtn_buy, () => this._funBuy?.());
  }

  override removeEvents(): void {
    super.removeEvents();
    this._funBuy = undefined;
  }

  /** Shows the number of completed rounds on the line above the list. */
  updateRounds(done: number, total: number, x = LINE_X, y = LINE_Y): void {
    this.ui.gp_exp.showWords(i18n('已完成轮次 : ${0}/${1}', done, total), x, y);
  }

  /** Shows how much the player has of an item on the line above the list. */
  updateItemOneShow(loader: BaseEntityDataLoader, x = LINE_X, y = LINE_Y): void {
    this.ui.gp_exp.showItems([loader], i18n('当前拥有:'), x, y);
  }

  updateItemsShow(a: BaseEntityDataLoader, b: BaseEntityDataLoader, x = LINE_X, y = LINE_Y): void {
    this.ui.gp_exp.showItems([a, b], '', x, y);
  }
}
