import { activityRule } from './activityRule';
import { columns, gifts, help, list, record, whole } from './reading';

/** A calendar with a gift for each day on which the player has signed in. Days count from 1. */
export const signIn = activityRule(
  columns({ days: list(gifts) }, { help }),
  record({ count: whole, targeted: list(whole) }),
  ({ days }, { count, targeted }) =>
    days
      .slice(0, count)
      .map((gift, place) => [place + 1, gift] as const)
      .filter(([day]) => !targeted.includes(day)),
);
