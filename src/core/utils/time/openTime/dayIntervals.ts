import { readJson } from '#runtime/readJson';
import { DAY, ServerDate, type TimeOfDay } from '../ServerDate';

/** Intervals of every day, in their order. */
export type DayIntervals = readonly (readonly [start: TimeOfDay, end: TimeOfDay])[];

export enum IntervalStatus {
  Closed = 1,
  Open = 2,
}

export interface DayIntervalsState {
  isOpen: boolean;
  /** The shifted time of the next opening or closing; 0 without intervals. */
  nextStatusDt: number;
  status: IntervalStatus;
}

/** An interval includes its start but not its end. */
export function checkDayIntervals(rule: DayIntervals | string): DayIntervalsState {
  const intervals = readJson<DayIntervals>(rule);
  const date = new ServerDate();
  const now = date.time;
  for (const [start, end] of intervals) {
    if (now < date.at(start)) return closedUntil(date.at(start));
    if (now < date.at(end)) return { isOpen: true, nextStatusDt: date.at(end), status: IntervalStatus.Open };
  }
  return closedUntil(intervals.length ? date.at(intervals[0][0]) + DAY : 0);
}

const closedUntil = (nextStatusDt: number): DayIntervalsState => ({
  isOpen: false,
  nextStatusDt,
  status: IntervalStatus.Closed,
});
