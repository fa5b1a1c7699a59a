import { beforeEach, describe, expect, test } from 'vitest';
import { HangUpLO } from '#config/table/hangUp';
import { afterDefeat, afterWin, fightOnAlone } from '#rules/growth/adventure';
import { afterClaim, claimable, earn, type Pot, restOfReward, roundCoins } from '#rules/growth/earnings';
import { fillTable } from '../../config/fillTable';

const [MONEY, GOLD, ITEM, CRYSTAL] = [1, 2, 3, 9];
const BOSS = 3;
const LAST = 5;

beforeEach(() => {
  fillTable(
    HangUpLO,
    [1, 2, BOSS, 4, LAST].map((id) => ({
      id,
      round: id === BOSS ? [31] : [10 * id + 1, 10 * id + 2],
      passRewards: [
        [MONEY, GOLD, 333],
        [ITEM, CRYSTAL, 1],
      ],
    })),
  );
});

test.each([
  ['the next round', afterWin, { stage: 1, round: 1 }, { stage: 1, round: 2 }],
  ['the next stage', afterWin, { stage: 1, round: 2 }, { stage: 2, round: 1 }],
  ['the last stage again', afterWin, { stage: LAST, round: 2 }, { stage: LAST, round: 1 }],
  ['its first round after a defeat', afterDefeat, { stage: 2, round: 2 }, { stage: 2, round: 1 }],
  ['the stage before a boss who won', afterDefeat, { stage: BOSS, round: 1 }, { stage: 2, round: 1 }],
])('the team goes on with %s', (_case, next, from, to) => {
  expect(next(from)).toEqual(to);
});

describe('a team that is left alone', () => {
  const HOUR = 3600;
  const wall = (stage: number) => (at: number) => at < stage;
  const nearly = (stage: number) => (at: number, strength: number) => at !== stage || strength > 1.1;

  test.each([
    ['no stage in nine minutes', 540, wall(9), 1, []],
    ['a stage in ten minutes', 2 * 600 + 1, wall(9), BOSS, [1, 2]],
    // It falls back, wins again what it has won before, and rests.
    ['no boss who is too strong', 8 * HOUR, wall(BOSS), 2, [1, 2]],
    ['the boss by morning, who is nearly too strong', 8 * HOUR, nearly(BOSS), LAST, [1, 2, BOSS, 4, LAST]],
    ['him not so soon', 2 * HOUR, nearly(BOSS), BOSS, [1, 2]],
    ['everything, and stays at the end', 8 * HOUR, wall(9), LAST, [1, 2, BOSS, 4, LAST]],
  ])('passes %s', (_case, seconds, wins, stage, passed) => {
    expect(fightOnAlone({ stage: 1, round: 2 }, 0, seconds, wins)).toMatchObject({
      stand: { stage },
      passed,
    });
  });

  test('gives up after a day only if its time ends before', () => {
    const wins = (at: number, strength: number) => at !== BOSS || strength > 1.35;
    const furthest = (hours: number) =>
      fightOnAlone({ stage: 1, round: 1 }, 0, 24 * HOUR, wins, hours * HOUR).passed.at(-1);
    expect([12, 18].map(furthest)).toEqual([2, LAST]);
  });

  test('passes no stage for the first time twice', () => {
    expect(fightOnAlone({ stage: 2, round: 1 }, BOSS, HOUR, wall(9)).passed).toEqual([4, LAST]);
  });
});

/** One every 48 minutes. */
const FOUND = 77;

test('the pot loses nothing, however often it is emptied', () => {
  let pot: Pot = {};
  const got: Record<number, number> = {};
  for (let minute = 0; minute < 100; minute++) {
    pot = earn(pot, 1, 1, 0, [FOUND]);
    for (const [, code, num] of claimable(pot)) got[code] = (got[code] ?? 0) + num;
    pot = afterClaim(pot);
  }
  expect(got).toEqual({ [GOLD]: 666, [CRYSTAL]: 2, [FOUND]: 2 });
  expect(claimable(earn({}, 1, 100))).toEqual([
    [MONEY, GOLD, 666],
    [ITEM, CRYSTAL, 2],
  ]);
});

test.each([0, 1, 2, 3])('with the coins of %i rounds paid, a stage still gives the rest', (paid) => {
  fillTable(HangUpLO, [
    {
      id: 7,
      round: [1, 2, 3],
      passRewards: [
        [MONEY, GOLD, 10],
        [ITEM, CRYSTAL, 1],
      ],
    },
  ]);
  const rounds = [1, 2, 3].flatMap((round) => roundCoins({ stage: 7, round }));
  expect(rounds.map(([, , num]) => num)).toEqual([3, 3, 4]);
  expect(restOfReward(7, paid)).toEqual([...rounds.slice(paid), [ITEM, CRYSTAL, 1]]);
});
