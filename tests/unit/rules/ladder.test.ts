import { beforeAll, describe, expect, it } from 'vitest';
import { afterMatch, nextSeason, type PromotionState, placeAt } from '#rules/ladder/levels';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

beforeAll(() => readGame(main, preload));

const [PENDING, LOST] = [0, 2];

describe('a match on the ladder', () => {
  it.each<[string, level: number, trials: number[], isWon: boolean, after: number, trialsAfter: number[]]>([
    ['a win adds a star', 2, [], true, 3, []],
    ['a defeat takes a star', 14, [], false, 13, []],
    ['a defeat never leads to a lower league', 11, [], false, 11, []],
    ['the lowest level has no level below', 1, [], false, 1, []],
    ['the fifth star starts the promotion matches', 14, [], true, 15, [PENDING, PENDING]],
    ['a win in them leads to the next league', 15, [PENDING, PENDING], true, 16, []],
    ['the first defeat in them costs nothing', 15, [PENDING, PENDING], false, 15, [LOST, PENDING]],
    ['a win after one defeat still leads to the next league', 15, [LOST, PENDING], true, 16, []],
    ['a second defeat leads back to four stars', 15, [LOST, PENDING], false, 14, []],
    ['masters become kings', 30, [PENDING, PENDING], true, 31, []],
    ['kings collect stars without end', 47, [], true, 48, []],
    ['kings stay kings after a defeat', 31, [], false, 31, []],
  ])('%s', (_, level, trials, isWon, after, trialsAfter) => {
    const place = { level, trials: trials as PromotionState[] };
    expect(afterMatch(place, isWon)).toEqual({ level: after, trials: trialsAfter });
  });
});

it('a season begins one league lower, with the same stars', () => {
  const after = (level: number) => nextSeason(placeAt(level)).level;
  expect([1, 4, 6, 14, 15, 31, 33, 99].map(after)).toEqual([1, 4, 1, 9, 10, 26, 28, 30]);
});
