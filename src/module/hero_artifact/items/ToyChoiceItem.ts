import { GearRow } from '#component/ui/row/GearRow';
import type { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { suitsToy } from '#rules/growth/toys';
import { baseAttributes, specialAttributes, toyLoader } from '../toyValues';

export interface ToyChoice {
  readonly toy: HeroArtifact_GameDef_S2C;
  /** Code of the hero who would wear the toy. */
  readonly hero: number;
  readonly onChoose: () => void;
}

/** Row with a toy that a hero can put on. */
export class ToyChoiceItem extends GearRow<ToyChoice> {
  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.selectBtn, () => this.data.onChoose());
  }

  override dataChanged(): void {
    const { toy, hero } = this.data;
    const { code, num, level } = toy;
    this.ui.cell.isShowNumLabel = num > 1;
    this.drawGear(toyLoader(code, toy), [
      ...baseAttributes(code, false, level),
      ...(suitsToy(code, hero) ? specialAttributes(code, false, level) : []),
    ]);
  }
}
