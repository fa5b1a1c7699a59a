import { i18n, listed } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { ServerDate, type TimeOfDay, twoDigits } from '../ServerDate';
import { num2week } from '../weekNames';

/** Open from one time of day to another, on some weekdays (1 to 7, or 0 for Sunday) or on all. */
export type DailyHours = readonly [openTime: TimeOfDay, endTime: TimeOfDay, weekdays?: readonly number[]];

export interface DailyHoursState {
  isOpen: boolean;
  /** Open now or later today. */
  isWillOpenToday: boolean;
  openTime: TimeOfDay;
  endTime: TimeOfDay;
  openDay: number[];
  openDayTip: string;
  /** Today's hours, or the next ones when today's are over; shifted times. */
  openTimeDt: number;
  endTimeDt: number;
}

export function checkDailyHours(rule: DailyHours | string): DailyHoursState {
  const [openTime, endTime, weekdays] = readJson<DailyHours>(rule);
  const openDay = weekdays?.length
    ? [...new Set(weekdays.map((day) => day || 7))].sort((a, b) => a - b)
    : [1, 2, 3, 4, 5, 6, 7];
  const date = new ServerDate();
  const today = date.weekday;
  const isWillOpenToday = openDay.includes(today) && date.time <= date.at(endTime);
  const nextDay = isWillOpenToday ? today : (openDay.find((day) => day > today) ?? openDay[0] + 7);
  return {
    isOpen: isWillOpenToday && date.time >= date.at(openTime),
    isWillOpenToday,
    openTime,
    endTime,
    openDay,
    openDayTip: daysText(openDay),
    openTimeDt: date.at(openTime, nextDay - today),
    endTimeDt: date.at(endTime, nextDay - today),
  };
}

/** "每周一、周三到周五" for 1, 3, 4 and 5. */
function daysText(days: readonly number[]): string {
  if (days.length === 7) return i18n('每天');
  const runs: [first: number, last: number][] = [];
  for (const day of days) {
    const run = runs.at(-1);
    if (run?.[1] === day - 1) run[1] = day;
    else runs.push([day, day]);
  }
  const name = (day: number) => i18n(num2week[day]);
  const texts = runs.map(([first, last]) =>
    first === last ? name(first) : i18n`${name(first)}到${name(last)}`,
  );
  return i18n('每') + listed(texts);
}

/** "每天10:00:00-22:00:00" */
export function hoursText({ openDayTip, openTime, endTime }: DailyHoursState): string {
  const text = ([hour, minute = 0, second = 0]: TimeOfDay) => [hour, minute, second].map(twoDigits).join(':');
  return `${openDayTip}${text(openTime)}-${text(endTime)}`;
}
