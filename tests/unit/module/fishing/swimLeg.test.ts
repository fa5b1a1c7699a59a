import { describe, expect, it } from 'vitest';
import { swimLeg } from '#module/fishing/swimLeg';

/** Gives these numbers in turn, the last one for ever. */
const drawn = (...numbers: number[]) => {
  let next = 0;
  return () => numbers[Math.min(next++, numbers.length - 1)];
};

describe('a fish that swims', () => {
  const fish = { x: 300, y: 50, width: 120, facing: 1 };
  const water = [720, 900] as const;

  it.each([
    ['straight on, at 80 a second', drawn(700, 0), { x: 300, toX: 700, toY: 50, facing: 1, seconds: 5 }],
    ['no nearer than its own length', drawn(400, 250, 460, 0), { toX: 460 }],
    ['no deeper than the ground', drawn(700, -400), { toY: 0 }],
    // Its mouth is at the other end then, and its body stays where it was.
    ['back, and turns on the spot', drawn(20, 0), { x: 180, toX: 20, facing: -1, seconds: 2 }],
  ])('swims %s', (_, random, expected) => {
    expect(swimLeg(fish, water, random)).toMatchObject(expected);
  });

  it('finds its way to the farther end where no place is far enough', () => {
    expect(swimLeg({ ...fish, x: 60 }, [150, 900], drawn(70))).toMatchObject({ toX: 150, facing: 1 });
  });
});
