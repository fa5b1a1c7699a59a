import { expect, it } from 'vitest';
import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';
import { bossCreep } from '#module/maze_board/bossOf';
import { gardenCells, Walk } from '#module/maze_board/gardenCells';
import { sightOf } from '#module/maze_board/mazeSight';
import { splitRewards } from '#module/maze_board/splitRewards';
import { maze } from '#rules/activities/maze';

const LAST_LAYER = 12;
const ring = (event: number) => [1, 2, 3].map((key) => [key, event]);
const mazeAt = (layer: number, curLayer = ring(layer), nextLayer = ring(layer + 1)) =>
  maze.data({
    chapter: 1,
    layer,
    grid: 1,
    curLayer,
    nextLayer,
    ...Object.fromEntries([1, 2, 3, 4].map((n) => [`preLayer${n}`, ring(layer - n)])),
  });

it.each([
  // At first the player is in the lowest row, and clouds cover all but the next row.
  [7, [7, 8], 0, true, [2, 3, 4, 5, 6, 7]],
  // Near the end the rows stay in place, and the player moves up.
  [8, [8, 9], 0, true, [2, 3]],
  [10, [8, 9, 10, 11], 2, true, []],
  [11, [8, 9, 10, 11], 3, false, []],
])('on layer %i the map shows the layers %j', (layer, rows, here, leads, clouds) => {
  const sight = sightOf(mazeAt(layer), LAST_LAYER);
  expect({ ...sight, rows: sight.rows.map((row) => row?.[0].event) }).toEqual({ rows, here, leads, clouds });
});

it('at the final chest the map shows the last four layers, lowest first', () => {
  const data = { ...mazeAt(LAST_LAYER, [[1, 101]], []), preLayer1: [[1, 8]], preLayer4: [[1, 11]] } as const;
  const { rows, here, leads } = sightOf(data as never, LAST_LAYER);
  expect([rows[0], rows[3], here, leads]).toEqual([[[1, 8]], [[1, 11]], 3, false]);
});

it('of two equal rewards, one can belong to a prize and the other not', () => {
  const reward = (code: number, num: number) => ({ type: 3, code, num }) as BaseEntityDataLoader;
  const { plain, prized } = splitRewards(
    [reward(7, 1), reward(7, 1), reward(7, 2), reward(8, 1)],
    [reward(7, 1), reward(8, 1)],
  );
  expect([plain.entites.length, prized.entites.length]).toEqual([2, 2]);
});

it.each([
  ['[[5, 0], [6, 1], [7, 0]]', 6],
  ['[[5, 0], [6, 0]]', 5],
  ['[[5, 1], [6, 1]]', 6],
  ['', undefined],
])('the boss of the line-up %s is %s', (lineUp, boss) => {
  expect(bossCreep(lineUp)).toBe(boss);
});

it('a runner’s start is empty once the walk begins, and the prize is received at its end', () => {
  const cells = (walk: Walk) =>
    gardenCells(4, [1], [[[3, 7, 1]]], (line) => (line === 1 ? walk : Walk.Waits));
  const received = [Walk.Waits, Walk.OnTheWay, Walk.Arrived].map((walk) =>
    [6, 11, 7, 8].map((cell) => cells(walk)[cell].received),
  );
  expect(received).toEqual([
    [false, false, true, false],
    [true, false, true, false],
    [true, true, true, false],
  ]);
});
