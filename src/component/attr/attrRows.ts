import type { Pair } from '#config/column/columns';
import { type JsonText, readJson } from '#runtime/readJson';
import type { HeroAttrItemData } from './HeroAttrItemComponent';

/** Rows for the attributes that a table column lists, such as "+12". */
export const attrRows = (attr: JsonText<readonly Pair[]> | undefined): HeroAttrItemData[] =>
  readJson(attr).map(([type, value]) => ({ type, value, valuePrefix: '+' }));
