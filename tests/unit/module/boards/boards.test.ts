import { expect, test } from 'vitest';
import { ActVIew343Config, type BoardLayout, pointOf, wayFrom } from '#module/boards/ActVIew343Config';
import { carAt, LAP, LuckyTableItemPos, stopOf, wayBetween } from '#module/boards/raceTrack';

const lawn = ActVIew343Config.ssy_bg_dice as BoardLayout;
const ring = ActVIew343Config.qrjhd_bg_lqxy as BoardLayout;

test.each([
  ['within a lap', lawn, 3, 4, [4, 5, 6, 7]],
  ['over the start', lawn, 22, 3, [23, 0, 1]],
  ['on the other board', ring, 19, 2, [0, 1]],
])('the way leads %s', (_, layout, from, steps, way) => {
  expect(wayFrom(layout, from, steps)).toEqual(way);
});

test('every cell but the start has a reward, and neighbouring cells are one grid step apart', () => {
  for (const { posArr } of [lawn, ring]) {
    expect(posArr.filter(([, reward]) => !reward)).toHaveLength(1);
    posArr.forEach(([[x, y]], i) => {
      const [[nextX, nextY]] = posArr[(i + 1) % posArr.length];
      expect([Math.abs(nextX - x), Math.abs(nextY - y)], `after ${i}`).toEqual([1, 1]);
    });
  }
  expect(pointOf(lawn, lawn.posArr[17][1] ?? [0, 0])).toEqual({ x: 70, y: 17 });
});

test.each([
  [1, -150, 244, -90],
  [3, 50, 244, -90],
  [4, 150, 244, 180],
  [5, 150, 137.67, 180],
  [7, 150, -75, 90],
  [9, -50, -75, 90],
  [11, -150, 31.33, 0],
  [12, -150, 137.67, 0],
])('the car stops beside cell %i', (cell, x, y, angle) => {
  const car = carAt(stopOf(cell));
  expect([Math.round(car.x), car.angle]).toEqual([x, angle]);
  expect(car.y).toBeCloseTo(y, 1);
});

test('the car only drives forward to a prize', () => {
  expect(wayBetween(11, 12)).toBeCloseTo(319 / 3);
  expect(wayBetween(11, 10)).toBeCloseTo(LAP - 319 / 3);
  expect(wayBetween(5, 5)).toBe(0);
  expect(LuckyTableItemPos.map(([x]) => x)).toEqual([
    -266, -89, 88, 265, 265, 265, 265, 88, -89, -266, -266, -266,
  ]);
});
