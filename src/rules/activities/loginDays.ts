import { activityRule } from './activityRule';
import { gifts, list, record, row, whole } from './reading';

/** A gift for each day on which the player has come. */
export const loginDays = activityRule(
  list(row(whole /* id */, whole /* day */, gifts)),
  record({ curDay: whole, targeted: list(whole) }),
  (days, { curDay, targeted }) =>
    days.filter(([id, day]) => day <= curDay && !targeted.includes(id)).map(([id, , gift]) => [id, gift]),
);
