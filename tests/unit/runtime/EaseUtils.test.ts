import { expect, it } from 'vitest';
import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';

const names = Object.keys(EaseType).filter((name) => Number.isNaN(Number(name))) as (keyof typeof EaseType)[];

it.each(names)('%s leads from 0 to 1', (name) => {
  const ease = EaseUtils.GetEaseFun(EaseType[name]);
  expect(ease(0)).toBeCloseTo(0, 9);
  expect(ease(1)).toBeCloseTo(1, 9);
  // `InOut` curves pass through the centre. All others but the linear one stay away from it.
  if (name.startsWith('InOut')) expect(ease(0.5)).toBeCloseTo(0.5, 9);
  else if (name !== 'Linear') expect(Math.abs(ease(0.5) - 0.5)).toBeGreaterThan(0.1);
});

it.each<[keyof typeof EaseType, number, number]>([
  ['InQuad', 0.5, 0.25],
  ['OutCubic', 0.5, 0.875],
  ['OutQuart', 0.5, 0.9375],
  ['InOutCubic', 0.25, 0.0625],
  ['OutSine', 1 / 3, 0.5],
  ['InCirc', 0.6, 0.2],
  ['OutCirc', 0.4, 0.8],
  ['InExpo', 0.9, 0.5],
  ['OutBack', 0.5, 1.0876975],
  ['InOutBack', 0.25, -0.0996818],
  ['OutElastic', 0.5, 1.015625],
  ['OutBounce', 4 / 11, 1],
  ['OutBounce', 6 / 11, 0.75],
  ['InBounce', 5 / 11, 0.25],
])('%s of %d is %d', (name, t, expected) => {
  expect(EaseUtils.GetEaseData(EaseType[name]).easing(t)).toBeCloseTo(expected, 6);
});
