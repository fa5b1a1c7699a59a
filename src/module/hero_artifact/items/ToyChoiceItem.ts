import { GearRow } from '#component/ui/row/GearRow';
import { BtnEventType } from '#extension/game/GameButton';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { suitsToy } from '#rules/growth/toys';
import { baseGifts, ownGifts, toyLoader } from '../toyValues';

export interface ToyChoice {
  readonly toy: HeroArtifact_GameDef_S2C;
  /** The code of the hero who chooses. */
  readonly hero: number;
  readonly onChoose: () => void;
}

/** A toy that a hero may have. */
export class ToyChoiceItem extends GearRow<ToyChoice> {
  override onEnable(): void {
    super.onEnable();
    this.hear(this.ui.selectBtn, BtnEventType.OnTouchTap, () => this.data.onChoose());
  }

  override dataChanged(): void {
    const { toy, hero } = this.data;
    const { code, num, level } = toy;
    this.ui.cell.isShowNumLabel = num > 1;
    this.drawGear(toyLoader(code, toy), [
      ...baseGifts(code, false, level),
      ...(suitsToy(code, hero) ? ownGifts(code, false, level) : []),
    ]);
  }
}
