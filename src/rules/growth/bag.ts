import type { ItemLO } from '#config/table/items';
import { readJson } from '#runtime/readJson';

/** Maximum amount of an item that one request can use, make or sell. */
export const MAX_ITEMS_AT_ONCE = 10_000;

/** Number of pieces that make one item. */
export function piecesForOne({ effect }: Pick<ItemLO, 'effect'>): number {
  return readJson<{ compoundNum?: number } | undefined>(effect)?.compoundNum ?? 1;
}
