/** Tries that come back one after the other, up to a most. Times are in any unit. */
export interface Tries {
  readonly count: number;
  /** Since when the next one is on its way. */
  readonly since: number;
}

/** What is there now. While none is missing, the next one hasn't set out: it does so when the first is spent. */
export function triesNow({ count, since }: Tries, most: number, period: number, now: number): Tries {
  const back = Math.max(0, Math.floor((now - since) / period));
  if (count + back >= most) return { count: Math.max(count, most), since: now };
  return { count: count + back, since: since + back * period };
}
