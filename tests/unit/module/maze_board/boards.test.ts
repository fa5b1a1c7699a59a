import { expect, it } from 'vitest';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { bossCreep } from '#module/maze_board/bossOf';
import { gardenCells, Walk } from '#module/maze_board/gardenCells';
import { sightOf } from '#module/maze_board/mazeSight';
import { splitRewards } from '#module/maze_board/splitRewards';
import { maze } from '#rules/activities/maze';

const LAST = 12;
const ring = (event: number) => [1, 2, 3].map((key) => [key, event]);
const place = (layer: number, curLayer = ring(layer), nextLayer = ring(layer + 1)) =>
  maze.data({
    chapter: 1,
    layer,
    grid: 1,
    curLayer,
    nextLayer,
    ...Object.fromEntries([1, 2, 3, 4].map((n) => [`preLayer${n}`, ring(layer - n)])),
  });

it.each([
  // On the way the player stands lowest, and clouds cover all but the row before him.
  [7, [7, 8], 0, true, [2, 3, 4, 5, 6, 7]],
  // Below the end the rows rest, and he climbs them.
  [8, [8, 9], 0, true, [2, 3]],
  [10, [8, 9, 10, 11], 2, true, []],
  [11, [8, 9, 10, 11], 3, false, []],
])('on layer %i the map shows the layers %j', (layer, rows, here, leads, clouds) => {
  const sight = sightOf(place(layer), LAST);
  expect({ ...sight, rows: sight.rows.map((row) => row?.[0].event) }).toEqual({ rows, here, leads, clouds });
});

it('from the box at the end one looks back over four layers, from the lowest up', () => {
  const data = { ...place(LAST, [[1, 101]], []), preLayer1: [[1, 8]], preLayer4: [[1, 11]] } as const;
  const { rows, here, leads } = sightOf(data as never, LAST);
  expect([rows[0], rows[3], here, leads]).toEqual([[[1, 8]], [[1, 11]], 3, false]);
});

it('of two equal things one may belong to a line, and the other to the flowers', () => {
  const thing = (code: number, num: number) => ({ type: 3, code, num }) as BaseEntityDataLoader;
  const { plain, prized } = splitRewards(
    [thing(7, 1), thing(7, 1), thing(7, 2), thing(8, 1)],
    [thing(7, 1), thing(8, 1)],
  );
  expect([plain.entites.length, prized.entites.length]).toEqual([2, 2]);
});

it.each([
  ['[[5, 0], [6, 1], [7, 0]]', 6],
  ['[[5, 0], [6, 0]]', 5],
  ['[[5, 1], [6, 1]]', 6],
  ['', undefined],
])('%s is led by %s', (lineUp, boss) => {
  expect(bossCreep(lineUp)).toBe(boss);
});

it('whoever waits beside a line leaves it, and stays with the prize when he has come for it', () => {
  const cells = (walk: Walk) =>
    gardenCells(4, [1], [[[3, 7, 1]]], (line) => (line === 1 ? walk : Walk.Waits));
  const seen = [Walk.Waits, Walk.OnTheWay, Walk.Arrived].map((walk) =>
    [6, 11, 7, 8].map((cell) => cells(walk)[cell].received),
  );
  expect(seen).toEqual([
    [false, false, true, false],
    [true, false, true, false],
    [true, true, true, false],
  ]);
});
