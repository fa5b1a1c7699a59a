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

const hooks: ((player: Player) => void)[] = [];

/** Adds what happens to those who are playing when a new day begins. */
export function atNewDay(hook: (player: Player) => void): void {
  hooks.push(hook);
}

export function beginDay(player: Player): void {
  for (const hook of hooks) hook(player);
}
