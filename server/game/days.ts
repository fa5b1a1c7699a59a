import type { Player } from './Player';

/** The server's time zone, as the game login sends it. */
export const TIME_ZONE = '+0800';
/** Offset of `TIME_ZONE` in seconds. */
const ZONE_OFFSET = 8 * 3600;
export const DAY = 86400;
/**
 * Seconds by which a client's clock can be ahead of the server's. What becomes free at some time is given that much
 * earlier: the client no longer shows its price by then.
 */
export const CLOCK_TOLERANCE = 2;

/** Number of the day in the server's time zone, counted from 1 January 1970. */
export function dayOf(seconds: number): number {
  return Math.floor((seconds + ZONE_OFFSET) / DAY);
}

/** Number of the week, which begins on a Monday. Day 0 was a Thursday. */
export function weekOf(seconds: number): number {
  return Math.floor((dayOf(seconds) + 3) / 7);
}

/** Day of the week, from 1 for Monday to 7 for Sunday. */
export const weekdayOf = (seconds: number): number => ((dayOf(seconds) + 3) % 7) + 1;

/** Seconds until midnight in the server's time zone. */
export function untilNextDay(seconds: number): number {
  return DAY - ((seconds + ZONE_OFFSET) % DAY);
}

/** The last midnight in the server's time zone. */
export const midnight = (seconds: number): number => seconds + untilNextDay(seconds) - DAY;

type Times<K extends PropertyKey> = { [P in K]?: number };

/**
 * Whether the day, week or other period saved under `key` is still the current one. A later one is, too: something that
 * happened before midnight may be counted after it.
 */
export function isCurrent<K extends PropertyKey>(kept: Times<K>, key: K, current: number): boolean {
  const last: number | undefined = kept[key];
  return last !== undefined && last >= current;
}

/**
 * Resets values when a new period has begun: `renew(state, 'day', dayOf(now), { fought: 0 });`
 * Returns whether one has.
 */
export function renew<K extends PropertyKey, T extends Times<K>>(
  kept: T,
  key: K,
  current: number,
  fresh?: Partial<NoInfer<T>>,
): boolean {
  if (isCurrent(kept, key, current)) return false;
  Object.assign(kept, fresh, { [key]: current });
  return true;
}

const hooks: ((player: Player) => void)[] = [];

/** Registers a function that is called for each online player when a new day begins. */
export function atNewDay(hook: (player: Player) => void): void {
  hooks.push(hook);
}

export function beginDay(player: Player): void {
  for (const hook of hooks) hook(player);
}
