import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import type { Pair } from '#config/column/columns';
import { RuneLO } from '#config/table/gear';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readJson } from '#runtime/readJson';
import { teamRunes } from './teamRunes';

/** Highest level of runes that are dismantled in bulk. */
const MAX_BULK_LEVEL = 3;

/** Attributes as rows of a list. */
export const attrRows = (pairs: Iterable<Pair>, showAttrIcon = true): HeroAttrItemData[] =>
  [...pairs].map(([type, value]) => ({ type, value, valuePrefix: '+', showAttrIcon, toFixed: 2 }));

export const rowOfRune = ({ code }: Pick<Rune_GameDef_S2C, 'code'>): RuneLO | undefined =>
  RuneLO.get(Number(code));

/** The rune's own attributes, or those of the table if its record has none. */
export function valuesOf(rune: Rune_GameDef_S2C): Pair[] {
  if (rune.attr?.length) return [...rune.attr].map(([type, value]) => [type, Number(value)]);
  return [...(readJson(rowOfRune(rune)?.attr) ?? [])];
}

/** Number of runes of a stack that can be spent: none that a hero wears, also in a numbered team. */
export const spareNumOf = ({ heroUuid, code, num }: Rune_GameDef_S2C): number =>
  heroUuid ? 0 : Math.max(0, Math.min(Number(num), teamRunes.spare(Number(code))));

/** Whether a rune may be dismantled in bulk: not worn, and of a low level. */
export function canDismantleInBulk(rune: Rune_GameDef_S2C): boolean {
  const { level = MAX_BULK_LEVEL + 1 } = rowOfRune(rune) ?? {};
  return spareNumOf(rune) > 0 && level <= MAX_BULK_LEVEL;
}
