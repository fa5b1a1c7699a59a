import { DAY, ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { num2week } from '#core/utils/time/weekNames';
import { type EntranceOpenInfo, TipColor } from '#module/entrance/EntranceConfigInterface';
import { Feature } from '#proxy/proto/CommonProto';
import { openPeriods } from '#rules/growth/openDays';
import { daysToNextMaze, mazeDays } from '#rules/maze/days';
import { i18n, listed } from '#runtime/i18n';

/** Seconds until the current period ends; undefined on a day without one. */
export function mazeTimeLeft(): number | undefined {
  const { weekday } = new ServerDate();
  const last = mazeDays(weekday)?.at(-1);
  return last === undefined ? undefined : TimerManager.untilMidnight() + DAY * (last - weekday);
}

/** Seconds until the next period begins. */
export const timeToNextMaze = (): number =>
  TimerManager.untilMidnight() + DAY * (daysToNextMaze(new ServerDate().weekday) - 1);

/** What the mode's entrance shows: its opening days, and the countdown until it closes or opens. */
export function mazeNews(): Partial<EntranceOpenInfo> {
  const periods = openPeriods(Feature.AbyssMaze);
  if (!periods.length) return {};
  const openingDays = { tip1: i18n('${0}开启', listed(periods.map(spanName))), tip2Color: TipColor.Blue };
  const left = mazeTimeLeft();
  if (left !== undefined) return { ...openingDays, tipsPreStr: i18n('距离本期结束:'), tips2Dt: left };
  const closed = { isOpen: false, forceShowTips2: true };
  return { ...openingDays, ...closed, tipsPreStr: i18n('距离下期开启:'), tips2Dt: timeToNextMaze() };
}

/** Text of a period's days, such as "周五~周日". */
function spanName(days: readonly number[]): string {
  const ends = new Set([days[0], days[days.length - 1]]);
  return [...ends].map((day) => i18n(num2week[day])).join('~');
}
