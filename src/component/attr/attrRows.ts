import type { Pair } from '#config/column/columns';
import { type JsonText, readJson } from '#runtime/readJson';
import type { HeroAttrItemData } from './HeroAttrItemComponent';

/** Rows for what a table says that a thing gives. */
export const attrRows = (attr: JsonText<readonly Pair[]> | undefined): HeroAttrItemData[] =>
  readJson(attr).map(([type, value]) => ({ type, value, valuePrefix: '+' }));
