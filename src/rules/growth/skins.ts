import type { Pair } from '#config/column/columns';
import { HeroDermaLO, HeroLO } from '#config/table/heroes';
import { readJson } from '#runtime/readJson';

/** Whether the hero of that code, with whatever stars, can wear the skin. */
export const fitsHero = (skin: number, hero: number): boolean =>
  HeroDermaLO.get(skin)?.subType === (HeroLO.get(hero)?.subType ?? -1);

/** What a skin adds to whoever wears it. */
export const skinAttributes = (skin: number): readonly Pair[] => readJson(HeroDermaLO.get(skin)?.attr) ?? [];
