import { EntranceTimeLO } from '#config/table/guide';
import { checkDailyHours } from '#core/utils/time/openTime/dailyHours';
import { ServerDate, type TimeOfDay } from '#core/utils/time/ServerDate';
import type { EntranceOpenInfo } from '#module/entrance/EntranceConfigInterface';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';

type Rule = readonly [open: TimeOfDay, close: TimeOfDay, weekdays?: readonly number[]];

const rulesOf = (feature: Feature): readonly Rule[] =>
  readJson(EntranceTimeLO.get(feature)?.timeConfig) as readonly Rule[];

const MIDNIGHT: TimeOfDay = [24];

/** Seconds until the end of the last day of this week's season; undefined if the tables set no hours. */
export function seasonLeft(feature: Feature): number | undefined {
  const [rule] = rulesOf(feature);
  if (!rule) return undefined;
  const now = new ServerDate();
  const lastDay = rule[2]?.at(-1) ?? now.weekday;
  return now.at(MIDNIGHT, lastDay - now.weekday) - now.time;
}

/** What the arena's entrance shows: the countdown to the closing time on the season's last day. */
export function seasonNews(): Partial<EntranceOpenInfo> {
  const [rule] = rulesOf(Feature.SeasonArena);
  if (!rule) return {};
  const { endTime, openDay } = checkDailyHours(rule);
  const now = new ServerDate();
  const left = now.at(endTime, Math.max(...openDay) - now.weekday) - now.time;
  return { nextStageDtPR: i18n('赛季结束：'), nextStageDt: Math.ceil(left) };
}

/** Whether the feature is open now, and the seconds until it closes or opens; undefined if the tables set no hours. */
export function periodLeft(feature: Feature): { isOpen: boolean; left: number } | undefined {
  const periods = rulesOf(feature).map(periodOf);
  if (!periods.length) return undefined;
  const { time } = new ServerDate();
  const isOpen = periods.some((period) => period.isOpen);
  const change = isOpen
    ? Math.max(...periods.map(({ endTimeDt }) => endTimeDt))
    : Math.min(...periods.map(({ openTimeDt }) => openTimeDt));
  return { isOpen, left: change - time };
}

/** Whether a period runs now, its next opening, and its end on its last day of this week. */
function periodOf([open, close, weekdays = []]: Rule) {
  const now = new ServerDate();
  const today = now.weekday;
  // An end at the last second of a minute stands for the end of that minute.
  const [hour, minute = 0, second = 0] = close;
  const end = second === 59 ? [hour, minute, 60] : close;
  const days = weekdays.length ? weekdays : [1];
  const openings = [...days, ...days.map((day) => day + 7)].map((day) => now.at(open, day - today));
  return {
    isOpen: weekdays.includes(today) && now.time >= now.at(open) && now.time <= now.at(close),
    openTimeDt: Math.min(...openings.filter((time) => time > now.time)),
    endTimeDt: now.at(end, Math.max(0, ...weekdays) - today),
  };
}
