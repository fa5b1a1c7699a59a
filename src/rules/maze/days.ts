import { Feature } from '#proxy/proto/CommonProto';
import { openPeriods } from '../growth/openDays';

const WEEK = 7;

/** The weekdays of the period that includes this one. */
export const mazeDays = (weekday: number): readonly number[] | undefined =>
  openPeriods(Feature.AbyssMaze).find((days) => days.includes(weekday));

/** Number of days, 1 to 7, from a weekday to the beginning of the next period. */
export function daysToNextMaze(weekday: number): number {
  const waits = openPeriods(Feature.AbyssMaze).map(
    ([first = weekday]) => ((first - weekday + WEEK - 1) % WEEK) + 1,
  );
  return Math.min(WEEK, ...waits);
}
