import { describe, expect, it } from 'vitest';
import { swimLeg } from '#module/fishing/swimLeg';

/** A random source that returns these numbers in turn, and then always the last one. */
const sequence = (...numbers: number[]) => {
  let next = 0;
  return () => numbers[Math.min(next++, numbers.length - 1)];
};

describe('a fish', () => {
  const fish = { x: 300, y: 50, width: 120, facing: 1 };
  const water = [720, 900] as const;

  it.each([
    [
      'straight on, at 80 pixels a second',
      sequence(700, 0),
      { x: 300, toX: 700, toY: 50, facing: 1, seconds: 5 },
    ],
    ['at least as far as its own length', sequence(400, 250, 460, 0), { toX: 460 }],
    ['no deeper than the ground', sequence(700, -400), { toY: 0 }],
    // `x` is that of its mouth, which changes sides while the body stays in its place.
    ['back, and turns on the spot', sequence(20, 0), { x: 180, toX: 20, facing: -1, seconds: 2 }],
  ])('swims %s', (_, random, expected) => {
    expect(swimLeg(fish, water, random)).toMatchObject(expected);
  });

  it('swims to the farther end if no place is far enough', () => {
    expect(swimLeg({ ...fish, x: 60 }, [150, 900], sequence(70))).toMatchObject({ toX: 150, facing: 1 });
  });
});
