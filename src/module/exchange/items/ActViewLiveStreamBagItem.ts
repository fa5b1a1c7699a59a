import { BaseItem } from '#component/ui/item/BaseItem';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

export interface LivePresentCell {
  readonly id: number;
  readonly info: BaseEntityDataLoader;
  readonly isChoose: boolean;
  choose(id: number): void;
}

/** A present for the streamer, and how many of it the player has. */
export class ActViewLiveStreamBagItem extends BaseItemRender<LivePresentCell> {
  private readonly ui = this.parts({ presentItem: BaseItem, presentRing: Node, presentNum: Label });

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, TouchType.TOUCH_END, () => this.data.choose(this.data.id));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { info, isChoose } = this.data;
    ui.presentItem.isShowNumLabel = false;
    ui.presentItem.loader = info;
    ui.presentRing.active = isChoose;
    ui.presentNum.string = NumberFormatUtils.formatNumStyle1(info.hasNum, 'x');
  }
}
