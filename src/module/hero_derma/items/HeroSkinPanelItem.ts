import { SkinCard, type SkinEntry, type SkinFace, SkinStanding } from '#component/hero/SkinCard';
import type { AvatarLO } from '#config/table/heroes';

/** A look of a hero: the classic one, or a skin. */
export interface HeroSkinEntry extends SkinEntry {
  readonly avaCfg: AvatarLO;
  /** Whether this is the classic look, which every hero has. */
  readonly isDefault: boolean;
  readonly dressed: boolean;
  readonly selected: boolean;
  readonly actived: boolean;
  /** Whether the player lacks the skin, but can pay for it. */
  readonly canActive: boolean;
  /** Whether a red dot points to it: never if it costs money. */
  readonly hasDot: boolean;
}

/** A card of a hero's wardrobe. */
export class HeroSkinPanelItem extends SkinCard<HeroSkinEntry> {
  protected faceOf({
    avaCfg,
    isDefault,
    dressed,
    selected,
    actived,
    canActive,
    hasDot,
  }: HeroSkinEntry): SkinFace {
    return {
      name: avaCfg.name,
      picture: avaCfg.dermaPic,
      color: avaCfg.dermaColor,
      isClassic: isDefault,
      isWorn: dressed,
      isChosen: selected,
      standing: actived ? SkinStanding.Owned : canActive ? SkinStanding.Open : SkinStanding.Locked,
      hasDot,
    };
  }
}
