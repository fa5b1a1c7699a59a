import { beforeAll, describe, expect, it } from 'vitest';
import { afterMatch, nextSeason, type PromotionState, placeAt } from '#rules/ladder/levels';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';

beforeAll(() => readGame(main, preload));

const [WAITS, LOST] = [0, 2];

describe('a match on the ladder', () => {
  it.each<[string, level: number, trials: number[], isWon: boolean, after: number, trialsAfter: number[]]>([
    ['a win is a star', 2, [], true, 3, []],
    ['a defeat takes one', 14, [], false, 13, []],
    ['nobody falls out of his league', 11, [], false, 11, []],
    ['not even at the very bottom', 1, [], false, 1, []],
    ['the fifth star brings the trials', 14, [], true, 15, [WAITS, WAITS]],
    ['one win leads to the next league', 15, [WAITS, WAITS], true, 16, []],
    ['one defeat is forgiven', 15, [WAITS, WAITS], false, 15, [LOST, WAITS]],
    ['a win after it still leads on', 15, [LOST, WAITS], true, 16, []],
    ['two lead back to four stars', 15, [LOST, WAITS], false, 14, []],
    ['masters become kings', 30, [WAITS, WAITS], true, 31, []],
    ['kings collect stars without end', 47, [], true, 48, []],
    ['and keep their crown', 31, [], false, 31, []],
  ])('%s', (_, level, trials, isWon, after, trialsAfter) => {
    const place = { level, trials: trials as PromotionState[] };
    expect(afterMatch(place, isWon)).toEqual({ level: after, trials: trialsAfter });
  });
});

it('a season begins one league lower, with the same stars', () => {
  const after = (level: number) => nextSeason(placeAt(level)).level;
  expect([1, 4, 6, 14, 15, 31, 33, 99].map(after)).toEqual([1, 4, 1, 9, 10, 26, 28, 30]);
});
