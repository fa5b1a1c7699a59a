import { constJson } from '#config/constants';
import { DAY, midnight } from '../days';
import { type Period, periodAt, type Seasons } from '../world/periods';

/** Start of the first season if the tables define none. */
const NEVER = Number.MAX_SAFE_INTEGER / 2;

function timetable(): Seasons {
  const [origin = 0, days = 0, rest = 0] = constJson<readonly number[]>('ServerQualifyingDt');
  if (!days) return { first: NEVER, length: DAY, rest: 0 };
  return { first: midnight(origin), length: days * DAY, rest: rest * DAY };
}

/** The ladder's seasons. Getters, since the tables aren't loaded yet when modules register their period ends. */
export const ladderSeasons: Seasons = {
  get first() {
    return timetable().first;
  },
  get length() {
    return timetable().length;
  },
  get rest() {
    return timetable().rest;
  },
};

export const seasonAt = (now: number): Period => periodAt(ladderSeasons, now);

/** Whether a season is running, and matches are possible. */
export function isSeasonOn(now: number): boolean {
  const { number, end } = seasonAt(now);
  return number >= 0 && now < end;
}
