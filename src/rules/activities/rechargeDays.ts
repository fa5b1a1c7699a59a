import { activityRule } from './activityRule';
import { any, columns, gifts, list, record, whole } from './reading';

/** Gifts for numbers of days on which the player has paid something. */
export const rechargeDays = activityRule(
  columns(any, { goals: list(columns({ code: whole }, { days: whole }, { gifts })) }),
  record({ day: whole, targeted: list(whole) }),
  ({ goals }, { day, targeted }) =>
    goals
      .filter(({ code, days }) => days <= day && !targeted.includes(code))
      .map(({ code, gifts }) => [code, gifts]),
);
