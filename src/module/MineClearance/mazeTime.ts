import { DAY, ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { daysToNextMaze, mazeDays } from '#rules/maze/days';

/** Seconds until the current period ends; undefined on a day without one. */
export function mazeTimeLeft(): number | undefined {
  const { weekday } = new ServerDate();
  const last = mazeDays(weekday)?.at(-1);
  return last === undefined ? undefined : TimerManager.untilMidnight() + DAY * (last - weekday);
}

/** Seconds until the next period begins. */
export const timeToNextMaze = (): number =>
  TimerManager.untilMidnight() + DAY * (daysToNextMaze(new ServerDate().weekday) - 1);
