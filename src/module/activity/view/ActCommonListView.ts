import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { i18n } from '#runtime/i18n';
import { ActivityBaseView } from '../base/ActivityBaseView';
import type { ActivityRow } from '../base/ActivityDataComponent';
import type { ActivityOpenData } from '../base/ActivityOpenData';
import { ExtraLine } from '../component/ExtraLine';

/**
 * Base of a screen that lists gifts, goals or offers. Subclasses return the rows (`getDataList`) and handle their
 * buttons (`onBtnTap`).
 */
export class ActCommonListView<
  D extends ActivityOpenData | undefined = ActivityOpenData,
> extends ActivityBaseView<D> {
  override skinName = 'activity/prefabs/ActListSubView';
  protected readonly ui = this.parts({ list: ScrollerListComponent, gp_exp: ExtraLine });
  /** Action of the buy button, if there is one. Lists with a purchase set it in `getDataList`, and show `buyNode`. */
  protected _funBuy: (() => void) | undefined;

  /** Override to return the rows. Called at each redraw; may also fill the line above the list and the buy button. */
  getDataList(): readonly ActivityRow[] {
    return [];
  }

  onBtnTap(_row: ActivityRow): void {}

  override updateView(params?: D): void {
    super.updateView(params);
    const buyNode = this.getNode('buyNode');
    if (buyNode) buyNode.active = false;
    this._funBuy = undefined;
    this.ui.gp_exp.hide();
    const rows = this.getDataList();
    this.ui.list.setData(rows, { keepPlace: !params });
  }

  override addEvents(): void {
    super.addEvents();
    const button = this.getComponent('ColorBtn_buy', CommonButtonComponent);
    if (button) this.onTap(button, () => this._funBuy?.());
  }

  override removeEvents(): void {
    super.removeEvents();
    this._funBuy = undefined;
  }

  /** Shows the number of completed rounds on the line above the list. Without `x` and `y` the line stays in place. */
  updateRounds(done: number, total: number, x?: number, y?: number): void {
    const words = this.isPanel ? '完成轮次 : ${0}/${1}' : '已完成轮次 : ${0}/${1}';
    this.ui.gp_exp.showWords(i18n(words, done, total), x, y);
  }

  /** Shows how much the player has of an item on the line above the list. */
  updateItemOneShow(loader: BaseEntityDataLoader, x?: number, y?: number): void {
    this.ui.gp_exp.showItems([loader], i18n('当前拥有:'), x, y);
  }

  updateItemsShow(a: BaseEntityDataLoader, b: BaseEntityDataLoader, x?: number, y?: number): void {
    this.ui.gp_exp.showItems([a, b], '', x, y);
  }
}
