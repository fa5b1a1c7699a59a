import { beforeAll, expect, it } from 'vitest';
import { AbyssMazeEventLO, AbyssMazeLO } from '#config/table/dungeons';
import { MazeGrid } from '#proxy/proto/AbyssMazeProto';
import { type Cell, clear, isA, layOut, minesAround, open } from '#rules/maze/layer';
import { fillTable } from '../config/fillTable';
import { seededRandom } from '../server/seededRandom';

const [MINE, DOOR, BOSS, CHEST] = [1, 2, 3, 4];

beforeAll(() => {
  fillTable(AbyssMazeEventLO, [
    { id: MINE, type: MazeGrid.Mine },
    { id: DOOR, type: MazeGrid.NextLevel },
    { id: BOSS, type: MazeGrid.Boss },
    { id: CHEST, type: MazeGrid.TreasureChest },
  ]);
  fillTable(AbyssMazeLO, [{ id: 1, mines: 8, chests: [[CHEST, []], [CHEST, []], [CHEST, []]] }]); // biome-ignore format: three alike
});

it('each layer has a safe start, and its boss is hidden in the upper rows', () => {
  const random = seededRandom(1);
  for (let i = 0; i < 300; i++) {
    const cells = layOut(AbyssMazeLO.get(1)!, random);
    const at = (kind: MazeGrid) => cells.flatMap((cell, place) => (isA(kind, cell) ? [place] : []));
    expect([at(MazeGrid.Mine).length, at(MazeGrid.TreasureChest).length]).toEqual([8, 3]);
    const [boss, ...others] = at(MazeGrid.Boss);
    expect([boss < 10, others, cells[boss].isOpen]).toEqual([true, [], false]);
    // Only the start and the cells that it reveals are open.
    expect([cells[27], minesAround(cells, 27)]).toEqual([{ event: 0, isOpen: true }, 0]);
    expect(at(MazeGrid.Mine).some((place) => cells[place].isOpen)).toBe(false);
  }
});

/** `m` a mine, `b` the boss, `c` a chest; all closed. */
const layer = (rows: string): Cell[] =>
  [...rows.replaceAll(' ', '')].map((sign) => {
    return { event: { m: MINE, b: BOSS, c: CHEST }[sign] ?? 0, isOpen: false };
  });
const shown = (cells: readonly Cell[]) =>
  cells
    .map(({ event, isOpen }, place) => (isOpen ? ' mdbc'[event].trim() || minesAround(cells, place) : '#'))
    .join('')
    .replace(/.{5}(?=.)/g, '$& ');

it('a cell without mines around it opens its neighbours, except past the boss; a found mine lowers the numbers', () => {
  const cells = layer('..... ..b.. ..... m.... ..... c....');
  open(cells, 29);
  expect(shown(cells)).toBe('00000 00b00 11000 #1000 11000 c0000');

  const dense = layer('..... ..... m.m.. ..... ..... .....');
  open(dense, 16);
  expect(shown(dense)).toBe('##### ##### ##### #2### ##### #####');
  open(dense, 10);
  expect(shown(dense)).toBe('##### ##### m#### #1### ##### #####');

  clear(cells);
  expect(shown(cells)).toBe('00000 00d00 00000 m0000 00000 c0000');
});
