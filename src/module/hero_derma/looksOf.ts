import { AvatarLO, HeroDermaLO, HeroLO } from '#config/table/heroes';
import { HeroDermaModule } from './HeroDermaModule';
import { HeroDermaUtil } from './HeroDermaUtil';
import type { HeroSkinEntry } from './items/HeroSkinPanelItem';

/** A look as it is, whoever chooses it. */
export type Look = Omit<HeroSkinEntry, 'index' | 'selected' | 'onSelect'>;

function classicOf(avatarCode: number, dressed: boolean): Look[] {
  const avaCfg = AvatarLO.get(avatarCode);
  return avaCfg ? [{ avaCfg, isDefault: true, dressed, actived: true, canActive: false }] : [];
}

/** The looks of one of the player's heroes, as born and in each skin. */
export function looksOfHero({ code, dermaCode = 0 }: { code: number; dermaCode?: number }): Look[] {
  const skins = HeroDermaModule.Ins;
  const others = HeroDermaUtil.getHeroSkinCfgsByCode(code).flatMap((row): Look[] => {
    const avaCfg = AvatarLO.get(row.code);
    if (!avaCfg) return [];
    const actived = skins.checkHasGetSkin(row.code) !== undefined;
    const canActive = !actived && skins.isSkinCanActive(row);
    return [{ avaCfg, isDefault: false, dressed: dermaCode === row.code, actived, canActive }];
  });
  return [...classicOf(HeroLO.get(code)?.avatarCode ?? 0, !dermaCode), ...others];
}

/** All looks of whoever can wear a skin, as the tables know them. */
export function looksBeside(skin: number): Look[] {
  const kind = HeroDermaLO.get(skin)?.subType;
  const wearer = HeroLO.store.getValues().find(({ subType }) => subType === kind);
  return wearer
    ? looksOfHero({ code: wearer.code }).map((look) => ({
        ...look,
        dressed: false,
        actived: true,
        canActive: false,
      }))
    : [];
}
