import { beforeAll, describe, expect, it } from 'vitest';
import { readGame } from '#tables/check';
import { casual, drifter, eager } from '#tables/check/habits';
import { obstacles, standstills } from '#tables/check/journey';
import { Traveller } from '#tables/check/Traveller';
import { main, preload } from '#tables/index';
import { dice } from '../unit/server/dice';

describe('the way through the sample game', () => {
  beforeAll(() => readGame(main, preload));

  it('keeps its pace for two weeks', () => {
    expect(obstacles([1, 2, 3, 4, 5, 6, 7].map(dice), 14)).toEqual([]);
  });

  it.each([
    [eager.name, 194, eager],
    [casual.name, 181, casual],
    [drifter.name, 155, drifter],
  ])('leads the %s player, who enjoys all modes, near stage %i in two weeks', (_, stage, habits) => {
    const best = [1, 2, 3, 4, 5, 6, 7].map((luck) => {
      const player = new Traveller(habits, dice(luck));
      player.playUntil(14 * 24 * 60);
      return player.best;
    });
    const [middle] = best.sort((a, b) => a - b).slice(3);
    expect(Math.abs(middle - stage)).toBeLessThanOrEqual(stage / 10);
  });

  it.each([eager, casual, drifter])('has no wall that stops the $name player for good', (habits) => {
    const player = new Traveller(habits, dice(1));
    player.playUntil(70 * 24 * 60);
    expect(standstills(player)).toEqual([]);
    expect(player.best).toBeGreaterThan(250);
  });
});
