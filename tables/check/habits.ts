/** How a simulated player plays. Times are in minutes since the beginning, in the morning of the first day. */
export interface Habits {
  readonly name: string;
  /** The next visit, or the rest of the one that goes on. */
  visitAfter(minutes: number): { at: number; length: number };
  /** Minutes between two rounds of claiming rewards and spending them. */
  readonly glance: number;
  /** Taps on the field in a second. */
  readonly taps: number;
  /** Whether the player spends diamonds and lights torches. */
  readonly buys: boolean;
  /** The part of the daily and weekly tasks that the player does, from 0 to 1. */
  readonly errands: number;
}

const HOUR = 60;
const DAY = 24 * HOUR;
type Visit = readonly [at: number, length: number];

/** Finds the current or next visit in a timetable: one for the first day, one for each later day. */
function visits(firstDay: readonly Visit[], laterDays: readonly Visit[]) {
  return (minutes: number) => {
    for (let day = Math.floor(minutes / DAY); ; day++) {
      for (const [start, length] of day ? laterDays : firstDay) {
        const at = day * DAY + start;
        if (at + length > minutes)
          return { at: Math.max(at, minutes), length: Math.min(length, at + length - minutes) };
      }
    }
  };
}

export const eager: Habits = {
  name: 'eager',
  visitAfter: visits(
    [
      [0, 90],
      [5 * HOUR, 24],
      [10 * HOUR, 24],
    ],
    [0, 3, 6, 10, 14].map((hour) => [hour * HOUR, 24]),
  ),
  glance: 0.25,
  taps: 2,
  buys: true,
  errands: 1,
};

export const casual: Habits = {
  name: 'casual',
  visitAfter: visits(
    [0, 5, 12].map((hour) => [hour * HOUR, 5]),
    [0, 5, 12].map((hour) => [hour * HOUR, 5]),
  ),
  glance: 0.25,
  taps: 2,
  buys: true,
  errands: 1,
};

export const drifter: Habits = {
  name: 'drifter',
  visitAfter: visits(
    [
      [0, 15],
      [8 * HOUR, 15],
    ],
    [
      [0, 15],
      [10 * HOUR, 15],
    ],
  ),
  glance: 1.5,
  taps: 1,
  buys: false,
  errands: 0.5,
};
