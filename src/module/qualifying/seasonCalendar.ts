import { constJson } from '#config/constants';
import { DAY, ServerDate } from '#core/utils/time/ServerDate';

export interface SeasonCalendar {
  /** Start of the first season, a shifted time. */
  readonly initTime: number;
  /** Length of a season in seconds. */
  readonly cycleTime: number;
  /** Length of the break after each season in seconds. */
  readonly intervalTime: number;
}

/** Reads the calendar from the tables. Its values are 0 if they define no season. */
export function seasonCalendar(): SeasonCalendar {
  const [origin = 0, seasonDays = 0, breakDays = 0] = constJson<readonly number[]>('ServerQualifyingDt');
  if (!seasonDays) return { initTime: 0, cycleTime: 0, intervalTime: 0 };
  return {
    initTime: Math.floor(ServerDate.of(origin).at([0])),
    cycleTime: seasonDays * DAY,
    intervalTime: breakDays * DAY,
  };
}
