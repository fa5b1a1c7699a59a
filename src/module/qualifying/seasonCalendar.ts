import { ConstLO } from '#config/table/ConstLO';
import { DAY, ServerDate } from '#core/utils/time/ServerDate';
import { readJson } from '#runtime/readJson';

/** When the first season begins, a shifted time, and how many seconds a season and the rest after it last. */
export interface SeasonCalendar {
  readonly initTime: number;
  readonly cycleTime: number;
  readonly intervalTime: number;
}

/** All 0 where the tables tell of no season. */
export function seasonCalendar(): SeasonCalendar {
  const [origin = 0, days = 0, rest = 0] =
    readJson<readonly number[]>(ConstLO.get('ServerQualifyingDt')?.constValue) ?? [];
  if (!days) return { initTime: 0, cycleTime: 0, intervalTime: 0 };
  return {
    initTime: Math.floor(ServerDate.of(origin).at([0])),
    cycleTime: days * DAY,
    intervalTime: rest * DAY,
  };
}
