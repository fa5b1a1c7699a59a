import { TaskModule } from '#module/task/TaskModule';
import { TaskPopType } from '#module/task/TaskModuleEventType';
import { TaskAchievePopInfoVo } from '#module/task/Vos/TaskAchievePopInfoVo';
import { any, columns, first, list, record, text, whole } from '#rules/activities/reading';
import { i18n } from '#runtime/i18n';
import { PoolMgr } from '#runtime/PoolMgr';
import { ActivityModule } from '../ActivityModule';
import { titleOf } from '../base/activityPictures';

/** Milliseconds by which a progress toast is delayed after that of a completed task. */
const PROGRESS_DELAY = 1000;

const config = columns(
  { rounds: whole },
  { tasks: list(columns({ code: whole }, { goal: first }, any, any, { title: text })) },
);
const data = record({ tasks: list(record({ code: whole, taskSubType: whole, key: whole })) });

/** Progress of tasks, by their kind (`taskSubType`) and then by their code. */
export type TaskKeys = ReadonlyMap<number, ReadonlyMap<number, number>>;

/** Copies the tasks' progress, to be compared with later data. */
export function taskKeys(records: unknown): TaskKeys {
  const keys = new Map<number, Map<number, number>>();
  for (const { code, taskSubType, key } of data(records).tasks) {
    const progress = keys.get(taskSubType) ?? new Map<number, number>();
    keys.set(taskSubType, progress.set(code, key));
  }
  return keys;
}

/**
 * Shows toasts for tasks that have progressed since `before`: all completed ones, and for each kind of task in `shown`
 * the first that isn't completed. Numbers count from the beginning of the task's round, as on the activity's page.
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
  const roundSize = Math.max(1, Math.floor(rows.length / Math.max(1, rounds)));
  const recordOf = (code: number) => tasks.find((task) => task.code === code);
  let delayTime = 0;
  for (const [index, { code, goal: target, title: desc }] of rows.entries()) {
    if (!changed.size) return;
    const task = recordOf(code);
    if (!task || skipped.includes(code) || !changed.has(task.taskSubType)) continue;
    if ((before.get(task.taskSubType)?.get(code) ?? 0) >= target) continue;
    const earlierRounds = rows.slice(0, index - (index % roundSize));
    const { goal: base = 0 } =
      earlierRounds.findLast((other) => recordOf(other.code)?.taskSubType === task.taskSubType) ?? {};
    const isDone = task.key > target;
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
        curValue: isDone ? maxValue : task.key - base,
        delayTime: isDone ? 0 : delayTime,
      }),
    );
    if (isDone) delayTime = PROGRESS_DELAY;
    else changed.delete(task.taskSubType);
  }
}
