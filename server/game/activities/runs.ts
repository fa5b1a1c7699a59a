import { DAY, dayOf, untilNextDay, weekOf } from '../days';

/** One run of an activity, from midnight to midnight, in server seconds. It still runs in its last second. */
export interface Run {
  readonly start: number;
  readonly end: number;
}

/** The run that a player sees now; `born` is the midnight before he came into the world. */
export type Runs = (now: number, born: number) => Run | undefined;

/** Newcomers have a week of their own, before all that returns. */
const NEWCOMERS_DAYS = 7;
/** After so many weeks festivals and what belongs to them return. */
const WEEKS = 4;
const [MONDAY, WEDNESDAY] = [0, 2];
/** Later than anybody plays. */
const NEVER = 4_000_000_000;

export const midnight = (now: number): number => now + untilNextDay(now) - DAY;

const when = (now: number, start: number, end: number): Run | undefined =>
  start <= now && now < end ? { start, end: end - 1 } : undefined;

/** From the player's first day on, without an end. */
export const always: Runs = (_, born) => ({ start: born, end: NEVER });

/** From the player's first day on, and anew each time so many days have passed. */
export const laps =
  (days: number): Runs =>
  (now, born) => {
    const start = now - ((now - born) % (days * DAY));
    return { start, end: start + days * DAY - 1 };
  };

/** On these days of a newcomer, from 1. */
export const newcomers =
  (firstDay: number, lastDay: number): Runs =>
  (now, born) =>
    when(now, born + (firstDay - 1) * DAY, born + lastDay * DAY);

/** Whoever is new joins in on his eighth day. */
const settled = (now: number, born: number, start: number, end: number) =>
  when(now, Math.max(start, born + NEWCOMERS_DAYS * DAY), end);

const inWeek =
  (firstDay: number, week: number, weeks: number): Runs =>
  (now, born) => {
    if (weekOf(now) % weeks !== week - 1) return undefined;
    const monday = midnight(now) - ((dayOf(now) + 3) % 7) * DAY;
    return settled(now, born, monday + firstDay * DAY, monday + 7 * DAY);
  };

/**
 * From Monday to Sunday of one of the weeks that follow one another, 1 to 4. With `weeks` it returns after so many:
 * `weekly(7, 12)` is the seventh of twelve, which is also a third one of four.
 */
export const weekly = (week: number, weeks = WEEKS): Runs => inWeek(MONDAY, week, weeks);

/** The same from Wednesday to Sunday. */
export const festival = (week: number, weeks = WEEKS): Runs => inWeek(WEDNESDAY, week, weeks);

/** So many weeks, then the turn of the others: `seasons(2, 1, 2)` is the second of two that take turns every two weeks. */
export const seasons =
  (weeks: number, turn = 0, turns = 1): Runs =>
  (now, born) => {
    const number = Math.floor(weekOf(now) / weeks);
    if (number % turns !== turn) return undefined;
    const monday = midnight(now) - ((dayOf(now) + 3) % 7) * DAY;
    const start = monday - (weekOf(now) % weeks) * 7 * DAY;
    return settled(now, born, start, start + weeks * 7 * DAY);
  };

/** Only what begins when the player has been here for so many days. */
export const after =
  (days: number, runs: Runs): Runs =>
  (now, born) => {
    const run = runs(now, born);
    return run && run.start >= born + days * DAY ? run : undefined;
  };

/** For what takes a whole run: whoever would miss more than so many of its days waits for the next one. */
export const whole =
  (runs: Runs, missed = 0): Runs =>
  (now, born) => {
    const [run, all] = [runs(now, born), runs(now, 0)];
    return run && all && run.start <= all.start + missed * DAY ? run : undefined;
  };

/** The first of several that runs, such as a run for newcomers and the later ones. */
export const oneOf =
  (...several: readonly Runs[]): Runs =>
  (now, born) => {
    for (const runs of several) {
      const run = runs(now, born);
      if (run) return run;
    }
    return undefined;
  };

/** Not in the calendar: it runs when somebody turns it on. */
export const onDemand: Runs = () => undefined;
