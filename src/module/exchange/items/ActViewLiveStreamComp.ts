import { BaseItem } from '#component/ui/item/BaseItem';
import { TouchType } from '#engine/input/EventTouch';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { discountWords } from '../discountWords';

export interface LiveGoodsCell {
  readonly info: EntityLike;
  /** Price in tenths of the usual one; from 10 on there is no discount. */
  readonly discount: number;
  /** Number of purchases left. */
  readonly limit: number;
  readonly quality: number;
  readonly select: boolean;
  btnFunc(): void;
}

const [CHOSEN_SCALE, OTHER_SCALE] = [1, 0.8];
const TENTHS = 10;

/** An item for sale in the Live Shop. The selected one is larger. */
export class ActViewLiveStreamComp extends BaseItemRender<LiveGoodsCell> {
  private readonly ui = this.parts({
    goodsFace: Node,
    goodsGlow: Node,
    goodsItem: BaseItem,
    goodsTag: Node,
    goodsDiscount: Label,
    img_get: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () => this.data.btnFunc());
  }

  override dataChanged(): void {
    const { ui } = this;
    const { info, discount, limit, quality, select } = this.data;
    ui.goodsItem.data = info;
    ui.goodsGlow.active = quality !== 0;
    ui.goodsTag.active = discount < TENTHS;
    ui.goodsDiscount.string = discountWords(discount * TENTHS);
    ui.img_get.active = limit <= 0;
    UIUtils.setGrey(ui.goodsItem.node, limit <= 0);
    stopTweens(ui.goodsFace);
    tween(ui.goodsFace)
      .to(0.1, { scale: select ? CHOSEN_SCALE : OTHER_SCALE })
      .start();
  }
}
