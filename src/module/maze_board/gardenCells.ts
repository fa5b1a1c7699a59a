import type { Triple } from '#config/column/columns';
import { cellOfBed, cellsOfLine, linesOf, sideOf } from '#rules/activities/lightGrid';

/** From the middle of a cell to that of the next. */
export const GARDEN_STEP = 110;

export enum Act365ItemType {
  /** A bed. */
  Normal,
  /** Somebody waits here to walk along a line. */
  Runner,
  /** The prize at the line's other end. */
  Reward,
}

export interface GardenCell {
  readonly type: Act365ItemType;
  /** The bed blooms, the runner has left, the prize is fetched. */
  readonly received: boolean;
  /** Of the cells in the frame: who walks on this line, and which way. */
  readonly runner?: string;
  readonly angle?: number;
  readonly reward?: Triple;
}

/** Where the one stands who walks on a line that is complete. */
export enum Walk {
  Waits,
  OnTheWay,
  Arrived,
}

/** By the lines. */
const runners = [
  'koala',
  'frog',
  'monkey-face',
  'hamster',
  'mouse-face',
  'fox',
  'panda',
  'dog-face',
  'cat-face',
  'pig-face',
].map((name) => `icon/${name}`);
export const runnerOf = (line: number): string => runners[(line - 1) % runners.length];

/** All cells of the board, row by row. `walkOf` says how far the walk on a line has come. */
export function gardenCells(
  beds: number,
  lights: Iterable<number>,
  prizes: readonly (readonly Triple[])[],
  walkOf: (line: number) => Walk,
): GardenCell[] {
  const side = sideOf(beds);
  const cells: GardenCell[] = Array.from({ length: side ** 2 }, () => ({
    type: Act365ItemType.Normal,
    received: false,
  }));
  for (const bed of lights) cells[cellOfBed(bed, beds)] = { type: Act365ItemType.Normal, received: true };
  for (let line = 1; line <= linesOf(beds); line++) {
    const [reward] = prizes[line - 1] ?? [];
    const way = cellsOfLine(line, beds);
    const runner = runnerOf(line);
    const walk = walkOf(line);
    const [down, right] = [
      Math.floor(way[1] / side) - Math.floor(way[0] / side),
      (way[1] % side) - (way[0] % side),
    ];
    cells[way[0]] = {
      type: Act365ItemType.Runner,
      received: walk !== Walk.Waits,
      runner,
      angle: (Math.atan2(-down, right) * 180) / Math.PI,
    };
    cells[way[side - 1]] = {
      type: Act365ItemType.Reward,
      received: walk === Walk.Arrived,
      runner,
      reward,
    };
  }
  return cells;
}
