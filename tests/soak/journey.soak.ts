import { beforeAll, describe, expect, it } from 'vitest';
import { readGame } from '#tables/check';
import { casual, drifter, eager } from '#tables/check/habits';
import { obstacles, standstills } from '#tables/check/journey';
import { Traveller } from '#tables/check/Traveller';
import { main, preload } from '#tables/index';
import { seededRandom } from '../unit/server/seededRandom';

describe('progress through the sample game', () => {
  beforeAll(() => readGame(main, preload));

  it('stays steady for six weeks, and always brings something new', () => {
    expect(obstacles(() => [1, 2, 3, 4, 5, 6, 7].map(seededRandom), 6 * 7)).toEqual([]);
  });

  it.each([eager, casual, drifter])('never stops for good for the $name player', (habits) => {
    const player = new Traveller(habits, seededRandom(1));
    player.playUntil(70 * 24 * 60);
    expect(standstills(player)).toEqual([]);
    expect(player.best).toBeGreaterThan(250);
  });
});
