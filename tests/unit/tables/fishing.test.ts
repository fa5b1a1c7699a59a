import { expect, it } from 'vitest';
import { readGame } from '#tables/check';
import { Fisher } from '#tables/check/Fisher';
import { casual, drifter, eager, type Habits } from '#tables/check/habits';
import { main, preload } from '#tables/index';
import { seededRandom } from '../server/seededRandom';

const DAY = 24 * 60;
const SEEDS = [1, 2, 3, 4, 5];
const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1];

function medianLevelAfter(fishers: readonly Fisher[], habits: Habits, from: number, until: number): number {
  for (const fisher of fishers) {
    for (let now = from; ; ) {
      const { at, length } = habits.visitAfter(now);
      if (at >= until) break;
      fisher.visit(at, length);
      now = at + length;
    }
  }
  return median(fishers.map(({ angler }) => angler.level));
}

// `planned`: levels of the angler after 1, 3, 7 and 14 days.
it.each([
  { habits: eager, planned: [9, 15, 22, 28] },
  { habits: casual, planned: [8, 14, 20, 27] },
  { habits: drifter, planned: [8, 13, 19, 25] },
])('the ponds keep their pace for the $habits.name player', ({ habits, planned }) => {
  readGame(main, preload);
  const fishers = SEEDS.map((seed) => new Fisher(seededRandom(seed)));
  // The player's first day in the game, day 0, has no fishing.
  const days = [1, 2, 4, 8, 15];
  const levels = planned.map((_, i) => medianLevelAfter(fishers, habits, days[i] * DAY, days[i + 1] * DAY));
  for (const [i, wanted] of planned.entries()) expect(Math.abs(levels[i] - wanted)).toBeLessThanOrEqual(1);
  const income = median(fishers.map(({ diamonds }) => diamonds)) / 14;
  expect(income).toBeGreaterThan(10);
  expect(income).toBeLessThan(25);
});
