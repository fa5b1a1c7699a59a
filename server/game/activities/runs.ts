import { DAY } from '../days';
import { periodAt, WEEKS } from '../world/periods';

/** One run of an activity, from midnight to midnight, in server seconds. `end` is its last second. */
export interface Run {
  readonly start: number;
  readonly end: number;
}

/** Finds the run at a time, for a player whose first day began at `born`. */
export type Runs = (now: number, born: number) => Run | undefined;

/** Number of days for which newcomers have their own activities, before the weekly ones. */
const NEWCOMERS_DAYS = 7;
/** Number of weeks after which activities return, unless they say otherwise. */
const CYCLE_WEEKS = 4;
/** Days since the week began. */
const [MONDAY, WEDNESDAY] = [0, 2];
/** End of activities that never end, in server seconds. */
const NO_END = 4_000_000_000;

/** The run, if it is on. */
const runIfNow = (now: number, start: number, end: number): Run | undefined =>
  start <= now && now < end ? { start, end: end - 1 } : undefined;

/** From the player's first day on, without an end. */
export const always: Runs = (_, born) => ({ start: born, end: NO_END });

/** From the player's first day on, with a new run every `days` days. */
export const laps =
  (days: number): Runs =>
  (now, born) => {
    const start = now - ((now - born) % (days * DAY));
    return { start, end: start + days * DAY - 1 };
  };

/** On these days since the player's first, from 1. */
export const newcomers =
  (firstDay: number, lastDay: number): Runs =>
  (now, born) =>
    runIfNow(now, born + (firstDay - 1) * DAY, born + lastDay * DAY);

/** A run for all players. New ones join it on their eighth day. */
const afterFirstWeek = (now: number, born: number, start: number, end: number) =>
  runIfNow(now, Math.max(start, born + NEWCOMERS_DAYS * DAY), end);

const inWeek =
  (firstDay: number, week: number, weeks: number): Runs =>
  (now, born) => {
    const { number, start, end } = periodAt(WEEKS, now);
    if (number % weeks !== week - 1) return undefined;
    return afterFirstWeek(now, born, start + firstDay * DAY, end);
  };

/** From Monday to Sunday in one week of every four, or of `weeks`: `weekly(7, 12)` is the seventh of twelve. */
export const weekly = (week: number, weeks = CYCLE_WEEKS): Runs => inWeek(MONDAY, week, weeks);

/** From Wednesday to Sunday in one week of every four, or of `weeks`. */
export const festival = (week: number, weeks = CYCLE_WEEKS): Runs => inWeek(WEDNESDAY, week, weeks);

/** Runs of several weeks that take turns: `seasons(2, 1, 2)` is the second of two that alternate every two weeks. */
export const seasons =
  (weeks: number, turn = 0, turns = 1): Runs =>
  (now, born) => {
    const week = periodAt(WEEKS, now);
    if (Math.floor(week.number / weeks) % turns !== turn) return undefined;
    const start = week.start - (week.number % weeks) * 7 * DAY;
    return afterFirstWeek(now, born, start, start + weeks * 7 * DAY);
  };

/** Only runs that begin at least `days` days after the player's first. */
export const after =
  (days: number, runs: Runs): Runs =>
  (now, born) => {
    const run = runs(now, born);
    return run && run.start >= born + days * DAY ? run : undefined;
  };

/** For rewards that take a whole run: players who would miss more than `missed` days of it wait for the next one. */
export const whole =
  (runs: Runs, missed = 0): Runs =>
  (now, born) => {
    const [run, fullRun] = [runs(now, born), runs(now, 0)];
    return run && fullRun && run.start <= fullRun.start + missed * DAY ? run : undefined;
  };
