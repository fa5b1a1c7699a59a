import { readJson } from '#runtime/readJson';
import type { Triple } from './column/columns';
import { ConstLO } from './table/ConstLO';

/** A number in the table of constants; `fallback` if it is missing there. */
export const constNumber = (key: string, fallback = 0): number =>
  Number(ConstLO.get(key)?.constValue) || fallback;

/** A price or a reward in the table of constants. */
export const constAmounts = (key: string): readonly Triple[] => readJson(ConstLO.get(key)?.constValue);
