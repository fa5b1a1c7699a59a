import type { Pair } from '#config/column/columns';
import { SummonerDermaLO, SummonerDestinyLO, SummonerTitleLO } from '#config/table/player';
import { readJson } from '#runtime/readJson';
import { remember } from './remember';

/** Each attribute once, in the order in which they come up. */
export function sumPairs(pairs: Iterable<Pair>): Pair[] {
  const sums = new Map<number, number>();
  for (const [type, value] of pairs) sums.set(type, (sums.get(type) ?? 0) + value);
  return [...sums];
}

/** By the number of pages that are learned. */
const sumsOfPages = remember((store: typeof SummonerDestinyLO.store) => {
  const sums: Pair[][] = [[]];
  for (const { baseAttr } of store.getValues()) {
    sums.push(sumPairs([...sums[sums.length - 1], ...readJson(baseAttr)]));
  }
  return sums;
});

/** What the pages of the handbook give together, up to this one. */
export function destinyGifts(level: number): readonly Pair[] {
  const sums = sumsOfPages(SummonerDestinyLO.store);
  return sums[Math.min(level, sums.length - 1)];
}

const gift = remember((row: SummonerDermaLO | SummonerTitleLO) => readJson(row.attr));

/** Skins give what they promise whether they are worn or not. */
export const skinGifts = (codes: Iterable<number>): Pair[] =>
  [...codes].flatMap((code) => [...giftOf(SummonerDermaLO.get(code))]);

/** And so do titles. */
export const titleGifts = (codes: Iterable<number>): Pair[] =>
  [...codes].flatMap((code) => [...giftOf(SummonerTitleLO.get(code))]);

const giftOf = (row: SummonerDermaLO | SummonerTitleLO | undefined) => (row ? gift(row) : []);
