import { SkinCard, type SkinEntry, type SkinFace, SkinStanding } from '#component/hero/SkinCard';
import { AvatarLO } from '#config/table/heroes';
import type { SummonerDermaLO } from '#config/table/player';
import { readJson } from '#runtime/readJson';
import { hasDot, SummonerSkinState as State } from '../SummonerSkinState';

/** A skin of the summoner, as the wardrobe shows it. */
export interface SummonerSkinEntry extends SkinEntry {
  readonly itemData: SummonerDermaLO;
  readonly isChoose: boolean;
  readonly itemState: State;
  /** Whether every player starts with this skin. */
  readonly isDefault: boolean;
}

const standings: Record<State, SkinStanding> = {
  [State.canActive]: SkinStanding.Open,
  [State.weared]: SkinStanding.Owned,
  [State.actived]: SkinStanding.Owned,
  [State.unActive]: SkinStanding.Locked,
};

/** A card of the summoner's wardrobe. */
export class SummonerSkinItem extends SkinCard<SummonerSkinEntry> {
  protected faceOf({ itemData, isChoose, itemState, isDefault }: SummonerSkinEntry): SkinFace {
    const avatar = AvatarLO.get(itemData.code);
    return {
      name: avatar?.name,
      picture: avatar?.avatarFull,
      color: itemData.color,
      isClassic: isDefault,
      isWorn: itemState === State.weared,
      isChosen: isChoose,
      standing: standings[itemState],
      hasDot: hasDot(itemState, readJson(itemData.costs)),
    };
  }
}
