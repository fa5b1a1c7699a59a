import { expect, it } from 'vitest';
import { wander } from '../unit/module/wander/wander';

it.each(['newcomer', 'regular', 'owner'] as const)(
  'the %s can tap through the game for weeks',
  async (standing) => {
    expect(await wander(standing, 1, 6000)).toEqual([]);
  },
);
