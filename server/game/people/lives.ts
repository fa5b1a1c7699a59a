import { HangUpLO } from '#config/table/hangUp';
import { DAY } from '../days';
import { luckOf } from './luck';

const HOUR = 3600;

/** Seconds that a neighbour is online at each of the two daily visits. */
const VISIT_LENGTH = 3 * HOUR;
/** Minimum seconds between the starts of two visits. */
const MIN_VISIT_GAP = 8 * HOUR;

/** Seconds until an online neighbour answers a message. */
const [MIN_ANSWER_DELAY, MAX_ANSWER_DELAY] = [10, 60];
/** Seconds from the start of a visit to the answers to earlier messages. */
const ANSWER_DELAY_AFTER_LOGIN = 30;

/** Highest stage that neighbours reach. Only players get further, so that their ranks there depend on players alone. */
const LAST_STAGE = 300;
/** Maximum number of stages by which neighbours stop earlier, so that the first ranks show different stages. */
const LAST_STAGE_SPREAD = 40;
/** Highest stage of neighbours, limited by the number of stages in the tables. */
export const lastStage = (): number => Math.min(LAST_STAGE, HangUpLO.store.length);

interface Habits {
  /** When the two daily visits begin, in seconds of the day. */
  readonly hours: readonly [number, number];
  /** How eagerly the neighbour plays, from 0 to 1. */
  readonly zeal: number;
  /** Number of stages before the last one at which the neighbour stops. */
  readonly short: number;
}

const habitsById = new Map<number, Habits>();

/** A neighbour's habits. They follow from the id, so they needn't be saved. */
export function habitsOf(id: number): Habits {
  let habits = habitsById.get(id);
  if (!habits) {
    const first = Math.floor(luckOf(id, 'hour') * DAY);
    const second = first + MIN_VISIT_GAP + Math.floor(luckOf(id, 'second hour') * (DAY - 2 * MIN_VISIT_GAP));
    const short = Math.floor(luckOf(id, 'end') * LAST_STAGE_SPREAD);
    habits = { hours: [first, second % DAY], zeal: luckOf(id, 'zeal'), short };
    habitsById.set(id, habits);
  }
  return habits;
}

/** The last time up to `dt` with this second of the day. */
const lastBefore = (hour: number, dt: number) => dt - ((((dt - hour) % DAY) + DAY) % DAY);

/** Start of a neighbour's last visit up to `dt`. */
export function lastVisit(id: number, dt: number): number {
  const [first, second] = habitsOf(id).hours;
  return Math.max(lastBefore(first, dt), lastBefore(second, dt));
}

export const leavesAt = (visit: number): number => visit + VISIT_LENGTH;

export const isThere = (id: number, dt: number): boolean => dt < leavesAt(lastVisit(id, dt));

/** Starts of a neighbour's visits after `from` and up to `to`. */
export function visitsBetween(id: number, from: number, to: number): number[] {
  const visits: number[] = [];
  for (let dt = lastVisit(id, to); dt > from; dt = lastVisit(id, dt - 1)) visits.push(dt);
  return visits.reverse();
}

/** When a neighbour answers a message sent at `dt`. */
export function answerTime(id: number, dt: number): number {
  if (isThere(id, dt))
    return (
      dt + MIN_ANSWER_DELAY + Math.floor(luckOf(id, 'answer', dt) * (MAX_ANSWER_DELAY - MIN_ANSWER_DELAY))
    );
  const [first, second] = habitsOf(id).hours;
  return Math.min(lastBefore(first, dt), lastBefore(second, dt)) + DAY + ANSWER_DELAY_AFTER_LOGIN;
}
