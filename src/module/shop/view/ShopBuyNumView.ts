import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import type { ShopLO } from '#config/table/shops';
import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/game/GameButton';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { ShopModule } from '../ShopModule';

export interface ShopBuyNumData {
  /** Its first reward is what is sold. */
  readonly shopConfig: Pick<ShopLO, 'reward'>;
  readonly type: number;
  readonly id: number;
  readonly grid?: number;
  /** The first is the price of one. */
  readonly costs: ArrayLike<EntityRecord>;
  /** Chosen at first. */
  readonly buyNum?: number;
  /** As many as the slot still sells. */
  readonly leftNum?: number;
  /** Offers +10 in place of the most. */
  readonly add10?: boolean;
  /** Takes the place of the purchase. */
  readonly doneCB?: (choice: { type: number; id: number; num: number }) => void;
  /** The price of so many, where it isn't the same for each. */
  readonly countFun?: (num: number) => { total: number };
}

/** How many of a good to buy, and what they cost. The answer of the shop closes it. */
export class ShopBuyNumView extends BasePanel<ShopBuyNumData> {
  override skinName = 'shop/prefabs/view/ShopBuyNumSkin';
  private readonly ui = this.parts({
    lb_name: Label,
    base_item: BaseItem,
    mult_opt_group: MultOptGroup,
    btn_buy: ColorCostBtnComponent,
  });
  private params: ShopBuyNumData | undefined;

  override initRunData(data: ShopBuyNumData): void {
    this.params = data;
    const { lb_name, base_item, mult_opt_group: chooser } = this.ui;
    const [good] = data.shopConfig.reward.entites;
    base_item.node.active = good !== undefined;
    base_item.data = good && { type: good.type, code: good.code, num: good.num };
    lb_name.string = good?.name ?? '';
    chooser.max = this.most(data);
    chooser.num = data.buyNum ?? 1;
    const { a10Btn, maxBtn } = chooser;
    if (a10Btn) a10Btn.node.active = data.add10 === true;
    if (maxBtn) maxBtn.node.active = !data.add10;
    this.showPrice();
  }

  override addEvents(): void {
    const { mult_opt_group, btn_buy } = this.ui;
    this.hear(mult_opt_group, MultOptGroupTypes.NumberChanged, () => this.showPrice());
    this.hear(btn_buy, BtnEventType.OnTouchTap, this.onBuy);
  }

  private most({ id, grid = 0, buyNum, leftNum = 0 }: ShopBuyNumData): number {
    const shops = ShopModule.Ins;
    const most = shops.calPriceInfoById(id).num || (buyNum ?? shops.getPurchasedNum(id, grid));
    return Math.max(1, leftNum > 0 ? Math.min(most, leftNum) : most);
  }

  private showPrice(): void {
    const { params, ui } = this;
    const price = params?.costs[0];
    if (!price) return;
    const { num } = ui.mult_opt_group;
    const total =
      params.countFun?.(num).total ?? ShopModule.Ins.calPriceInfoById(params.id, num).unitPrice * num;
    ui.btn_buy.cost = { type: price.type, code: price.code, num: total };
  }

  private onBuy(): void {
    if (!this.params) return;
    const { type, id, grid = 0, doneCB } = this.params;
    const { num } = this.ui.mult_opt_group;
    if (doneCB) doneCB({ type, id, num });
    else ShopModule.Ins.buy(type, id, num, grid);
  }
}
