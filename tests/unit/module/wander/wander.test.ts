import { expect, it } from 'vitest';
import { wander } from './wander';

// `npm run soak -- wander` lets them tap much longer.
it.each(['newcomer', 'regular', 'owner'] as const)(
  'the %s can tap through the game without errors',
  async (standing) => {
    const { problems } = await wander(standing, 1, 100);
    expect(problems).toEqual([]);
  },
);
