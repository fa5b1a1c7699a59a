import { EntranceTimeLO } from '#config/table/guide';
import { Feature } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';

const WEEK = 7;
const WHOLE_WEEK = [1, 2, 3, 4, 5, 6, 7];

/** The weekdays of each period, Monday 1 to Sunday 7. Hours don't count. */
const periods = (): (readonly number[])[] =>
  readJson(EntranceTimeLO.get(Feature.AbyssMaze)?.timeConfig).map(([, , days]) => days ?? WHOLE_WEEK);

/** Those of the period that a weekday lies in. */
export const mazeDays = (weekday: number): readonly number[] | undefined =>
  periods().find((days) => days.includes(weekday));

/** So many days later the next period begins, 1 to 7; counted on a day that lies in one. */
export function daysToNextMaze(weekday: number): number {
  const all = periods();
  const today = all.findIndex((days) => days.includes(weekday));
  const [first = weekday] = all[(today + 1) % all.length] ?? [];
  return ((first - weekday + WEEK - 1) % WEEK) + 1;
}
