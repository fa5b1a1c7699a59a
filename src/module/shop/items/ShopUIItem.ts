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
  /** Without it the shops' store is asked. */
  readonly buyNum?: number;
  /** The lifetime card has a price of its own. */
  readonly hasWholeLifeCard?: boolean;
  readonly hideDiscount?: boolean;
  /** The one special good of a shelf. */
  readonly effect?: boolean;
  /** Words before the limit, such as "赛季限购"; empty for no such line. */
  readonly limitTips?: string;
  /** The quantity dialog offers +10 in place of the most. */
  readonly add10?: boolean;
  /** Takes the place of the whole purchase. */
  readonly buyFunc?: () => void;
  readonly customCB?: () => void;
}

/** Goods in a slot of a shop. A tap on the price asks how many. */
export class ShopUIItem extends BaseItemRender<ShopUIItemData> {
  private readonly ui = this.parts({ goods: GoodsCell });
  private ending = 0;

  override dataChanged(): void {
    const { data: goods, effect, hideDiscount } = this.data;
    const { endDt } = goods;
    const [good] = goods.reward.entites;
    const timeLeft = endDt ? Math.max(0, endDt - TimerManager.getServerTime()) : 0;
    clock.cancel(this.ending);
    if (timeLeft) this.ending = clock.after(timeLeft * 1000, () => this.redraw());
    this.ui.goods.data = {
      state: this.left <= 0 ? RowState.Done : effect ? RowState.Ready : RowState.Open,
      good: good && { type: good.type, code: good.code, num: good.num },
      name: goods.name,
      note: endDt && !timeLeft ? i18n('已结束') : this.limitText,
      timeLeft,
      discount: hideDiscount ? '' : discountText(this.data),
      cost: this.price.entites[0]?.entity,
      onTap: () => this.onBuy(),
    };
  }

  override onDisable(): void {
    super.onDisable();
    clock.cancel(this.ending);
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
