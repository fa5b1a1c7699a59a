import { readJson } from '#runtime/readJson';
import { ServerDate, type TimeOfDay, WEEK } from '../ServerDate';

/** The shifted times of a window that opens again and again. */
export interface OpenWindow {
  isOpen: boolean;
  latestOpenDt: number;
  latestEndDt: number;
}

/**
 * Open without a break from the open time of a weekday to the end time some days later. With a parity only every
 * other week: 0 the even weeks, anything else the odd ones.
 */
export type WeeklyRun = readonly [
  weekday: number,
  days: number,
  hours: readonly [open: TimeOfDay, end: TimeOfDay],
  parity?: number | null,
];

export function checkWeeklyRun(rule: WeeklyRun | string): OpenWindow {
  const [weekday, days, [open, end], parity] = readJson<WeeklyRun>(rule);
  const date = new ServerDate();
  const now = date.time;
  const ahead = weekday - date.weekday;
  const openDt = date.at(open, ahead);
  const endDt = date.at(end, ahead + days - 1);

  if (parity === undefined || parity === null) {
    // A run over the weekend that began last week may still go on.
    const back = now < endDt - WEEK ? WEEK : 0;
    if (openDt - back <= now && now < endDt - back) {
      return { isOpen: true, latestOpenDt: 0, latestEndDt: endDt - back };
    }
    const isItsDay = ahead <= 0 && ahead + days > 0;
    return {
      isOpen: false,
      latestOpenDt: now < openDt ? openDt : openDt + WEEK,
      latestEndDt: isItsDay ? endDt : 0,
    };
  }

  let shift = date.isOddWeek === (parity !== 0) ? 0 : -WEEK;
  if (now >= endDt + shift) shift += 2 * WEEK;
  const latestOpenDt = openDt + shift;
  const latestEndDt = endDt + shift;
  return { isOpen: latestOpenDt <= now && now < latestEndDt, latestOpenDt, latestEndDt };
}
