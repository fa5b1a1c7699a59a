import { afterAll, expect, it } from 'vitest';
import { unreached, wander } from '../unit/module/wander/wander';

/** `SEED=2 npm run soak -- wander` plays in other ways and at other events. */
const seed = Number(process.env.SEED ?? 1);

it.each(['newcomer', 'regular', 'veteran', 'owner', 'guest', 'warrior'] as const)(
  'the %s can tap through the game for weeks',
  async (standing) => {
    expect(await wander(standing, seed, 3000)).toEqual([]);
  },
);

afterAll(() => {
  process.stdout.write(`Screens and requests that nobody has reached: ${unreached?.join(', ')}\n`);
});
