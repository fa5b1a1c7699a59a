import { DAY, ServerDate } from '#core/utils/time/ServerDate';

/** Number of days left of a card. They end at midnight of the server; the day of the purchase counts as a whole one. */
export function cardDaysLeft(days: number, buyDt: number): number {
  if (!buyDt) return 0;
  const midnight = ServerDate.of(buyDt).at([0]);
  return Math.max(0, days - Math.floor((new ServerDate().time - midnight) / DAY));
}
