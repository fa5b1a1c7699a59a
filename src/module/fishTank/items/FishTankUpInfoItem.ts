import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** A value that the tank's next level changes: its name, current amount and increase. */
export class FishTankUpInfoItem extends BaseItemRender {
  readonly ui = this.parts({ item_bg: Node, info_lb_01: Label, info_lb_02: Label, info_lb_03: Label });
}
