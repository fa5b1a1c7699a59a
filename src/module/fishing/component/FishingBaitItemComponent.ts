import { BaseItem } from '#component/ui/item/BaseItem';
import { ItemLO } from '#config/table/items';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { EntityType } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';

export interface Bait {
  code: number;
  /** Amount in the bag; undefined for a bait that never runs out. */
  num?: number;
  isUsed: boolean;
  onUse(): void;
}

/** A row of the bait list, with a button to use it. */
export class FishingBaitItemComponent extends BaseItemRender<Bait> {
  private readonly ui = this.parts({
    ground: GameSprite,
    cell: BaseItem,
    lb_name: Label,
    lb_desc: Label,
    lb_num: Label,
    btn_use: GameButton,
    used: Node,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.btn_use, () => this.data.onUse());
  }

  override dataChanged(): void {
    const { ui } = this;
    const { code, num, isUsed } = this.data;
    const row = ItemLO.get(code);
    ui.ground.source = isUsed ? 'kit/card_gold' : 'kit/card';
    ui.cell.isShowNumLabel = false;
    ui.cell.data = { type: EntityType.EEntityTypeItem, code };
    ui.lb_name.string = row?.name ?? '';
    ui.lb_desc.string = row?.desc ?? '';
    ui.lb_num.string = num === undefined ? i18n('无限') : `x${num}`;
    ui.btn_use.node.active = !isUsed;
    ui.used.active = isUsed;
  }
}
