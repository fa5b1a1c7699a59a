import { GoodsCell } from '#component/ui/row/GoodsCell';
import { RowState } from '#component/ui/row/RowState';
import type { ShopLO } from '#config/table/shops';
import { TimerManager } from '#core/utils/time/TimerManager';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ShopType } from '#proxy/proto/ShopProto';
import { clock } from '#runtime/Clock';
import { captioned, i18n } from '#runtime/i18n';
import { ShopModule } from '../ShopModule';
import { discountText, priceList } from './goodsPrice';

export interface ShopUIItemData {
  readonly data: ShopLO;
  readonly shopType: ShopType;
  readonly grid: number;
  /** Number of units already bought; by default the store's number. */
  readonly buyNum?: number;
  /** Whether the player has the lifetime card, with which some goods have another price. */
  readonly hasWholeLifeCard?: boolean;
  readonly hideDiscount?: boolean;
  /** Highlights the goods. */
  readonly effect?: boolean;
  /** Text before the purchase limit, such as "赛季限购". If it is empty, the limit isn't shown. */
  readonly limitTips?: string;
  /** Whether the quantity dialog has a button for +10 instead of one for the maximum. */
  readonly add10?: boolean;
  /** Called instead of the quantity dialog. */
  readonly buyFunc?: () => void;
  readonly customCB?: () => void;
}

/** Cell for the goods in a slot of a shop. A tap on the price opens the quantity dialog. */
export class ShopUIItem extends BaseItemRender<ShopUIItemData> {
  private readonly ui = this.parts({ goods: GoodsCell });

  override dataChanged(): void {
    const { data: goods, effect, hideDiscount } = this.data;
    const { endDt } = goods;
    const [good] = goods.reward.entites;
    const timeLeft = endDt ? Math.max(0, endDt - TimerManager.getServerTime()) : 0;
    if (timeLeft) this.timers.after(timeLeft, this.redraw, clock);
    this.ui.goods.data = {
      state: this.left <= 0 ? RowState.Done : effect ? RowState.Ready : RowState.Open,
      good,
      name: goods.name,
      note: endDt && !timeLeft ? i18n('已结束') : this.limitText,
      timeLeft,
      discount: hideDiscount ? '' : discountText(this.data),
      cost: this.price.entites[0]?.entity,
      onTap: () => this.onBuy(),
    };
  }

  private get price() {
    return priceList(this.data);
  }

  private get bought(): number {
    const { data, grid, buyNum } = this.data;
    return buyNum ?? ShopModule.Ins.getPurchasedNum(data.id, grid);
  }

  private get left(): number {
    return ShopModule.Ins.getMaxNum(this.data.data.id) - this.bought;
  }

  private get limitText(): string {
    const { limitTips, data } = this.data;
    if (!limitTips || !data.limit?.[0]) return '';
    return captioned(`${limitTips}:`, `${this.bought}/${ShopModule.Ins.getMaxNum(data.id)}`);
  }

  private onBuy(): void {
    const { data: shopConfig, shopType: type, grid, add10, buyFunc, customCB } = this.data;
    if (buyFunc) {
      buyFunc();
      return;
    }
    const { left: leftNum, price } = this;
    if (leftNum <= 0) {
      PopMgr.Ins.show(i18n('该商品已无兑换次数'));
      return;
    }
    if (!price.checkEnough(true)) return;
    const layer = type === ShopType.ShopTypeNihility ? UILayerType.Tooltip : UILayerType.View;
    const doneCB = customCB ?? shopConfig.customCB;
    const data = { shopConfig, type, costs: price.entites, id: shopConfig.id, grid, add10, doneCB, leftNum };
    UIMgr.Ins.open('ShopBuyNumView', layer, data);
  }
}
