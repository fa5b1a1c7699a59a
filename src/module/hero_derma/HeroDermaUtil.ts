import { HeroDermaLO, HeroLO } from '#config/table/heroes';
import { remember } from '#rules/growth/remember';

const byKind = remember((store: typeof HeroDermaLO.store) => {
  const found = new Map<number, HeroDermaLO[]>();
  for (const row of store.getValues()) found.set(row.subType, [...(found.get(row.subType) ?? []), row]);
  return found;
});

/** Which skins there are for whom. */
export class HeroDermaUtil {
  /** Those of a hero, with whatever stars, in the order of the table. */
  static getHeroSkinCfgsByCode(code: number): readonly HeroDermaLO[] {
    return HeroDermaUtil.getHeroSkinCfgsBySubType(HeroLO.get(code)?.subType ?? 0);
  }

  static getHeroSkinCfgsBySubType(kind: number): readonly HeroDermaLO[] {
    return byKind(HeroDermaLO.store).get(kind) ?? [];
  }
}
