import type { Pair } from '#config/column/columns';
import { EquipSuitLO, EquipUpgradeCostsLO, EquipUpsectionCostsLO } from '#config/table/gear';
import { readJson } from '#runtime/readJson';
import { type Costs, canPay, type Holding, type Offer, offer, sumUp } from './costs';
import { groupBy } from './groupBy';
import { remember } from './remember';

/** One piece that a hero wears. */
export interface Piece {
  /** Its kind: a row of `EquipLO`. */
  readonly code: number;
  /** From 1. */
  readonly level: number;
  readonly section: number;
}

const levelsOf = groupBy((row: EquipUpgradeCostsLO) => row.code);
const sectionsOf = groupBy((row: EquipUpsectionCostsLO) => row.code);
const costsOfLevel = remember((row: EquipUpgradeCostsLO): Costs => readJson(row.costs));
const costsOfSection = remember((row: EquipUpsectionCostsLO): Costs => readJson(row.costs));
const attributesOfLevel = remember((row: EquipUpgradeCostsLO): readonly Pair[] => readJson(row.attr));

/** Rows rise by level from 1 without gaps. A record without a level counts as level 1. */
export const pieceLevelRow = (code: number, level: number): EquipUpgradeCostsLO | undefined =>
  levelsOf(EquipUpgradeCostsLO.store, code)[Math.max(1, level) - 1];

/** Name, colour, highest level and price of a section, from 1. */
export const pieceSectionRow = (code: number, section: number): EquipUpsectionCostsLO | undefined =>
  sectionsOf(EquipUpsectionCostsLO.store, code)[Math.max(1, section) - 1];

/** Highest level of a piece within its section. */
export const pieceSectionCap = (code: number, section: number): number =>
  pieceSectionRow(code, section)?.maxLevel ?? 0;

/** Highest level that a piece can reach now: never above the summoner's. */
export const pieceLevelCap = ({ code, section }: Piece, summonerLevel: number): number =>
  Math.min(pieceSectionCap(code, section), summonerLevel);

export const canRaisePiece = (piece: Piece, summonerLevel: number): boolean =>
  piece.level < pieceLevelCap(piece, summonerLevel);

/** Whether the next step for a piece is a section, not a level. */
export const isPieceSectionDue = ({ code, level, section }: Piece): boolean =>
  level >= pieceSectionCap(code, section) && !!pieceSectionRow(code, section + 1);

/** A new section raises the piece by a level, which mustn't exceed the summoner's. */
export const canRisePieceSection = (piece: Piece, summonerLevel: number): boolean =>
  isPieceSectionDue(piece) && summonerLevel > piece.level;

/** Costs of the step up from a level. */
export function pieceLevelCosts(code: number, level: number): Costs {
  const row = pieceLevelRow(code, level);
  return row ? costsOfLevel(row) : [];
}

/** Costs of the step out of a section. */
export function pieceSectionCosts(code: number, section: number): Costs {
  const row = pieceSectionRow(code, section);
  return row ? costsOfSection(row) : [];
}

export const pieceLevelOffer = (code: number, level: number, cap: number, held: Holding): Offer =>
  offer(level, cap, (from) => pieceLevelCosts(code, from), held);

/** The next level of a piece or, at the end of its section, the next section, which includes a level. */
export function nextPieceStep(piece: Piece, summonerLevel: number): (Growth & { costs: Costs }) | undefined {
  const { code, level, section } = piece;
  if (canRaisePiece(piece, summonerLevel))
    return { level: level + 1, section, costs: pieceLevelCosts(code, level) };
  if (!canRisePieceSection(piece, summonerLevel)) return undefined;
  return { level: level + 1, section: section + 1, costs: pieceSectionCosts(code, section) };
}

type Growth = Pick<Piece, 'level' | 'section'>;

/** Result of one tap that upgrades all pieces of a hero, as far as the materials last. */
interface Strengthening {
  /** The new levels and sections, in the order of the pieces. */
  readonly growth: readonly Growth[];
  /** Empty when nothing can be raised. */
  readonly costs: Costs;
}

/** Always raises the lowest piece that can be raised, so that all stay close together. */
export function strengthenAll(pieces: readonly Piece[], summonerLevel: number, held: Holding): Strengthening {
  const growth = pieces.map(({ level, section }) => ({ level: Math.max(1, level), section }));
  let costs: Costs = [];
  const open = new Set(pieces.keys());
  while (open.size) {
    const lowest = [...open].reduce((best, place) =>
      growth[place].level < growth[best].level ? place : best,
    );
    const step = nextPieceStep({ ...pieces[lowest], ...growth[lowest] }, summonerLevel);
    const sum = step && sumUp([...costs, ...step.costs]);
    if (!sum || !canPay(sum, held)) {
      open.delete(lowest);
      continue;
    }
    growth[lowest] = { level: step.level, section: step.section };
    costs = sum;
  }
  return { growth, costs };
}

/** Total cost of a piece's levels and sections, which a reset returns. */
export function spentOnPiece({ code, level, section }: Piece): Costs {
  const passed = Array.from({ length: Math.max(0, section - 1) }, (_, i) => i + 1);
  // The first level of a section comes with the section.
  const free = new Set(passed.map((number) => pieceSectionCap(code, number)));
  const paid = Array.from({ length: Math.max(0, level - 1) }, (_, i) => i + 1).filter((at) => !free.has(at));
  return sumUp([
    ...paid.flatMap((at) => pieceLevelCosts(code, at)),
    ...passed.flatMap((number) => pieceSectionCosts(code, number)),
  ]);
}

/** Number of pieces that count towards the suit of a section: those that have reached it. */
export const suitCount = (pieces: readonly Piece[], section: number): number =>
  pieces.filter((piece) => piece.section >= section).length;

/** Attributes of all that a hero wears: those of the pieces, and the best suit for each number of pieces. */
export function gearAttributes(pieces: readonly Piece[]): Pair[] {
  const ofPieces = pieces.flatMap(({ code, level }) => {
    const row = pieceLevelRow(code, level);
    return row ? attributesOfLevel(row) : [];
  });
  const suits = new Map<number, readonly Pair[]>();
  for (const row of EquipSuitLO.store.getValues()) {
    const count = suitCount(pieces, row.sectionLevel);
    for (const { needNum, attrs } of suitsOf(row)) if (count >= needNum) suits.set(needNum, attrs);
  }
  return [...ofPieces, ...[...suits.values()].flat()];
}
const suitsOf = remember((row: EquipSuitLO) => readJson(row.suits));
