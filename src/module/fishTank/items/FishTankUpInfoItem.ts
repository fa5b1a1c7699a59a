import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** What a level of the tank changes: its name, the value now, and how much more it becomes. */
export class FishTankUpInfoItem extends BaseItemRender {
  readonly ui = this.parts({ item_bg: Node, info_lb_01: Label, info_lb_02: Label, info_lb_03: Label });
}
