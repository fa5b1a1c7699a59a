import type { Triple } from '#config/column/columns';
import { activityRule } from './activityRule';
import { any, list, type Read, record, row, whole } from './reading';

const thing = row(whole, whole, whole, whole /* 1: a special one */);
const tierDay = row(
  whole /* id */,
  list(thing),
  whole /* the sum, in yuan */,
  any,
  whole /* the day of that sum, from 1 */,
);
const data = record({
  key: whole /* paid so far */,
  rechargeTargeted: list(row(whole /* a sum */, whole /* for so many days it has been reached */)),
  rewardTargeted: list(whole),
});

export type TierDay = Read<typeof tierDay>;

/** Each sum has three days, one row after the other. */
export const TIER_DAYS = 3;

export function tierDayState(
  [id, , sum, , day]: TierDay,
  { key, rechargeTargeted, rewardTargeted }: Read<typeof data>,
): 'open' | 'ready' | 'claimed' {
  const [, days = 0] = rechargeTargeted.findLast(([reached]) => reached === sum) ?? [];
  if (day > days) return 'open';
  if (rewardTargeted.includes(id)) return 'claimed';
  return key >= sum ? 'ready' : 'open';
}

/** A gift on each of three days for whoever has paid so much. Claims name a row by its place, from 1. */
export const firstRecharge = activityRule(list(tierDay), data, (rows, data) =>
  rows.flatMap((row, place) =>
    tierDayState(row, data) === 'ready'
      ? [[place + 1, row[1].map(([type, code, num]): Triple => [type, code, num])] as const]
      : [],
  ),
);
