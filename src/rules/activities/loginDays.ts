import { activityRule } from './activityRule';
import { columns, gifts, list, record, whole } from './reading';

/** A gift for each day on which the player has logged in. */
export const loginDays = activityRule(
  list(columns({ code: whole }, { day: whole }, { gifts })),
  record({ curDay: whole, targeted: list(whole) }),
  (days, { curDay, targeted }) =>
    days
      .filter(({ code, day }) => day <= curDay && !targeted.includes(code))
      .map(({ code, gifts }) => [code, gifts]),
);
