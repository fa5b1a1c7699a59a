import { DAY, dayOf, untilNextDay, weekOf } from '../days';

/** Seasons of so many seconds, the first of which begins at `first`, with a rest between them. */
export interface Seasons {
  readonly first: number;
  readonly length: number;
  readonly rest: number;
}

export const DAYS = 'days';
export const WEEKS = 'weeks';
export type Timetable = typeof DAYS | typeof WEEKS | Seasons;

/** Server times in seconds. From `end` until `next` is a rest, if there is any. */
export interface Period {
  readonly number: number;
  readonly start: number;
  readonly end: number;
  readonly next: number;
}

/** The period that has begun last. Numbers below 0: the first one is still to come. */
export function periodAt(table: Timetable, now: number): Period {
  if (typeof table === 'object') {
    const { first, length, rest } = table;
    const number = Math.floor((now - first) / (length + rest));
    const start = first + number * (length + rest);
    return { number, start, end: start + length, next: start + length + rest };
  }
  const tomorrow = now + untilNextDay(now);
  if (table === DAYS) return { number: dayOf(now), start: tomorrow - DAY, end: tomorrow, next: tomorrow };
  // The first day of all was a Thursday.
  const end = tomorrow + DAY * (6 - ((dayOf(now) + 3) % 7));
  return { number: weekOf(now), start: end - 7 * DAY, end, next: end };
}

export function earlierPeriod(table: Timetable, current: Period, number: number): Period {
  let period = current;
  while (period.number > number) period = periodAt(table, period.start - 1);
  return period;
}
