import { SkinCard, type SkinEntry, type SkinFace, SkinStanding } from '#component/hero/SkinCard';
import type { AvatarLO } from '#config/table/heroes';

/** One look of a hero. */
export interface HeroSkinEntry extends SkinEntry {
  readonly avaCfg: AvatarLO;
  /** The look that he was born with. */
  readonly isDefault: boolean;
  readonly dressed: boolean;
  readonly selected: boolean;
  readonly actived: boolean;
  /** Not owned, but the player can pay for it. */
  readonly canActive: boolean;
}

/** A card of a hero's wardrobe. */
export class HeroSkinPanelItem extends SkinCard<HeroSkinEntry> {
  protected faceOf({ avaCfg, isDefault, dressed, selected, actived, canActive }: HeroSkinEntry): SkinFace {
    return {
      name: avaCfg.name,
      picture: avaCfg.dermaPic,
      color: avaCfg.dermaColor,
      isClassic: isDefault,
      isWorn: dressed,
      isChosen: selected,
      standing: actived ? SkinStanding.Owned : canActive ? SkinStanding.Open : SkinStanding.Locked,
    };
  }
}
