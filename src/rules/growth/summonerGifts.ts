import type { Pair } from '#config/column/columns';
import { SummonerDermaLO, SummonerDestinyLO, SummonerTitleLO } from '#config/table/player';
import { readJson } from '#runtime/readJson';
import { remember } from './remember';
import { sumPairs } from './sumPairs';

/** Attributes by the number of handbook pages learned. */
const sumsOfPages = remember((store: typeof SummonerDestinyLO.store) => {
  const sums: Pair[][] = [[]];
  for (const { baseAttr } of store.getValues()) {
    sums.push([...sumPairs([...sums[sums.length - 1], ...readJson(baseAttr)])]);
  }
  return sums;
});

/** Attributes from all handbook pages up to this one. */
export function destinyGifts(level: number): readonly Pair[] {
  const sums = sumsOfPages(SummonerDestinyLO.store);
  return sums[Math.min(level, sums.length - 1)];
}

const attributesIn = remember((row: SummonerDermaLO | SummonerTitleLO) => readJson(row.attr));

/** Attributes from the skins that a player owns, whether worn or not. */
export const skinGifts = (codes: Iterable<number>): Pair[] =>
  [...codes].flatMap((code) => [...attributesOf(SummonerDermaLO.get(code))]);

/** Attributes from the titles that a player owns, whether worn or not. */
export const titleGifts = (codes: Iterable<number>): Pair[] =>
  [...codes].flatMap((code) => [...attributesOf(SummonerTitleLO.get(code))]);

const attributesOf = (row: SummonerDermaLO | SummonerTitleLO | undefined) => (row ? attributesIn(row) : []);
