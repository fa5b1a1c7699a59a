import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { askToSell } from '../askToSell';
import { BoxedFishRow } from './BoxedFishRow';

/** A fish of the tank that may go, alone or with the others that are chosen. */
export class FishingBoxAttrSubItemRenderComponent extends BoxedFishRow {
  private readonly own = this.parts({ btn_sell: GameButton, rowGround: GameSprite });

  override onLoad(): void {
    super.onLoad();
    this.hear(this.own.btn_sell, BtnEventType.OnTouchTap, () => askToSell([this.data]));
  }

  override dataChanged(): void {
    super.dataChanged();
    this.own.rowGround.source = this.isSelect ? 'kit/card_gold' : 'kit/card';
  }
}
