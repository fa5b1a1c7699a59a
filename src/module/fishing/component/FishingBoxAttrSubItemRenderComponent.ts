import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { askToSell } from '../askToSell';
import { BoxedFishRow } from './BoxedFishRow';

/** A fish of the tank that may go. */
export class FishingBoxAttrSubItemRenderComponent extends BoxedFishRow {
  private readonly own = this.parts({ btn_sell: GameButton });

  override onLoad(): void {
    super.onLoad();
    this.hear(this.own.btn_sell, BtnEventType.OnTouchTap, () => askToSell([this.data]));
  }
}
