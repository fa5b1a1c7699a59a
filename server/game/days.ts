/** The server's zone, as the game login tells it, and in seconds. */
export const TIME_ZONE = '+0800';
const ZONE = 8 * 3600;
const DAY = 86400;

/** The number of the day in the server's zone. Tells whether something happened today. */
export function dayOf(seconds: number): number {
  return Math.floor((seconds + ZONE) / DAY);
}

export function untilNextDay(seconds: number): number {
  return DAY - ((seconds + ZONE) % DAY);
}
