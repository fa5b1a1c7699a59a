import { BaseItem } from '#component/ui/item/BaseItem';
import { Label } from '#engine/text/Label';
import type { EntityLike } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** An item of an exchange, and the sign before it. */
export class SwapThing extends BaseItemRender<{ readonly thing: EntityLike; readonly sign: string }> {
  private readonly ui = this.parts({ swapSign: Label, swapCell: BaseItem });

  override dataChanged(): void {
    this.ui.swapSign.string = this.data.sign;
    this.ui.swapCell.data = this.data.thing;
  }
}
