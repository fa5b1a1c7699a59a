import { DAY, dayOf, untilNextDay, weekOf } from '../days';

/** Seasons of equal length with a pause between them. All values in seconds. */
export interface Seasons {
  /** When the first season begins, in server time. */
  readonly first: number;
  readonly length: number;
  /** Length of the pause after each season. */
  readonly rest: number;
}

export const DAYS = 'days';
export const WEEKS = 'weeks';
export type Timetable = typeof DAYS | typeof WEEKS | Seasons;

/** A day, week or season, in server time. There may be a pause between `end` and `next`, the start of the next one. */
export interface Period {
  readonly number: number;
  readonly start: number;
  readonly end: number;
  readonly next: number;
}

/** The last period that has begun. A number below 0 means that the first season hasn't begun. */
export function periodAt(table: Timetable, now: number): Period {
  if (typeof table === 'object') {
    const { first, length, rest } = table;
    const number = Math.floor((now - first) / (length + rest));
    const start = first + number * (length + rest);
    return { number, start, end: start + length, next: start + length + rest };
  }
  const tomorrow = now + untilNextDay(now);
  if (table === DAYS) return { number: dayOf(now), start: tomorrow - DAY, end: tomorrow, next: tomorrow };
  // Day 0 was a Thursday.
  const end = tomorrow + DAY * (6 - ((dayOf(now) + 3) % 7));
  return { number: weekOf(now), start: end - 7 * DAY, end, next: end };
}

export function earlierPeriod(table: Timetable, current: Period, number: number): Period {
  let period = current;
  while (period.number > number) period = periodAt(table, period.start - 1);
  return period;
}
