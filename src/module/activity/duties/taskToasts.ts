import { TaskModule } from '#module/task/TaskModule';
import { TaskPopType } from '#module/task/TaskModuleEventType';
import { TaskAchievePopInfoVo } from '#module/task/Vos/TaskAchievePopInfoVo';
import { any, columns, first, list, record, text, whole } from '#rules/activities/reading';
import { i18n } from '#runtime/i18n';
import { PoolMgr } from '#runtime/PoolMgr';
import { ActivityModule } from '../ActivityModule';
import { titleOf } from '../base/activityPictures';

/** Milliseconds that news wait behind a task that was just done. */
const BEHIND = 1000;

const config = columns(
  { rounds: whole },
  { tasks: list(columns({ code: whole }, { goal: first }, any, any, { title: text })) },
);
const data = record({ tasks: list(record({ code: whole, taskSubType: whole, key: whole })) });

/** Progress by the tasks' codes, by their deeds. */
export type TaskKeys = ReadonlyMap<number, ReadonlyMap<number, number>>;

/** How far the player is now, to be compared later. */
export function taskKeys(records: unknown): TaskKeys {
  const keys = new Map<number, Map<number, number>>();
  for (const { code, taskSubType, key } of data(records).tasks) {
    const own = keys.get(taskSubType) ?? new Map<number, number>();
    keys.set(taskSubType, own.set(code, key));
  }
  return keys;
}

/**
 * Tells how a task has come on: the first that is under way, for each deed that counts (`shown`), and all that are done
 * since. Numbers count from the beginning of the task's round, as on its page.
 */
export function showTaskPop(
  activity: number,
  shown: Iterable<number>,
  skipped: readonly number[],
  before: TaskKeys,
): void {
  const part = ActivityModule.Ins.read(activity, { config, data });
  if (!part) return;
  const { tasks } = part.data;
  const { rounds, tasks: rows } = part.config;
  const wanted = new Set(shown);
  const changed = new Set<number>();
  for (const { code, taskSubType, key } of tasks) {
    const old = before.get(taskSubType)?.get(code) ?? -1;
    if (old >= 0 && old !== key && wanted.has(taskSubType)) changed.add(taskSubType);
  }
  const size = Math.max(1, Math.floor(rows.length / Math.max(1, rounds)));
  const recordOf = (code: number) => tasks.find((task) => task.code === code);
  let delayTime = 0;
  for (const [place, { code, goal: target, title: desc }] of rows.entries()) {
    if (!changed.size) return;
    const own = recordOf(code);
    if (!own || skipped.includes(code) || !changed.has(own.taskSubType)) continue;
    if ((before.get(own.taskSubType)?.get(code) ?? 0) >= target) continue;
    const earlier = rows.slice(0, place - (place % size));
    const { goal: base = 0 } =
      earlier.findLast((other) => recordOf(other.code)?.taskSubType === own.taskSubType) ?? {};
    const isDone = own.key > target;
    const maxValue = target - base;
    const toast = PoolMgr.impl(TaskAchievePopInfoVo);
    TaskModule.Ins.showPop(
      Object.assign(toast, {
        titleStr: i18n(titleOf(activity) ?? '---'),
        descStr: i18n(desc),
        code: activity,
        jumpCode: activity,
        popType: TaskPopType.Activity,
        maxValue,
        curValue: isDone ? maxValue : own.key - base,
        delayTime: isDone ? 0 : delayTime,
      }),
    );
    if (isDone) delayTime = BEHIND;
    else changed.delete(own.taskSubType);
  }
}
