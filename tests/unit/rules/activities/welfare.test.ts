import { describe, expect, it } from 'vitest';
import type { ActivityRule } from '#rules/activities/activityRule';
import { bounty, bountyStep } from '#rules/activities/bounty';
import { firstRecharge } from '#rules/activities/firstRecharge';
import { bigBoxState, jigsaw, jigsawBoxes, jigsawTasks } from '#rules/activities/jigsaw';
import { openServerRecharge, shownGifts } from '#rules/activities/openServerRecharge';
import { signIn } from '#rules/activities/signIn';
import { readRound, taskRounds } from '#rules/activities/taskRounds';
import { trailerAt, trailerPlan } from '#rules/activities/trailer';

const GIFT = [[1, 1, 5]];
const DAY = 86400;

/** Ids of the rewards that can be claimed. */
function due<C, D>(rule: ActivityRule<C, D>, config: unknown, data: unknown): number[] {
  return [...(rule.ready?.(rule.config(config), rule.data(data)) ?? [])].map(([id]) => id);
}

describe('tasks in rounds', () => {
  const goals = [50, 80, 100, 150, 180, 200];
  const config = [2, goals.map((goal, i) => [i + 1, [goal], GIFT, 0, '']), []];
  const tasks = (records: readonly (readonly [code: number, key: number, targeted?: boolean])[]) => ({
    tasks: records.map(([code, key, targeted = false]) => ({ code, key, targeted })),
  });
  it.each([
    ['nothing has begun', {}, 0, ['0/50', '0/80', '0/100']],
    [
      'the first round is claimed',
      tasks([
        [1, 150, true],
        [2, 150, true],
        [3, 150, true],
        [4, 150],
        [5, 150],
        [6, 150],
      ]),
      1,
      ['50/50', '50/80', '50/100'],
    ],
    [
      'a task has no record',
      tasks([
        [1, 60, true],
        [3, 60],
      ]),
      0,
      ['claimed', '0/80', '60/100'],
    ],
    [
      'everything is claimed',
      tasks(goals.map((_, i) => [i + 1, 300, true])),
      2,
      ['claimed', 'claimed', 'claimed'],
    ],
  ])('shows the right round when %s', (_, data, done, shown) => {
    const round = readRound(taskRounds.config(config), taskRounds.data(data));
    expect([
      round.done,
      round.tasks.map(({ state, progress, goal }) => (state === 'claimed' ? state : `${progress}/${goal}`)),
    ]).toEqual([done, shown]);
  });
});

it('shows the next tier of gifts when all of a tier are claimed, and a single last gift beside them', () => {
  const shown = (tiers: readonly number[], targeted: string) => {
    const offers = tiers.map((tier, i) => [i + 1, 100, GIFT, tier]);
    const config = openServerRecharge.config([0, [[1, offers]]]);
    return shownGifts(config, openServerRecharge.data({ amount: 300, targeted })).map(({ code }) => code);
  };
  expect(shown([1, 1, 2, 2], '[1]')).toEqual([1, 2]);
  expect(shown([1, 1, 2, 2], '[2,1]')).toEqual([3, 4]);
  expect(shown([1, 1, 2], '[1,2]')).toEqual([1, 2, 3]);
  expect(shown([1, 1, 2], '[0]'), 'nothing is claimed').toEqual([1, 2]);
});

it('gives one reward a day after a total was paid', () => {
  const rows = [6, 30].flatMap((sum, tier) => [1, 2, 3].map((day) => [tier * 3 + day, GIFT, sum, 0, day]));
  const data = { key: 30, rechargeTargeted: '[[6,1],[6,3],[30,1]]', rewardTargeted: '["2"]' };
  expect(due(firstRecharge, rows, data)).toEqual([1, 3, 4]);
  expect(due(firstRecharge, rows, { key: 30 }), 'no day since then').toEqual([]);
});

it('the sign-in calendar offers the days that have come, and none after its last', () => {
  const calendar = [[GIFT, GIFT, GIFT], []];
  expect(due(signIn, calendar, { count: 2, targeted: {} })).toEqual([1, 2]);
  expect(due(signIn, calendar, { count: 9, targeted: { 0: 2 } })).toEqual([1, 3]);
});

describe('the jigsaw', () => {
  const config = jigsaw.config([
    [1, 2, 3].map((code) => [code, [10], 0, '', GIFT, 0]),
    [
      [1, GIFT, [1, 2]],
      [2, GIFT, [3, 99]],
    ],
    GIFT,
  ]);
  const task = (code: number, key: number, gReward = false) => ({ code, key, gReward });
  it('opens a box when its tasks are done, and the big one when all are open', () => {
    const data = jigsaw.data({ tasks: [task(1, 10, true), task(2, 12)], gRewards: { 1: true } });
    expect(jigsawTasks(config, data).map(({ state }) => state)).toEqual(['claimed', 'ready', 'open']);
    expect(jigsawBoxes(config, data).map(({ state }) => state)).toEqual(['ready', 'claimed']);
    expect(bigBoxState(config, data)).toBe('open');
    expect(bigBoxState(config, jigsaw.data({ gRewards: [true, true] }))).toBe('ready');
  });
});

describe('a bounty', () => {
  const tasks = [
    [11, [10], GIFT],
    [12, [30], GIFT],
  ];
  const config = [[[1, tasks, [[1, 6]]]], 0, [2]];
  const data = (records: readonly object[], roundNum = 0) => ({
    consumerRewardType: 1,
    tasks: records,
    roundNum,
  });
  it.each([
    ['nothing is counted yet', data([]), []],
    [
      'the lower goal is reached',
      data([
        { code: 12, key: 12 },
        { code: 11, key: 12 },
      ]),
      [11],
    ],
    [
      'the lower goal is claimed',
      data([
        { code: 11, key: 12, targeted: 1 },
        { code: 12, key: 12 },
      ]),
      [],
    ],
    ['all rounds are done', data([{ code: 11, key: 12 }], 2), []],
    ['no bounty was chosen', { tasks: [{ code: 11, key: 12 }] }, []],
  ])('offers the right reward when %s', (_, part, ready) => {
    expect(due(bounty, config, part)).toEqual(ready);
  });
  it('has no goal left when a whole round is claimed', () => {
    const [kind] = bounty.config(config).kinds;
    const part = bounty.data(data([{ code: 11, key: 12, targeted: true }]));
    expect(bountyStep(kind, part)).toEqual({ progress: 0, goal: 0 });
  });
});

describe('the preview of the next activity', () => {
  const plan = trailerPlan([0, 7, 2, 0, [['a'], ['b'], ['c']]]);
  const noon = DAY / 2;
  const old = -100 * DAY;
  it.each([
    ['on the first day of a week', noon, old, 'a', 1.5],
    ['on the second day', DAY + noon, old, 'a', 0.5],
    ['when the activity has begun', 2 * DAY + noon, old, 'a', undefined],
    ['a week later', 7 * DAY, old, 'b', 2],
    ['after the last entry', 21 * DAY, old, 'a', 2],
    ['for a newcomer, who waits for the second week', 2 * DAY + noon, 2 * DAY + 5, 'b', 6.5],
    ['for a newcomer on the last day of waiting', 8 * DAY + noon, 2 * DAY + 5, 'b', 0.5],
    ['before the first entry returns', 9 * DAY + noon, 9 * DAY, 'c', 6.5],
    ['for a newcomer on a first day, without the entry that is over by then', noon, 0, 'b', 8.5],
    ['for a newcomer on a second day, on the last day of waiting', 7 * DAY + noon, DAY, 'b', 1.5],
  ])('shows the right entry and its days left %s', (_, now, born, picture, days) => {
    const { entry, left } = trailerAt(plan, now, born);
    expect([entry?.picture, left === undefined ? left : left / DAY]).toEqual([picture, days]);
  });
  it('is empty while nothing is planned', () => {
    expect(trailerAt(trailerPlan([0, 7, 2, 0, []]), noon, old).entry).toBeUndefined();
  });
});
