import type { Triple } from '#config/column/columns';
import { activityRule } from './activityRule';
import { any, columns, flag, list, type Read, record, whole } from './reading';

const thing = columns({ type: whole }, { code: whole }, { num: whole }, { isSpecial: flag });
const tierDay = columns(
  { code: whole },
  { things: list(thing) },
  { yuan: whole } /* total that must be paid */,
  any,
  { day: whole } /* from 1, the day on which the total was reached */,
);
const data = record({
  key: whole /* total paid */,
  rechargeTargeted: list(
    columns({ yuan: whole }, { days: whole } /* since the total was reached, that day included */),
  ),
  rewardTargeted: list(whole),
});

export type TierDay = Read<typeof tierDay>;

/** Number of days, and so of rows, for each total. */
export const TIER_DAYS = 3;

export function tierDayState(
  { code, yuan, day }: TierDay,
  { key, rechargeTargeted, rewardTargeted }: Read<typeof data>,
): 'open' | 'ready' | 'claimed' {
  const { days = 0 } = rechargeTargeted.findLast((reached) => reached.yuan === yuan) ?? {};
  if (day > days) return 'open';
  if (rewardTargeted.includes(code)) return 'claimed';
  return key >= yuan ? 'ready' : 'open';
}

/** A reward on each of three days after the player has paid a total. Claims name a row by its place, from 1. */
export const firstRecharge = activityRule(list(tierDay), data, (rows, data) =>
  rows.flatMap((row, place) =>
    tierDayState(row, data) === 'ready'
      ? [[place + 1, row.things.map(({ type, code, num }): Triple => [type, code, num])] as const]
      : [],
  ),
);
