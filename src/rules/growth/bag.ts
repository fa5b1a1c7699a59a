import type { ItemLO } from '#config/table/items';
import { readJson } from '#runtime/readJson';

/** No request uses, makes or sells more of an item. */
export const MOST_ITEMS_AT_ONCE = 10_000;

/** How many pieces make one thing. */
export function piecesForOne({ effect }: Pick<ItemLO, 'effect'>): number {
  return readJson<{ compoundNum?: number } | undefined>(effect)?.compoundNum ?? 1;
}
