import type { Pair } from '#config/column/columns';
import { HeroDermaLO, HeroLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';

/** Whether a hero can wear a skin, whatever its stars. */
export const fitsHero = (skin: number, hero: number): boolean =>
  HeroDermaLO.get(skin)?.subType === (HeroLO.get(hero)?.subType ?? -1);

/** Attributes that a skin gives its wearer. */
export const skinAttributes = (skin: number): readonly Pair[] => readJson(HeroDermaLO.get(skin)?.attr);
