import { BaseItem } from '#component/ui/item/BaseItem';
import type { Triple } from '#config/column/columns';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { PopMgr } from '#framework/view/PopMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { ShopModule } from '../ShopModule';

type Json<T> = string | T;
/** Price in percent for the purchases `from` to `to`, counted from 1. `to` 0: for all later ones. */
type Tier = readonly [from: number, to: number, percent: number];

/** Goods whose price depends on the number already bought. */
export interface TieredGoods {
  readonly id: number;
  readonly type: number;
  readonly reward: Json<readonly Triple[]>;
  readonly costs: Json<readonly Triple[]>;
  readonly discount: Json<readonly Tier[]>;
  readonly discountDisplay: number;
}

export interface ShopUIItem2Data {
  readonly data: TieredGoods;
  readonly grid: number;
  readonly buyNum?: number;
}

/** Price of the next purchase, in percent of the full price. */
export function tierPercent(tiers: readonly Tier[], bought: number): number {
  return tiers.find(([from, to]) => bought >= from - 1 && (bought < to || to === 0))?.[2] ?? 100;
}

/** Small cell for goods. A tap buys one unit. */
export class ShopUIItem2 extends BaseItemRender<ShopUIItem2Data> {
  private readonly ui = this.parts({ gp_baseitem: BaseItem, gp_discount: Node, blb_discount: Label });

  override onLoad(): void {
    super.onLoad();
    this.hear(this.node, TouchType.TOUCH_END, this.onBuy);
  }

  override dataChanged(): void {
    const { ui, percent } = this;
    [ui.gp_baseitem.data] = readJson<readonly Triple[]>(this.data.data.reward);
    UIUtils.setGrey(this.node, this.left <= 0);
    ui.gp_discount.active = this.data.data.discountDisplay === 1 && percent !== 100;
    ui.blb_discount.string = String(percent / 10);
  }

  private get bought(): number {
    const { data, grid, buyNum } = this.data;
    return buyNum ?? ShopModule.Ins.getPurchasedNum(data.id, grid);
  }

  private get left(): number {
    return ShopModule.Ins.getMaxNum(this.data.data.id) - this.bought;
  }

  private get percent(): number {
    return tierPercent(readJson<readonly Tier[]>(this.data.data.discount), this.bought);
  }

  private onBuy(): void {
    const { data, grid } = this.data;
    if (this.left <= 0) {
      PopMgr.Ins.show(i18n('该商品已无兑换次数'));
      return;
    }
    const [[type, code, num]] = readJson<readonly Triple[]>(data.costs);
    const price = (num * this.percent) / 100;
    if (EntityDataLoader.Ins.checkEnough([[type, code, price]], true)) {
      ShopModule.Ins.buy(data.type, data.id, 1, grid);
    }
  }
}
