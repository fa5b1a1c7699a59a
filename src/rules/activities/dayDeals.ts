import { activityRule } from './activityRule';
import { columns, gifts, list, type Read, record, whole } from './reading';

const deal = columns(
  { code: whole },
  { goods: whole },
  { gifts },
  { before: whole } /* the deal that has to be bought first; 0: none */,
  { fromDay: whole } /* the activity's day on which it opens */,
  { oldPrice: whole } /* in yuan */,
);

export type DayDeal = Read<typeof deal>;

/** A deal for each day, sold once, and only after the one before it. */
export const dayDeals = activityRule(list(deal), record({ targeted: list(whole) }));

export function dealState(
  { code, before, fromDay }: DayDeal,
  targeted: readonly number[],
  day: number,
): 'bought' | 'early' | 'locked' | 'open' {
  if (targeted.includes(code)) return 'bought';
  if (day < fromDay) return 'early';
  return !before || targeted.includes(before) ? 'open' : 'locked';
}
