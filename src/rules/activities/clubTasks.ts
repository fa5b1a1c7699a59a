import { activityRule } from './activityRule';
import { any, columns, first, flag, gifts, list, maybe, record, whole } from './reading';

export const clubTask = columns({ code: whole }, { goal: first }, { gifts }, { deed: whole });

/** What there is to do in the host's club. Each deed has one number for all of its tasks. */
export const clubTasks = activityRule(
  columns(any, { tasks: list(clubTask) }),
  record({ tasks: list(record({ code: maybe, taskSubType: whole, key: whole, targeted: flag })) }),
  ({ tasks }, { tasks: records }) =>
    tasks
      .filter(({ code, goal, deed }) => {
        const own = records.filter(({ taskSubType }) => taskSubType === deed);
        const isTaken = own.some((one) => one.code === code && one.targeted);
        return !isTaken && (own.at(-1)?.key ?? 0) >= goal;
      })
      .map(({ code, gifts }) => [code, gifts]),
);
