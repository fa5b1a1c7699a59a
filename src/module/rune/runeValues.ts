import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import type { Pair } from '#config/column/columns';
import { RuneLO } from '#config/table/gear';
import type { Rune_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readJson } from '#runtime/readJson';

/** Better ones are only taken apart one by one. */
const HIGHEST_SIMPLE = 3;

/** What a rune gives, as rows of a list. */
export const attrRows = (pairs: Iterable<Pair>, showAttrIcon = true): HeroAttrItemData[] =>
  [...pairs].map(([type, value]) => ({ type, value, valuePrefix: '+', showAttrIcon, toFixed: 2 }));

export const rowOfRune = ({ code }: Pick<Rune_GameDef_S2C, 'code'>): RuneLO | undefined =>
  RuneLO.get(Number(code));

/** The rune's own values; the table's, where the record has none. */
export function valuesOf(rune: Rune_GameDef_S2C): Pair[] {
  if (rune.attr?.length) return [...rune.attr].map(([type, value]) => [type, Number(value)]);
  return [...(readJson(rowOfRune(rune)?.attr) ?? [])];
}

/** Lies ready, and is no loss when it is taken apart with many others; the table knows its level. */
export function isSimpleRune(rune: Rune_GameDef_S2C): boolean {
  const { level = HIGHEST_SIMPLE + 1 } = rowOfRune(rune) ?? {};
  return !rune.heroUuid && level <= HIGHEST_SIMPLE;
}
