import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { askToSell } from '../askToSell';
import { BoxedFishRow } from './BoxedFishRow';

/** A fish of the tank that can be sold alone, or selected to be sold with others. */
export class FishingBoxAttrSubItemRenderComponent extends BoxedFishRow {
  private readonly rowParts = this.parts({ btn_sell: GameButton, rowGround: GameSprite });

  override onLoad(): void {
    super.onLoad();
    this.onTap(this.rowParts.btn_sell, () => askToSell([this.data]));
  }

  override dataChanged(): void {
    super.dataChanged();
    this.rowParts.rowGround.source = this.isSelect ? 'kit/card_gold' : 'kit/card';
  }
}
