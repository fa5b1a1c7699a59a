import { beforeAll, expect, it, vi } from 'vitest';
import { ActivityModule } from '#module/activity/ActivityModule';
import { showTaskPop, taskKeys } from '#module/activity/duties/taskToasts';
import { TaskModule } from '#module/task/TaskModule';
import { runActivity } from './runActivity';

const CODE = 20;
const GIFT = [[1, 1, 5]];
const [HEROES, FIGHTS] = [6, 7];
/** Two rounds, each with a task for heroes and one for fights. */
const rows = [
  [101, [5], GIFT, HEROES, 'heroes'],
  [102, [2], GIFT, FIGHTS, 'fights'],
  [201, [12], GIFT, HEROES, 'heroes'],
  [202, [4], GIFT, FIGHTS, 'fights'],
];
const recordAt = (heroes: number) => ({
  tasks: rows.map(([code, , , taskSubType]) => ({
    code,
    taskSubType,
    key: taskSubType === HEROES ? heroes : 0,
  })),
});

beforeAll(() => ActivityModule.Ins.onLoad());

it.each([
  ['the first step of a round', 0, 1, ['1/5']],
  ['the last step of a round', 4, 5, ['5/5']],
  ['the first step of the next round, in one toast', 5, 6, ['1/7']],
  ['several steps at once, into the next round', 3, 9, ['5/5', '4/7']],
])('shows a task’s progress in toasts: %s', (_, before, after, toasts) => {
  const show = vi.spyOn(TaskModule.Ins, 'showPop').mockReturnValue();
  runActivity(CODE, [2, rows], recordAt(after));
  showTaskPop(CODE, [HEROES], [], taskKeys(recordAt(before)));
  expect(show.mock.calls.map(([{ curValue, maxValue }]) => `${curValue}/${maxValue}`)).toEqual(toasts);
  vi.restoreAllMocks();
});
