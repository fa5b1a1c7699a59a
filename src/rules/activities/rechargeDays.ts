import { activityRule } from './activityRule';
import { any, gifts, list, record, row, whole } from './reading';

/** Gifts for having paid something on so many days. */
export const rechargeDays = activityRule(
  row(any, list(row(whole /* id */, whole /* days */, gifts))),
  record({ day: whole, targeted: list(whole) }),
  ([, goals], { day, targeted }) =>
    goals.filter(([id, days]) => days <= day && !targeted.includes(id)).map(([id, , gift]) => [id, gift]),
);
