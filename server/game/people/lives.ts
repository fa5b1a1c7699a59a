import { HangUpLO } from '#config/table/hangUp';
import { luckOf } from './luck';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Neighbours come twice a day and stay so long. */
const STAY = 3 * HOUR;
/** From one visit to the next at least. */
const APART = 8 * HOUR;

/** Who was asked answers after so long while he is there, and so long after he has come. */
const [SOON, LATEST] = [10, 60];
const AFTER_COMING = 30;

/** The stages behind these are for players: with neighbours there, too, everybody's rank would move. */
const LAST_STAGE = 300;
/** Most stop earlier, by up to so many: a list's first places shall not all look the same. */
const SHORT = 40;
export const lastStage = (): number => Math.min(LAST_STAGE, HangUpLO.store.length);

interface Habits {
  /** When the visits of each day begin, in seconds. */
  readonly hours: readonly [number, number];
  /** How eagerly he plays, from 0 to 1. */
  readonly zeal: number;
  /** He stops so many stages before the last one. */
  readonly short: number;
}

const all = new Map<number, Habits>();

/** They follow from a neighbour's number, so nobody has to keep them. */
export function habitsOf(id: number): Habits {
  let habits = all.get(id);
  if (!habits) {
    const first = Math.floor(luckOf(id, 'hour') * DAY);
    const second = first + APART + Math.floor(luckOf(id, 'second hour') * (DAY - 2 * APART));
    const short = Math.floor(luckOf(id, 'end') * SHORT);
    habits = { hours: [first, second % DAY], zeal: luckOf(id, 'zeal'), short };
    all.set(id, habits);
  }
  return habits;
}

const lastBefore = (hour: number, dt: number) => dt - ((((dt - hour) % DAY) + DAY) % DAY);

/** When the last visit until then has begun. */
export function lastVisit(id: number, dt: number): number {
  const [first, second] = habitsOf(id).hours;
  return Math.max(lastBefore(first, dt), lastBefore(second, dt));
}

export const leavesAt = (visit: number): number => visit + STAY;

export const isThere = (id: number, dt: number): boolean => dt < leavesAt(lastVisit(id, dt));

/** The visits that begin after `from`, up to `to`. */
export function visitsBetween(id: number, from: number, to: number): number[] {
  const visits: number[] = [];
  for (let dt = lastVisit(id, to); dt > from; dt = lastVisit(id, dt - 1)) visits.push(dt);
  return visits.reverse();
}

/** When he has answered what he was asked at `dt`. */
export function answerTime(id: number, dt: number): number {
  if (isThere(id, dt)) return dt + SOON + Math.floor(luckOf(id, 'answer', dt) * (LATEST - SOON));
  const [first, second] = habitsOf(id).hours;
  return Math.min(lastBefore(first, dt), lastBefore(second, dt)) + DAY + AFTER_COMING;
}
