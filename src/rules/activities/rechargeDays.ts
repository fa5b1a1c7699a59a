import { activityRule } from './activityRule';
import { any, columns, gifts, list, record, whole } from './reading';

/** Gifts for having paid something on so many days. */
export const rechargeDays = activityRule(
  columns(any, { goals: list(columns({ code: whole }, { days: whole }, { gifts })) }),
  record({ day: whole, targeted: list(whole) }),
  ({ goals }, { day, targeted }) =>
    goals
      .filter(({ code, days }) => days <= day && !targeted.includes(code))
      .map(({ code, gifts }) => [code, gifts]),
);
