import { DAY, ServerDate } from '#core/utils/time/ServerDate';

/** How many days a card has left. They end at the server's midnight, and the day of its purchase counts whole. */
export function cardDaysLeft(days: number, buyDt: number): number {
  if (!buyDt) return 0;
  const midnight = ServerDate.of(buyDt).at([0]);
  return Math.max(0, days - Math.floor((new ServerDate().time - midnight) / DAY));
}
