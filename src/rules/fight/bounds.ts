/** Shares are given in ten-thousandths. */
export const WHOLE = 10000;

/** Rounds a value to a whole number from 0 to `max`, which any message can carry. NaN becomes 0. */
export function bounded(value: number, max = Number.MAX_SAFE_INTEGER): number {
  return value > 0 ? Math.min(Math.round(value), max) : 0;
}
