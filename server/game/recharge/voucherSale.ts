import { dayOf, untilNextDay } from '../days';

const DAY = 86400;

/** Vouchers are on sale from Monday to Sunday, each week anew. Tests end it. */
export const voucherSale = {
  /** Its first and last second, in server time. */
  dates(now: number): readonly [start: number, end: number] | undefined {
    const tomorrow = now + untilNextDay(now);
    // The first day of all was a Thursday.
    const monday = tomorrow - DAY * (((dayOf(now) + 3) % 7) + 1);
    return [monday, monday + 7 * DAY - 1];
  },
};
