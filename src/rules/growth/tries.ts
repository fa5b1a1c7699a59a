/** Tries that come back one after the other, up to a maximum. Times may be in any unit. */
export interface Tries {
  readonly count: number;
  /** Time at which the wait for the next try began. */
  readonly since: number;
}

/** The tries at the time `now`. The wait for the next try only begins when one is missing. */
export function triesNow({ count, since }: Tries, max: number, period: number, now: number): Tries {
  const back = Math.max(0, Math.floor((now - since) / period));
  if (count + back >= max) return { count: Math.max(count, max), since: now };
  return { count: count + back, since: since + back * period };
}
