import type { Triple } from '#config/column/columns';
import { cellOfBed, cellsOfLine, linesOf, sideOf } from '#rules/activities/lightGrid';

/** Distance between the centres of neighbouring cells. */
export const GARDEN_STEP = 110;

export enum Act365ItemType {
  /** A flower bed. */
  Normal,
  /** An animal, which walks along a line when all its beds bloom. */
  Runner,
  /** The prize at the line's other end. */
  Reward,
}

export interface GardenCell {
  readonly type: Act365ItemType;
  /** Whether the bed blooms, the animal has left, or the prize has been fetched. */
  readonly received: boolean;
  /** Picture of the animal that walks on this line. Only cells around the beds have one. */
  readonly runner?: string;
  /** Direction of the line, in degrees counter-clockwise. */
  readonly angle?: number;
  readonly reward?: Triple;
}

/** Progress of the animal that walks along a complete line. */
export enum Walk {
  Waits,
  OnTheWay,
  Arrived,
}

/** Pictures of the animals, in the order of the lines. */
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
