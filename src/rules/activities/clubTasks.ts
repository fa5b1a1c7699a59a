import { activityRule } from './activityRule';
import { any, flag, gifts, list, maybe, record, row, whole } from './reading';

/** What there is to do in the host's club. Each deed has one number for all of its tasks. */
export const clubTasks = activityRule(
  row(any, list(row(whole /* code */, list(whole) /* the goal first */, gifts, whole /* deed */))),
  record({ tasks: list(record({ code: maybe, taskSubType: whole, key: whole, targeted: flag })) }),
  ([, tasks], { tasks: records }) =>
    tasks
      .filter(([code, [target = 0], , deed]) => {
        const own = records.filter(({ taskSubType }) => taskSubType === deed);
        const isTaken = own.some((one) => one.code === code && one.targeted);
        return !isTaken && (own.at(-1)?.key ?? 0) >= target;
      })
      .map(([code, , gift]) => [code, gift]),
);
