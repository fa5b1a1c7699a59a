import { BaseItem } from '#component/ui/item/BaseItem';
import { TouchType } from '#engine/input/EventTouch';
import { stopTweens, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import type { EntityRecord } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { UIUtils } from '#framework/view/UIUtils';
import { discountWords } from '../discountWords';

export interface LiveGoodsCell {
  readonly info: EntityRecord;
  /** Tenths of the usual price; from 10 on it is the usual one. */
  readonly discount: number;
  /** How many the player may still have. */
  readonly limit: number;
  readonly quality: number;
  readonly select: boolean;
  btnFunc(): void;
}

const [CHOSEN, OTHERS] = [1, 0.8];
const TENTH = 10;

/** Something for sale on the live stream; the chosen one is larger. */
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
    ui.goodsTag.active = discount < TENTH;
    ui.goodsDiscount.string = discountWords(discount * TENTH);
    ui.img_get.active = limit <= 0;
    UIUtils.setGrey(ui.goodsItem.node, limit <= 0);
    stopTweens(ui.goodsFace);
    tween(ui.goodsFace)
      .to(0.1, { scale: select ? CHOSEN : OTHERS })
      .start();
  }
}
