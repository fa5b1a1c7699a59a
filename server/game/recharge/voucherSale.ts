import { dayOf, untilNextDay } from '../days';

const DAY = 86400;

/** The weekly sale of vouchers, from Monday to Sunday. An object, so that tests can end it. */
export const voucherSale = {
  /** First and last second of the sale, in server time; undefined while there is none. */
  dates(now: number): readonly [start: number, end: number] | undefined {
    const tomorrow = now + untilNextDay(now);
    // Day 0 was a Thursday.
    const monday = tomorrow - DAY * (((dayOf(now) + 3) % 7) + 1);
    return [monday, monday + 7 * DAY - 1];
  },
};
