import { beforeEach, describe, expect, test } from 'vitest';
import { HangUpLO } from '#config/table/hangUp';
import { afterDefeat, afterWin, fightOnAlone } from '#rules/growth/adventure';
import { afterClaim, claimable, earn, type Pot, restOfReward, roundCoins } from '#rules/growth/earnings';
import { fillTable } from '../../config/fillTable';

const [MONEY, GOLD, ITEM, CRYSTAL] = [1, 2, 3, 9];
const BOSS = 3;
const LAST_STAGE = 5;

beforeEach(() => {
  fillTable(
    HangUpLO,
    [1, 2, BOSS, 4, LAST_STAGE].map((id) => ({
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
  ['the last stage again', afterWin, { stage: LAST_STAGE, round: 2 }, { stage: LAST_STAGE, round: 1 }],
  ['its first round after a defeat', afterDefeat, { stage: 2, round: 2 }, { stage: 2, round: 1 }],
  ['the stage before a boss who won', afterDefeat, { stage: BOSS, round: 1 }, { stage: 2, round: 1 }],
])('the team goes on with %s', (_case, next, from, to) => {
  expect(next(from)).toEqual(to);
});

describe('a team whose player is away', () => {
  const HOUR = 3600;
  const winsBelow = (stage: number) => (at: number) => at < stage;
  const winsStronger = (stage: number) => (at: number, strength: number) => at !== stage || strength > 1.1;

  test.each([
    ['no stage in nine minutes', 540, winsBelow(9), 1, []],
    ['a stage in ten minutes', 2 * 600 + 1, winsBelow(9), BOSS, [1, 2]],
    // The team falls back, wins old stages again, and rests.
    ['no boss who is much too strong', 8 * HOUR, winsBelow(BOSS), 2, [1, 2]],
    [
      'a boss who is slightly too strong, within eight hours',
      8 * HOUR,
      winsStronger(BOSS),
      LAST_STAGE,
      [1, 2, BOSS, 4, LAST_STAGE],
    ],
    ['no such boss within two hours', 2 * HOUR, winsStronger(BOSS), BOSS, [1, 2]],
    ['all stages, and stays at the last', 8 * HOUR, winsBelow(9), LAST_STAGE, [1, 2, BOSS, 4, LAST_STAGE]],
  ])('passes %s', (_case, seconds, wins, stage, passed) => {
    expect(fightOnAlone({ stage: 1, round: 2 }, 0, seconds, wins)).toMatchObject({
      stand: { stage },
      passed,
    });
  });

  test('gives up after its time limit, and passes a stronger boss with a longer one', () => {
    const wins = (at: number, strength: number) => at !== BOSS || strength > 1.35;
    const furthest = (hours: number) =>
      fightOnAlone({ stage: 1, round: 1 }, 0, 24 * HOUR, wins, hours * HOUR).passed.at(-1);
    expect([12, 18].map(furthest)).toEqual([2, LAST_STAGE]);
  });

  test('passes no stage for the first time twice', () => {
    expect(fightOnAlone({ stage: 2, round: 1 }, BOSS, HOUR, winsBelow(9)).passed).toEqual([4, LAST_STAGE]);
  });
});

/** An item that is found every 48 minutes. */
const FOUND_ITEM = 77;

test('the pot loses nothing, however often it is emptied', () => {
  let pot: Pot = {};
  const claimed: Record<number, number> = {};
  for (let minute = 0; minute < 100; minute++) {
    pot = earn(pot, 1, 1, 0, [FOUND_ITEM]);
    for (const [, code, num] of claimable(pot)) claimed[code] = (claimed[code] ?? 0) + num;
    pot = afterClaim(pot);
  }
  expect(claimed).toEqual({ [GOLD]: 666, [CRYSTAL]: 2, [FOUND_ITEM]: 2 });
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
