import { activityRule } from './activityRule';
import { gifts, list, type Read, record, row, whole } from './reading';

const deal = row(
  whole /* gift */,
  whole /* goods */,
  gifts,
  whole /* the gift that comes before it; 0: none */,
  whole /* from this day of the activity on */,
  whole /* what it would cost otherwise, in yuan */,
);

export type DayDeal = Read<typeof deal>;

/** A gift for each day, sold once, when the one before it was. */
export const dayDeals = activityRule(list(deal), record({ targeted: list(whole) }));

export function dealState(
  [gift, , , before, from]: DayDeal,
  targeted: readonly number[],
  day: number,
): 'bought' | 'early' | 'locked' | 'open' {
  if (targeted.includes(gift)) return 'bought';
  if (day < from) return 'early';
  return !before || targeted.includes(before) ? 'open' : 'locked';
}
