/** Shares are told in ten-thousandths. */
export const WHOLE = 10000;

/** A whole number that any message can carry. What is no number at all counts as nothing. */
export function bounded(value: number, most = Number.MAX_SAFE_INTEGER): number {
  return value > 0 ? Math.min(Math.round(value), most) : 0;
}
