import type { Player } from './Player';

/** The server's zone, as the game login tells it, and in seconds. */
export const TIME_ZONE = '+0800';
const ZONE = 8 * 3600;
export const DAY = 86400;

/** The number of the day in the server's zone. Tells whether something happened today. */
export function dayOf(seconds: number): number {
  return Math.floor((seconds + ZONE) / DAY);
}

/** The number of the week, which begins on a Monday. The first day of all was a Thursday. */
export function weekOf(seconds: number): number {
  return Math.floor((dayOf(seconds) + 3) / 7);
}

/** Monday 1 to Sunday 7. */
export const weekdayOf = (seconds: number): number => ((dayOf(seconds) + 3) % 7) + 1;

export function untilNextDay(seconds: number): number {
  return DAY - ((seconds + ZONE) % DAY);
}

type Times<K extends PropertyKey> = { [P in K]?: number };

/**
 * Whether the day, the week or any other period that is kept under `key` still goes on: all that is kept of one asks here.
 * Nothing begins anew because the clock went back, so the next one counts as the present one, too. What lies further ahead
 * was kept by a clock that was wrong, and becomes the present one.
 */
export function goesOn<K extends PropertyKey>(kept: Times<K>, key: K, current: number): boolean {
  const last: number | undefined = kept[key];
  if (last === undefined || last < current) return false;
  if (last > current + 1) kept[key] = current;
  return true;
}

/**
 * Begins the present period, if it is a new one, with these values: `renew(state, 'day', dayOf(now), { fought: 0 });`
 * Answers whether it is.
 */
export function renew<K extends PropertyKey, T extends Times<K>>(
  kept: T,
  key: K,
  current: number,
  fresh?: Partial<NoInfer<T>>,
): boolean {
  if (goesOn(kept, key, current)) return false;
  Object.assign(kept, fresh, { [key]: current });
  return true;
}

/** The same for moments, in server seconds: nobody waits for one that a clock has kept which ran more than a day ahead. */
export function bringBack<K extends PropertyKey>(kept: Times<K>, now: number, ...keys: K[]): void {
  for (const key of keys) if ((kept[key] ?? 0) > now + DAY) kept[key] = now;
}

const hooks: ((player: Player) => void)[] = [];

/** Adds what happens to those who are playing when a new day begins. */
export function atNewDay(hook: (player: Player) => void): void {
  hooks.push(hook);
}

export function beginDay(player: Player): void {
  for (const hook of hooks) hook(player);
}
