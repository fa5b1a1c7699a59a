import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import type { Triple } from '#config/column/columns';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { ActivityModule } from '#module/activity/ActivityModule';
import { hearHeld } from '#module/bag/hearHeld';
import { times } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { affordable } from '../affordable';

/** An offer of which the player can buy several pieces at once. */
export interface BulkOrder {
  readonly activityCode: number;
  readonly id?: number;
  readonly title?: string;
  /** Number of purchases that the player has made. */
  readonly key?: number;
  /** Maximum number of purchases. */
  readonly max?: number;
  /** Number of purchases left; by default `max - key`. */
  readonly rest?: number;
  /** Maximum number of pieces per purchase. */
  readonly atOnce?: number;
  readonly rewards: readonly Triple[];
  /** Price of one piece. */
  readonly ext: readonly Triple[];
  readonly btn_buyText?: string;
  readonly tittleText?: string;
  readonly showResourseBar?: boolean;
  readonly showAdd10?: boolean;
  /** Called with the amount, in place of the request for an exchange. */
  buyFun_Actview88UseView?(num: number): void;
}

const NO_LIMIT = 9999;

/** Dialog for the number of pieces, up to the offer's limit and to what the player can pay. */
export class Actview88UseView extends BasePanel<BulkOrder> {
  override skinName = 'activity/prefabs/views/Actview88UseView';
  private readonly ui = this.parts({
    bulkTitle: Label,
    resourceBar: ResourceBarComponent,
    bulkRewards: ListView,
    bulkCosts: ListView,
    bulkLimit: Label,
    mult_opt_group: MultOptGroup,
    btn_buy: CommonButtonComponent,
  });
  private order: BulkOrder | undefined;
  /** Maximum number of pieces, whatever the player can pay. */
  private limit = NO_LIMIT;

  override updateView(order?: BulkOrder): void {
    if (order) this.order = order;
    const { ui } = this;
    if (!this.order) return;
    const { title, tittleText, btn_buyText, max = 0, key = 0, showResourseBar = false, ext } = this.order;
    const { rest = max ? max - key : NO_LIMIT, atOnce = NO_LIMIT } = this.order;
    ui.bulkTitle.string = tittleText || title || i18n('兑换');
    ui.btn_buy.string = btn_buyText || i18n('兑换');
    ui.resourceBar.node.active = showResourseBar;
    if (showResourseBar) ui.resourceBar.setData({ data: ext.map(([type, code]) => [type, code, false]) });
    ui.bulkLimit.string = rest < NO_LIMIT ? i18n('剩余兑换次数${0}', rest) : '';
    this.limit = Math.min(rest, atOnce);
    ui.mult_opt_group.num = 1;
    ui.mult_opt_group.node.active = atOnce > 1;
    this.updateMax();
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_buy, this.onBuy);
    this.hear(this.ui.mult_opt_group, MultOptGroupTypes.NumberChanged, this.showSums);
    // The price of another offer may be deducted while the dialog is open.
    hearHeld(this, this.updateMax);
  }

  override removeEvents(): void {
    this.order = undefined;
  }

  private updateMax(): void {
    if (!this.order) return;
    this.ui.mult_opt_group.max = Math.max(1, Math.min(this.limit, affordable(this.order.ext)));
    this.showSums();
  }

  private showSums(): void {
    if (!this.order) return;
    const { num } = this.ui.mult_opt_group;
    this.ui.bulkRewards.setData(times(this.order.rewards, num));
    this.ui.bulkCosts.setData(times(this.order.ext, num));
  }

  private onBuy(): void {
    const { order } = this;
    if (!order) return;
    const { num } = this.ui.mult_opt_group;
    const { activityCode: code, id } = order;
    if (order.buyFun_Actview88UseView) order.buyFun_Actview88UseView(num);
    else ActivityModule.Ins.doCommonOperation({ code, jsonArgs: JSON.stringify({ id, num }) });
    this.close();
  }
}
