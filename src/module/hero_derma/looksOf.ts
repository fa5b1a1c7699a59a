import { AvatarLO, HeroDermaLO, HeroLO } from '#config/table/heroes';
import { HeroDermaModule } from './HeroDermaModule';
import { HeroDermaUtil } from './HeroDermaUtil';
import type { HeroSkinEntry } from './items/HeroSkinPanelItem';

/** A look without its state in a list. */
export type Look = Omit<HeroSkinEntry, 'index' | 'selected' | 'onSelect'>;

function classicOf(avatarCode: number, dressed: boolean): Look[] {
  const avaCfg = AvatarLO.get(avatarCode);
  return avaCfg ? [{ avaCfg, isDefault: true, dressed, actived: true, canActive: false, hasDot: false }] : [];
}

/** The looks of one of the player's heroes: the classic one, then each skin. */
export function looksOfHero({ code, dermaCode = 0 }: { code: number; dermaCode?: number }): Look[] {
  const skins = HeroDermaModule.Ins;
  const others = HeroDermaUtil.getHeroSkinCfgsByCode(code).flatMap((row): Look[] => {
    const avaCfg = AvatarLO.get(row.code);
    if (!avaCfg) return [];
    const actived = skins.checkHasGetSkin(row.code) !== undefined;
    const canActive = !actived && skins.isSkinCanActive(row);
    const hasDot = skins.hasDot(row);
    return [{ avaCfg, isDefault: false, dressed: dermaCode === row.code, actived, canActive, hasDot }];
  });
  return [...classicOf(HeroLO.get(code)?.avatarCode ?? 0, !dermaCode), ...others];
}

/** All looks of the hero who can wear a skin, each as if the player had it. */
export function looksBeside(skin: number): Look[] {
  const kind = HeroDermaLO.get(skin)?.subType;
  const wearer = HeroLO.store.getValues().find(({ subType }) => subType === kind);
  return wearer
    ? looksOfHero({ code: wearer.code }).map((look) => ({
        ...look,
        dressed: false,
        actived: true,
        canActive: false,
        hasDot: false,
      }))
    : [];
}
