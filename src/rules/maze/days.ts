import { EntranceTimeLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';

const WEEK = 7;
const WHOLE_WEEK = [1, 2, 3, 4, 5, 6, 7];

/** The weekdays of each period, from 1 for Monday to 7 for Sunday. Opening hours are ignored. */
const periods = (): (readonly number[])[] =>
  readJson(EntranceTimeLO.get(Feature.AbyssMaze)?.timeConfig).map(([, , days]) => days ?? WHOLE_WEEK);

/** The weekdays of the period that includes this one. */
export const mazeDays = (weekday: number): readonly number[] | undefined =>
  periods().find((days) => days.includes(weekday));

/** Number of days, 1 to 7, from a weekday in a period to the beginning of the next period. */
export function daysToNextMaze(weekday: number): number {
  const allPeriods = periods();
  const today = allPeriods.findIndex((days) => days.includes(weekday));
  const [first = weekday] = allPeriods[(today + 1) % allPeriods.length] ?? [];
  return ((first - weekday + WEEK - 1) % WEEK) + 1;
}
