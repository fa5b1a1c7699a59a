import { FishEquipLO, FishEquipUpgradeLO, FishHandbookLO, FishingExpLO, FishLO } from '#config/table/fishing';
import { FishType, type GearAttr } from '#proxy/proto/FishingProto';
import { maxPower } from '#rules/fishing/power';
import { refined } from '#rules/fishing/refining';
import { part } from '../part';

export interface Catch {
  readonly uuid: string;
  readonly code: number;
  /** Hundredths of a centimetre. */
  readonly size: number;
  readonly isNewSize: boolean;
  readonly isNewHandBook: boolean;
  readonly dt: number;
}

export interface Piece {
  level: number;
  /** By their codes. */
  refined: readonly number[];
  offered: readonly number[];
  /** Since it waits for a record, one was caught. */
  hasRecord: boolean;
}

export interface Order {
  readonly code: number;
  caught: number;
}

/**
 * All that a player is and has at the ponds. Casts, catches and orders need no more than this, so that the data's check
 * can play them, too.
 */
export const newAngler = () => ({
  ground: 1,
  power: maxPower(),
  recoverDt: 0,
  /** 0: worms, of which there are always enough. */
  bait: 0,
  /** Until he has decided what becomes of it. */
  fish: undefined as Catch | undefined,
  /** His own; the tank has another. */
  level: 1,
  exp: 0,
  /** Fish landed, and earned for them, since the last breakthrough. */
  landed: 0,
  coins: 0,
  gear: {} as Record<number, Piece>,
  tankLevel: 1,
  tank: [] as readonly Catch[],
  /** By fish. */
  history: {} as Record<number, { num: number; maxSize: number }>,
  /** Entries of the handbook that are in force, and chapters whose chest is open. */
  active: [] as number[],
  chests: [] as number[],
  /** Casts on each ground since its king was last caught. */
  waits: {} as Record<number, number>,
  /** A rare one that got away, and after how many casts it bites again. */
  comeback: undefined as { readonly code: number; casts: number } | undefined,
  day: 0,
  orders: [] as readonly Order[],
  /** Those of the last day on which there were any, until their rewards have followed him. */
  oldOrders: [] as readonly Order[],
});
export type Angler = ReturnType<typeof newAngler>;

export const own = part('Fishing', newAngler);

export function pieceOf(angler: Angler, code: number): Piece {
  angler.gear[code] ??= { level: 1, refined: [], offered: [], hasRecord: false };
  return angler.gear[code];
}

export const stepOf = (code: number, level: number) =>
  [...FishEquipUpgradeLO.store].find((row) => row.code === code && row.level === level);

/** Luck, strength and the like: by his level, and by his tackle. */
export function valuesOf(angler: Angler): Readonly<Partial<Record<GearAttr, number>>> {
  const sums: Partial<Record<GearAttr, number>> = {};
  const add = (type: GearAttr, value: number) => {
    sums[type] = (sums[type] ?? 0) + value;
  };
  for (const [type, value] of FishingExpLO.get(angler.level)?.attr ?? []) add(type, value);
  for (const { code } of FishEquipLO.store.getValues()) {
    const piece = pieceOf(angler, code);
    for (const [type, value] of stepOf(code, piece.level)?.attr ?? []) add(type, value);
    for (const { code, type, value } of refined) if (piece.refined.includes(code)) add(type, value);
  }
  return sums;
}

/** The kinds of a ground, from the smallest to the king. */
export const kindsOf = (ground: number): number[] =>
  FishHandbookLO.store
    .getValues()
    .filter(({ chapterId }) => chapterId === ground)
    .flatMap(({ fishCfg }) => [...fishCfg])
    .sort((a, b) => a - b);

export const isRubbish = (code: number): boolean => FishLO.get(code)?.type === FishType.Rubbish;
