import { readJson } from '#runtime/readJson';
import type { Triple } from './column/columns';
import { ConstLO } from './table/ConstLO';

/** A number in the table of constants; `fallback` if it is missing there. */
export const constNumber = (key: string, fallback = 0): number =>
  Number(ConstLO.get(key)?.constValue) || fallback;

/** A list or an object in the table of constants; an empty list if it is missing there. */
export const constJson = <T>(key: string): T => readJson<T>(ConstLO.get(key)?.constValue);

/** A price or a reward in the table of constants. */
export const constAmounts = (key: string): readonly Triple[] => constJson(key);
