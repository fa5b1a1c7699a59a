import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { BaseItem } from '#component/ui/item/BaseItem';
import type { ShopLO } from '#config/table/shops';
import { Label } from '#engine/text/Label';
import { isLost } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BasePanel } from '#framework/view/base/BasePanel';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import type { SShopInfo_Shop_S2C } from '#proxy/proto/ShopProto';
import { ShopModule } from '../ShopModule';
import { ShopModuleEventType } from '../ShopModuleEventType';

export interface ShopBuyNumData {
  /** The first reward is the goods. */
  readonly shopConfig: Pick<ShopLO, 'reward'>;
  readonly type: number;
  readonly id: number;
  readonly grid?: number;
  /** The first entry is the price of one unit. */
  readonly costs: ArrayLike<EntityRecord>;
  /** Number of units that is chosen at first. */
  readonly buyNum?: number;
  /** Number of units that the slot still sells. */
  readonly leftNum?: number;
  /** Whether there is a button for +10 instead of one for the maximum. */
  readonly add10?: boolean;
  /** Called instead of the purchase. */
  readonly doneCB?: (choice: { type: number; id: number; num: number }) => void;
  /** Total price of `num` units, if the price of each isn't the same. */
  readonly countFun?: (num: number) => { total: number };
}

/** Lets the player choose how many units to buy, and shows their price. The shop's reply closes it. */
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
    base_item.data = good;
    lb_name.string = good?.name ?? '';
    chooser.max = this.maxNum(data);
    chooser.within = () => this.affordable;
    chooser.num = data.buyNum ?? 1;
    const { a10Btn, maxBtn } = chooser;
    if (a10Btn) a10Btn.node.active = data.add10 === true;
    if (maxBtn) maxBtn.node.active = !data.add10;
    this.showPrice();
  }

  override addEvents(): void {
    const { mult_opt_group, btn_buy } = this.ui;
    this.hear(mult_opt_group, MultOptGroupTypes.NumberChanged, () => this.showPrice());
    this.onTap(btn_buy, this.onBuy);
    this.hear(ShopModule.Ins, ShopModuleEventType.SHOP_INFO_UPDATE, this.closeIfGone);
  }

  /**
   * While the player chooses how many to buy, a new day may bring other goods, and an automatic purchase may take some
   * of these.
   */
  private closeIfGone({ type, buyRecords }: SShopInfo_Shop_S2C): void {
    const { params } = this;
    if (!params || params.doneCB || params.type !== type) return;
    const { id, grid = 0 } = params;
    const slot = buyRecords.find((slot) => slot.id === id && slot.grid === grid);
    const left = slot ? ShopModule.Ins.getMaxNum(id) - slot.num : 0;
    if (left < this.ui.mult_opt_group.max) this.close();
  }

  private maxNum({ id, grid = 0, buyNum, leftNum = 0 }: ShopBuyNumData): number {
    const shops = ShopModule.Ins;
    const bought = shops.getPurchasedNum(id, grid);
    const max = shops.calPriceInfoById(id).num || (buyNum ?? bought);
    return Math.max(1, Math.min(max, leftNum > 0 ? leftNum : shops.getMaxNum(id) - bought));
  }

  /** Highest number that the player can pay for, by binary search: more units never cost less. */
  private get affordable(): number {
    const price = this.params?.costs[0];
    const held = price && EntityDataLoader.Ins.getDataLoader(price)?.hasNum;
    let [low, high] = [1, this.ui.mult_opt_group.max];
    if (held === undefined) return high;
    while (low < high) {
      const middle = Math.ceil((low + high) / 2);
      if (this.totalOf(middle) <= held) low = middle;
      else high = middle - 1;
    }
    return low;
  }

  private totalOf(num: number): number {
    const { id = 0, countFun } = this.params ?? {};
    return countFun?.(num).total ?? ShopModule.Ins.calPriceInfoById(id, num).unitPrice * num;
  }

  private showPrice(): void {
    const price = this.params?.costs[0];
    if (!price) return;
    const { btn_buy, mult_opt_group } = this.ui;
    btn_buy.cost = { type: price.type, code: price.code, num: this.totalOf(mult_opt_group.num) };
  }

  private onBuy(): void {
    const { params } = this;
    if (!params) return;
    const { type, id, grid = 0, doneCB } = params;
    const { num } = this.ui.mult_opt_group;
    if (doneCB) {
      doneCB({ type, id, num });
      return;
    }
    ShopModule.Ins.buy(type, id, num, grid, (failure) => {
      // After a lost answer, the panel doesn't know how many units are left. It may show other goods by now.
      if (this.params === params && (!failure || isLost(failure))) this.close();
    });
  }
}
