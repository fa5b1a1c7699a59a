import { expect, it } from 'vitest';
import {
  cellsOfLine,
  chestsOf,
  completeLines,
  drawBed,
  lightGrid,
  linesOf,
} from '#rules/activities/lightGrid';
import { besides, factorOf, maze, reduced, stepCost } from '#rules/activities/maze';
import { seededRandom } from '../../server/seededRandom';

const BEDS = 4;

it('a line leads from the frame through the beds to its prize', () => {
  const walks = [1, 5, 6, 9, 10].map((line) => cellsOfLine(line, BEDS).join(' '));
  expect(walks).toEqual([
    '6 7 8 9 10 11',
    '0 7 14 21 28 35',
    '4 10 16 22 28 34',
    '1 7 13 19 25 31',
    '5 10 15 20 25 30',
  ]);
});

it('filling a garden takes the number of tries that its rules promise', () => {
  const random = seededRandom(7);
  const [triesToLine, triesToAll]: [number[], number[]] = [[], []];
  for (let garden = 0; garden < 4000; garden++) {
    let [lights, isSure, tries, line]: [number[], boolean, number, number] = [[], false, 0, 0];
    while (lights.length < BEDS ** 2) {
      const bed = drawBed(lights, isSure, BEDS, random());
      isSure = lights.includes(bed);
      if (!isSure) lights = [...lights, bed];
      tries++;
      if (!line && completeLines(lights, BEDS).length) line = tries;
    }
    expect(completeLines(lights, BEDS)).toHaveLength(linesOf(BEDS));
    triesToLine.push(line);
    triesToAll.push(tries);
  }
  const at = (tries: number[], part: number) => tries.sort((a, b) => a - b)[Math.floor(part * tries.length)];
  expect([at(triesToLine, 0.5), at(triesToLine, 0.9), at(triesToAll, 0.9)]).toEqual([11, 15, 26]);
  expect([23, 24]).toContain(at(triesToAll, 0.5));
  expect(Math.max(...triesToAll)).toBeLessThanOrEqual(31);
});

it('chests start again after the last one, and no unclaimed chest is skipped', () => {
  const stages = [3, 6, 10, 15].map((at) => [at, [[1, 1, at]]]);
  const config = lightGrid.config([4, 0, 0, stages, [], 0, [], []]);
  const due = (totalLights: number, gotLights: number) => {
    const data = lightGrid.data({ lightGrids: {}, totalLights, gotLights });
    const ids = [...(lightGrid.ready?.(config, data) ?? [])].map(([id]) => id);
    return [chestsOf(config.chests, data).progress, ...ids];
  };
  expect(due(12, 6)).toEqual([12, 10]);
  expect(due(22, 10)).toEqual([22, 15, 18, 21]);
  expect(due(17, 15)).toEqual([2]);
});

it('a step costs what its chapter says, discounts are exact, and layers repeat in a circle', () => {
  const config = maze.config([
    ...[0, 0],
    [
      [3, 5, [[3, 7, 1]]],
      [6, 9, [[3, 7, 2]]],
    ],
    ...[0, [[3, 0, 0, 0, 200, 3]]],
  ]);
  expect([1, 4, 6, 8, 2, 10].map((chapter) => stepCost(config, chapter)?.[2])).toEqual([
    ...[1, 1, 2, 2],
    ...[undefined, undefined],
  ]);
  const offer = { factor: 500 };
  const price = (left: number) => reduced(6, factorOf(config, [{ kind: 3, left }], offer));
  expect([price(2), price(0), reduced(60, 900)]).toEqual([4.8, 3, 54]);
  expect([-3, -1, 0, 3].map((steps) => besides('abcde'.split(''), 1, steps))).toEqual(['c', 'e', 'a', 'd']);
});
