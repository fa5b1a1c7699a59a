import { activityRule } from './activityRule';
import { columns, gifts, list, type Read, record, whole } from './reading';

const deal = columns(
  { code: whole },
  { goods: whole },
  { gifts },
  { before: whole } /* the gift that has to be bought first; 0: none */,
  { fromDay: whole } /* of the activity */,
  { oldPrice: whole } /* in yuan */,
);

export type DayDeal = Read<typeof deal>;

/** A gift for each day, sold once, when the one before it was. */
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
