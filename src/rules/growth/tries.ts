/** Tries that come back one after the other, up to a maximum. Times may be in any unit. */
interface Tries {
  readonly count: number;
  /** Time at which the wait for the next try began, or at which the last one came back. */
  readonly since: number;
}

/** The tries at the time `now`. Those beyond the maximum stay. */
export function triesNow({ count, since }: Tries, max: number, period: number, now: number): Tries {
  const due = Math.max(0, Math.floor((now - since) / period));
  const back = Math.min(Math.max(0, max - count), due);
  return { count: count + back, since: since + back * period };
}
