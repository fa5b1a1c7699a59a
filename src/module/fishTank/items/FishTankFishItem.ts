import { BaseItem } from '#component/ui/item/BaseItem';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';

/** A place in the tank: taken, free, or still closed. */
export class FishTankFishItem extends BaseItemRender {
  readonly ui = this.parts({
    base_item_node: BaseItem,
    fish_name_lb: Label,
    attr_list: ListView,
    change_btn: GameButton,
    click_lb: Node,
    unlock_tip_gp: Node,
  });
}
