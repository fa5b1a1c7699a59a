import { ConstLO } from '#config/table/ConstLO';
import { readJson } from '#runtime/readJson';
import type { Amount } from './entities';

/** A number in the table of constants; `fallback` if it is missing there. */
export const constNumber = (key: string, fallback = 0): number =>
  Number(ConstLO.get(key)?.constValue) || fallback;

/** A price or a reward in the table of constants. */
export const constAmounts = (key: string): readonly Amount[] => readJson(ConstLO.get(key)?.constValue);
