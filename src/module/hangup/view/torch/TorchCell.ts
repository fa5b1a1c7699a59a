import { BaseItem } from '#component/ui/item/BaseItem';
import type { HangUpTurretLO } from '#config/table/hangUp';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';

/** The item that lights a torch, and the number of it that is needed. */
export const priceOf = ({ cost }: HangUpTurretLO) => cost.entites[0];

/** Whether the player has enough items to light the torch. */
export function canLight(torch: HangUpTurretLO): boolean {
  const price = priceOf(torch);
  return price !== undefined && price.hasNum > 0 && price.hasNum >= price.num;
}

/** Grounds from the weakest torch to the strongest. */
const GROUNDS = ['kit/card_bronze', 'kit/card_silver', 'kit/card_gold'];

/** Cell of a torch: its name, and the owned and needed number of its item. */
export class TorchCell extends BaseItemRender<HangUpTurretLO> {
  private readonly ui = this.parts({
    torchGround: GameSprite,
    torchItem: BaseItem,
    torchName: Label,
    torchCount: Label,
    lack: Node,
  });

  override dataChanged(): void {
    const { torchGround, torchItem, torchName, torchCount, lack } = this.ui;
    const price = priceOf(this.data);
    // The ground distinguishes the torches, as all of them may need the same item.
    torchGround.source = GROUNDS[Math.min(this.data.id, GROUNDS.length) - 1];
    torchItem.isShowNumLabel = false;
    torchItem.loader = price;
    torchItem.isSelect = this.isSelect;
    torchName.string = this.data.name;
    torchCount.string = `${price?.hasNum ?? 0}/${price?.num ?? 0}`;
    lack.active = !canLight(this.data);
  }
}
