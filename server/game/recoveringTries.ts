import { type Tries, triesNow } from '#rules/growth/tries';

/** Saved tries that come back one after the other, up to a maximum. Times are server time in seconds. */
interface RecoveringTries extends Tries {
  count: number;
  since: number;
  /** Seconds already waited for a try when bought ones filled them up. They count for the next wait. */
  waited: number;
}

/** Adds the tries that have come back. To be called before each use of the saved state. */
export function recoverTries(tries: RecoveringTries, max: number, period: number, now: number): void {
  Object.assign(tries, triesNow(tries, max, period, now));
}

/** Adds tries from tickets or purchases, also beyond the maximum. */
export function addTries(tries: RecoveringTries, num: number, max: number, now: number): void {
  if (tries.count < max && tries.count + num >= max) tries.waited = now - tries.since;
  tries.count += num;
}

/** Uses tries. If they were full, the wait for the next one begins. */
export function spendTries(tries: RecoveringTries, num: number, max: number, now: number): void {
  const wereFull = tries.count >= max;
  tries.count -= num;
  if (!wereFull || tries.count >= max) return;
  tries.since = now - tries.waited;
  tries.waited = 0;
}
