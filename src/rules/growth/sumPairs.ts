import type { Pair } from '#config/column/columns';

/** Adds up the values of each attribute, in the order in which attributes first appear. */
export function sumPairs(pairs: Iterable<Pair>): Map<number, number> {
  const sums = new Map<number, number>();
  for (const [type, value] of pairs) sums.set(type, (sums.get(type) ?? 0) + value);
  return sums;
}
