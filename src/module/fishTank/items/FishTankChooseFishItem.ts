import { BaseItem } from '#component/ui/item/BaseItem';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';

/** A fish that could move into the tank. */
export class FishTankChooseFishItem extends BaseItemRender {
  readonly ui = this.parts({
    base_item_node: BaseItem,
    fish_name_lb: Label,
    attr_list: ListView,
    choose_btn: GameButton,
  });
}
