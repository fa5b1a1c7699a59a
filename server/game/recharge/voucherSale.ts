import { periodAt, WEEKS } from '../world/periods';

/** The weekly sale of vouchers, from Monday to Sunday. An object, so that tests can end it. */
export const voucherSale = {
  /** First and last second of the sale, in server time; undefined while there is none. */
  dates(now: number): readonly [start: number, end: number] | undefined {
    const { start, end } = periodAt(WEEKS, now);
    return [start, end - 1];
  },
};
