import { BaseItem } from '#component/ui/item/BaseItem';
import type { Triple } from '#config/column/columns';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { recordOf } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { hearHeld } from '#module/bag/hearHeld';
import { EntityType } from '#proxy/proto/CommonProto';
import { times } from '#rules/growth/costs';
import { i18n } from '#runtime/i18n';
import { isCounted, kindOf, showHead, showLine } from './itemTexts';

export interface ItemBuyData {
  /** The first entry is what is bought. */
  rewards: readonly Triple[];
  /** Price of one unit. */
  costs?: readonly Triple[];
  /** Maximum number of units. Callers pass a getter if it depends on what the player owns, which may change meanwhile. */
  readonly canMaxBuyCount: number;
  btnLabel?: string;
  costTip?: string;
  limitTip?: string;
  /** The activity that sells. The dialog closes when it ends. */
  activityCode?: number;
  /** Passed on to `buyFunc`. */
  ext?: unknown;
  buyFunc?: (order: { ext: unknown; num: number }) => void;
}

/** Lets the player choose how many of a thing to buy. `buyFunc` sends the request. */
export class ItemBuyView extends BasePanel<ItemBuyData> {
  override skinName = ResPathUtils.getPrefabPath('view/entites/detai/itemBuyPanel');
  private readonly ui = this.parts({
    base_item: BaseItem,
    lb_name: Label,
    lb_sub_name: Label,
    lb_num: Label,
    lb_dt: Label,
    lb_desc: Label,
    lb_limit: Label,
    lb_tips: Label,
    gp_reward: ListView,
    mult_opt_group: MultOptGroup,
    btn_ope: CommonButtonComponent,
  });
  private params: ItemBuyData | undefined;

  override updateView(data?: ItemBuyData): void {
    if (data) this.params = data;
    const { params, ui } = this;
    const [reward] = params?.rewards ?? [];
    const loader = reward && EntityDataLoader.Ins.getDataLoader(reward);
    if (!params || !loader) return;
    const isItem = loader.type === EntityType.EEntityTypeItem;
    showHead(ui, loader, loader.color, isItem ? kindOf(loader) : '');
    ui.lb_num.node.active = isCounted(loader);
    ui.lb_dt.node.active = false;
    showLine(ui.lb_tips, params.costTip);
    showLine(ui.lb_limit, params.limitTip);
    ui.btn_ope.string = params.btnLabel || i18n('兑换');
    ui.mult_opt_group.num = 1;
    this.updateMax();
  }

  override addEvents(): void {
    this.onTap(this.ui.btn_ope, this.onBuy);
    this.hear(this.ui.mult_opt_group, MultOptGroupTypes.NumberChanged, this.showCosts);
    // The price of another thing may be deducted while the dialog is open.
    hearHeld(this, this.updateMax);
  }

  override removeEvents(): void {
    this.params = undefined;
  }

  private updateMax(): void {
    if (!this.params) return;
    this.ui.mult_opt_group.max = this.params.canMaxBuyCount;
    this.showCosts();
  }

  /** Shows the total amount and the total price. */
  private showCosts(): void {
    const { num } = this.ui.mult_opt_group;
    const { costs, rewards = [] } = this.params ?? {};
    const [bought] = EntityDataLoader.Ins.getRewardList(times(rewards, num)).entites;
    this.ui.lb_num.string = i18n`数量：${NumberFormatUtils.formatNumStyle1(bought?.num ?? 0)} `;
    if (costs) this.ui.gp_reward.setData(times(costs, num).map(recordOf));
  }

  private onBuy(): void {
    const { buyFunc, ext } = this.params ?? {};
    if (!buyFunc) return;
    buyFunc({ ext, num: this.ui.mult_opt_group.num });
    this.close();
  }
}
