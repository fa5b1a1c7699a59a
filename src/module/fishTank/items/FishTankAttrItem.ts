import { Label } from '#engine/text/Label';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** An attribute that a fish of the tank adds. */
export class FishTankAttrItem extends BaseItemRender {
  readonly ui = this.parts({ attr_name_lb: Label, attr_value_lb: Label });
}
