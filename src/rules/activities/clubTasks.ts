import { activityRule } from './activityRule';
import { any, columns, first, flag, gifts, list, maybe, record, whole } from './reading';

export const clubTask = columns({ code: whole }, { goal: first }, { gifts }, { deed: whole });

/** Tasks in the host's club. All tasks about the same deed share one count. */
export const clubTasks = activityRule(
  columns(any, { tasks: list(clubTask) }),
  record({ tasks: list(record({ code: maybe, taskSubType: whole, key: whole, targeted: flag })) }),
  ({ tasks }, { tasks: records }) =>
    tasks
      .filter(({ code, goal, deed }) => {
        const sameDeed = records.filter(({ taskSubType }) => taskSubType === deed);
        const isTaken = sameDeed.some((one) => one.code === code && one.targeted);
        return !isTaken && (sameDeed.at(-1)?.key ?? 0) >= goal;
      })
      .map(({ code, gifts }) => [code, gifts]),
);
