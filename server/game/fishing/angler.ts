import { FishEquipLO, FishEquipUpgradeLO, FishHandbookLO, FishingExpLO, FishLO } from '#config/table/fishing';
import { FishType, type GearAttr } from '#proxy/proto/FishingProto';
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

interface Piece {
  level: number;
  /** Codes of the refined attributes. */
  refined: readonly number[];
  /** Codes of new attributes that the player may accept in their place. */
  offered: readonly number[];
  /** Whether the record catch that the next level asks for was made. */
  hasRecord: boolean;
}

export interface Order {
  readonly code: number;
  caught: number;
}

/**
 * A player's state in the fishing game. Casts, catches and orders use nothing else, so that the check of the data
 * tables can simulate them.
 */
export const newAngler = () => ({
  ground: 1,
  /** Bait used; 0 for worms, which are free. */
  bait: 0,
  /** The last catch, until the player sells or keeps it. */
  fish: undefined as Catch | undefined,
  /** The angler's level. */
  level: 1,
  exp: 0,
  /** Experience that isn't a whole point yet, in ten-thousandths. It counts with the next catch. */
  restExp: 0,
  /** Number of fish caught since the last breakthrough. */
  landed: 0,
  /** Coins earned with fish since the last breakthrough. */
  coins: 0,
  /** Tackle by code. */
  gear: {} as Record<number, Piece>,
  tankLevel: 1,
  tank: [] as readonly Catch[],
  /** Number and maximum size caught, by fish code. */
  history: {} as Record<number, { num: number; maxSize: number }>,
  /** Activated entries of the handbook. */
  active: [] as number[],
  /** Chapters of the handbook whose chest was opened. */
  chests: [] as number[],
  /** Number of casts since the king fish was last caught, by fishing ground. */
  waits: {} as Record<number, number>,
  /** A rare fish that escaped, and the number of casts until it bites again. */
  comeback: undefined as { readonly code: number; casts: number } | undefined,
  day: 0,
  orders: [] as readonly Order[],
  /** The last earlier day's orders, until their unclaimed rewards are mailed. */
  oldOrders: [] as readonly Order[],
});
export type Angler = ReturnType<typeof newAngler>;

export const fishingOf = part('Fishing', newAngler);

export function pieceOf(angler: Angler, code: number): Piece {
  angler.gear[code] ??= { level: 1, refined: [], offered: [], hasRecord: false };
  return angler.gear[code];
}

/** The table row for a piece of tackle at a level. */
export const stepOf = (code: number, level: number) =>
  [...FishEquipUpgradeLO.store].find((row) => row.code === code && row.level === level);

/** The angler's attributes, such as luck and strength: the sum of the level's and the tackle's. */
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

/** Codes of a fishing ground's fish, from the smallest to the king. */
export const kindsOf = (ground: number): number[] =>
  FishHandbookLO.store
    .getValues()
    .filter(({ chapterId }) => chapterId === ground)
    .flatMap(({ fishCfg }) => [...fishCfg])
    .sort((a, b) => a - b);

export const isRubbish = (code: number): boolean => FishLO.get(code)?.type === FishType.Rubbish;
