import { AbyssMazeEventLO, type AbyssMazeLO } from '#config/table/dungeons';
import { MazeGrid } from '#proxy/proto/AbyssMazeProto';
import { readJson } from '#runtime/readJson';
import { pickAny } from '../draw/pick';

/** Size of a layer. Its cells are numbered row by row from the upper left. */
export const [ROWS, COLUMNS] = [6, 5];
const CELLS = ROWS * COLUMNS;
/** The cell where the team enters: the middle of the lowest row. */
const ENTRY = CELLS - 1 - Math.floor(COLUMNS / 2);
/** Number of upper rows in which the boss can hide. */
const BOSS_ROWS = 2;
/** Share of a hero's full life that a mine takes. */
export const MINE_DAMAGE = 0.3;

export interface Cell {
  /** The cell's content, as a row of `AbyssMazeEventLO`; 0: empty. */
  event: number;
  isOpen: boolean;
}

export const kindOf = (event: number): MazeGrid => AbyssMazeEventLO.get(event)?.type ?? MazeGrid.Zero;

export const isA = (kind: MazeGrid, cell: Cell | undefined): boolean =>
  cell !== undefined && kindOf(cell.event) === kind;

/** The first event of a kind. */
export const eventOf = (kind: MazeGrid): number =>
  AbyssMazeEventLO.store.getValues().find(({ type }) => type === kind)?.id ?? 0;

export function neighbours(place: number): number[] {
  const [row, column] = [Math.floor(place / COLUMNS), place % COLUMNS];
  return [-1, 0, 1]
    .flatMap((down) => [-1, 0, 1].map((right) => [row + down, column + right]))
    .filter(([y, x]) => y >= 0 && y < ROWS && x >= 0 && x < COLUMNS)
    .map(([y, x]) => y * COLUMNS + x)
    .filter((other) => other !== place);
}

/** Number of mines around a cell that haven't been found yet. */
export const minesAround = (cells: readonly Cell[], place: number): number =>
  neighbours(place).filter((near) => !cells[near].isOpen && isA(MazeGrid.Mine, cells[near])).length;

/** Creates a layer that is open around the team's entry. No mine lies next to the entry. */
export function layOut(layer: AbyssMazeLO, random: () => number): Cell[] {
  const cells = Array.from({ length: CELLS }, (): Cell => ({ event: 0, isOpen: false }));
  const hide = (event: number, fits: (place: number) => boolean) => {
    const free = cells.flatMap((cell, place) =>
      !cell.event && place !== ENTRY && fits(place) ? [cell] : [],
    );
    const cell = pickAny(free, random());
    if (cell) cell.event = event;
  };
  hide(eventOf(MazeGrid.Boss), (place) => place < BOSS_ROWS * COLUMNS);
  const isSafe = new Set(neighbours(ENTRY));
  for (let i = 0; i < layer.mines; i++) hide(eventOf(MazeGrid.Mine), (place) => !isSafe.has(place));
  for (const [event] of readJson(layer.chests)) hide(event, () => true);
  open(cells, ENTRY);
  // The first opening may reach the boss, but players have to find it themselves.
  for (const cell of cells) if (isA(MazeGrid.Boss, cell)) cell.isOpen = false;
  return cells;
}

/** Opens a cell. One without mines around it also opens all its neighbours, and so on; the boss stops that. */
export function open(cells: readonly Cell[], place: number): void {
  const waiting = [place];
  for (let next = waiting.pop(); next !== undefined; next = waiting.pop()) {
    const cell = cells[next];
    if (cell.isOpen) continue;
    cell.isOpen = true;
    const goesOn = !isA(MazeGrid.Mine, cell) && !isA(MazeGrid.Boss, cell) && !minesAround(cells, next);
    if (goesOn) waiting.push(...neighbours(next));
  }
}

/** Called when the boss has fallen: puts a door in its place, and opens all cells. */
export function clear(cells: readonly Cell[]): void {
  for (const cell of cells) {
    if (isA(MazeGrid.Boss, cell)) cell.event = eventOf(MazeGrid.NextLevel);
    cell.isOpen = true;
  }
}
