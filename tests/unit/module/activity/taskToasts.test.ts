import { beforeAll, expect, it, vi } from 'vitest';
import { ActivityModule } from '#module/activity/ActivityModule';
import { showTaskPop, taskKeys } from '#module/activity/duties/taskToasts';
import { TaskModule } from '#module/task/TaskModule';
import { runActivity } from './runActivity';

const CODE = 20;
const GIFT = [[1, 1, 5]];
const [HEROES, FIGHTS] = [6, 7];
/** Two rounds; in each the second task counts something else, and less of it. */
const rows = [
  [101, [5], GIFT, HEROES, 'heroes'],
  [102, [2], GIFT, FIGHTS, 'fights'],
  [201, [12], GIFT, HEROES, 'heroes'],
  [202, [4], GIFT, FIGHTS, 'fights'],
];
const at = (heroes: number) => ({
  tasks: rows.map(([code, , , taskSubType]) => ({
    code,
    taskSubType,
    key: taskSubType === HEROES ? heroes : 0,
  })),
});

beforeAll(() => ActivityModule.Ins.onLoad());

it.each([
  ['the first of a round', 0, 1, ['1/5']],
  ['the last of a round', 4, 5, ['5/5']],
  ['the first of the next round, told once', 5, 6, ['1/7']],
  ['several at once, beyond the round', 3, 9, ['5/5', '4/7']],
])('tells how far a task has come: %s', (_, before, after, told) => {
  const show = vi.spyOn(TaskModule.Ins, 'showPop').mockReturnValue();
  runActivity(CODE, [2, rows], at(after));
  showTaskPop(CODE, [HEROES], [], taskKeys(at(before)));
  expect(show.mock.calls.map(([{ curValue, maxValue }]) => `${curValue}/${maxValue}`)).toEqual(told);
  vi.restoreAllMocks();
});
