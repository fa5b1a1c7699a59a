import { HeroDermaLO, HeroLO } from '#config/table/heroes';
import { remember } from '#rules/growth/remember';

const byKind = remember((store: typeof HeroDermaLO.store) => {
  const skinsOfKind = new Map<number, HeroDermaLO[]>();
  for (const row of store.getValues())
    skinsOfKind.set(row.subType, [...(skinsOfKind.get(row.subType) ?? []), row]);
  return skinsOfKind;
});

/** Finds the skins that a hero can wear. */
export class HeroDermaUtil {
  /** The skins of a hero, regardless of its stars, in the order of the table. */
  static getHeroSkinCfgsByCode(code: number): readonly HeroDermaLO[] {
    return HeroDermaUtil.getHeroSkinCfgsBySubType(HeroLO.get(code)?.subType ?? 0);
  }

  static getHeroSkinCfgsBySubType(kind: number): readonly HeroDermaLO[] {
    return byKind(HeroDermaLO.store).get(kind) ?? [];
  }
}
