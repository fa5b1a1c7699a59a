import { ResourceBarComponent } from '#component/resource/ResourceBarComponent';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { BtnEventType } from '#extension/game/GameButton';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { ActivityModule } from '#module/activity/ActivityModule';
import { i18n } from '#runtime/i18n';

/** Something to have several times at once. */
export interface BulkOrder {
  readonly activityCode?: number;
  readonly id?: number;
  readonly title?: string;
  /** How often the player has had it, of how often he may. */
  readonly key?: number;
  readonly max?: number;
  /** Where the limit that is shown isn't the real one. */
  readonly rest?: number;
  /** So many can be taken together. */
  readonly atOnce?: number;
  readonly rewards: readonly EntityTriple[];
  /** What one of it costs. */
  readonly ext: readonly EntityTriple[];
  readonly btn_buyText?: string;
  readonly tittleText?: string;
  readonly showResourseBar?: boolean;
  readonly showAdd10?: boolean;
  /** In place of the exchange. */
  buyFun_Actview88UseView?(num: number): void;
}

/** What nothing limits. */
const ANY = 9999;

const timesEach = (things: readonly EntityTriple[], num: number) =>
  GeneralConfig.convertRewardList(things.map(([type, code, each]) => [type, code, each * num]));

/** Choice of an amount: no more than the offer's limit and the player's means allow. */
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

  override updateView(order?: BulkOrder): void {
    if (order) this.order = order;
    const { ui } = this;
    if (!this.order) return;
    const { title, tittleText, btn_buyText, max = 0, key = 0, showResourseBar = false, ext } = this.order;
    const { rest = max ? max - key : ANY, atOnce = ANY } = this.order;
    ui.bulkTitle.string = tittleText || title || i18n('兑换');
    ui.btn_buy.string = btn_buyText || i18n('兑换');
    ui.resourceBar.node.active = showResourseBar;
    if (showResourseBar) ui.resourceBar.setData({ data: ext.map(([type, code]) => [type, code, false]) });
    ui.bulkLimit.string = rest < ANY ? i18n('剩余兑换次数${0}', rest) : '';
    const means = ext.flatMap(([type, code, each]) => {
      const owned = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, code)?.hasNum ?? 0;
      return each > 0 ? Math.floor(owned / each) : [];
    });
    ui.mult_opt_group.max = Math.max(1, Math.min(rest, atOnce, ...means));
    ui.mult_opt_group.num = 1;
    this.showSums();
  }

  override addEvents(): void {
    this.hear(this.ui.btn_buy, BtnEventType.OnTouchTap, this.onBuy);
    this.hear(this.ui.mult_opt_group, MultOptGroupTypes.NumberChanged, this.showSums);
  }

  override removeEvents(): void {
    this.order = undefined;
  }

  private showSums(): void {
    if (!this.order) return;
    const { num } = this.ui.mult_opt_group;
    this.ui.bulkRewards.dataProvider = timesEach(this.order.rewards, num);
    this.ui.bulkCosts.dataProvider = timesEach(this.order.ext, num);
  }

  private onBuy(): void {
    const { order } = this;
    if (!order) return;
    const { num } = this.ui.mult_opt_group;
    const { activityCode: code = 0, id } = order;
    if (order.buyFun_Actview88UseView) order.buyFun_Actview88UseView(num);
    else ActivityModule.Ins.doCommonOperation({ code, jsonArgs: JSON.stringify({ id, num }) });
    this.close();
  }
}
