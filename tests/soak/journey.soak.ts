import { beforeAll, describe, expect, it } from 'vitest';
import { readGame } from '#tables/check';
import { casual, drifter, eager } from '#tables/check/habits';
import { obstacles, standstills } from '#tables/check/journey';
import { Traveller } from '#tables/check/Traveller';
import { main, preload } from '#tables/index';
import { dice } from '../unit/server/dice';

describe('the way through the sample game', () => {
  beforeAll(() => readGame(main, preload));

  it('keeps its pace for six weeks, and always has something new', () => {
    expect(obstacles([1, 2, 3, 4, 5, 6, 7].map(dice), 6 * 7)).toEqual([]);
  });

  it.each([eager, casual, drifter])('has no wall that stops the $name player for good', (habits) => {
    const player = new Traveller(habits, dice(1));
    player.playUntil(70 * 24 * 60);
    expect(standstills(player)).toEqual([]);
    expect(player.best).toBeGreaterThan(250);
  });
});
