import { activityRule } from './activityRule';
import { columns, flag, gifts, list, type Read, record, whole } from './reading';

const DAY = 86_400;

const config = columns({ goods: whole }, { days: list(columns({ day: whole } /* from 1 */, { gifts })) });
const data = record({
  lDt: whole /* when it was bought; 0: never */,
  oneisget: flag,
  twoisget: flag,
  threeisget: flag,
  now: whole /* server time of this record */,
});

/** Number of the pack's days that have begun: the first at once, the others after whole days. */
const daysSince = (bought: number, now: number) => (bought ? Math.ceil((now - bought) / DAY) : 0);

/** `time` is the client's server time. It can be behind the record, which came with a purchase a moment ago. */
export const firstPackDays = (
  { days }: Read<typeof config>,
  { lDt, oneisget, twoisget, threeisget, now }: Read<typeof data>,
  time = now,
) =>
  days.map(({ day, gifts }) => ({
    day,
    rewards: gifts,
    isClaimed: [oneisget, twoisget, threeisget][day - 1] ?? false,
    isOpen: day <= Math.min(3, daysSince(lDt, Math.max(time, now))),
  }));

/** One pack, sold once, with a reward on each of three days. */
export const firstPack = activityRule(config, data, (config, data) =>
  firstPackDays(config, data).flatMap(({ day, rewards, isClaimed, isOpen }) =>
    isOpen && !isClaimed ? [[day, rewards] as const] : [],
  ),
);
