import type { Pair, Triple } from '#config/column/columns';
import { RuneLO, RuneUnlockLO } from '#config/table/gear';
import { readJson } from '#runtime/readJson';
import { sumPairs } from './sumPairs';

/** A place for a rune opens once the adventure has gone beyond its stage. */
export function isRuneSlotOpen(pos: number, stage: number): boolean {
  const slot = RuneUnlockLO.get(pos);
  return slot !== undefined && stage > slot.condition;
}

/** Each place takes runes of one colour. */
export function fitsRuneSlot(code: number, pos: number): boolean {
  const type = RuneLO.get(code)?.type;
  return type !== undefined && type === RuneUnlockLO.get(pos)?.type;
}

/** Attributes of runes, added up, in the order in which they first appear. */
export function runeAttributes(codes: Iterable<number>): Pair[] {
  return [...sumPairs([...codes].flatMap((code) => readJson(RuneLO.get(code)?.attr)))];
}

/** What the player gets for taking one rune apart. */
export const runeScrap = (code: number): readonly Triple[] => readJson(RuneLO.get(code)?.chipReward);
