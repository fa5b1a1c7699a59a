import type { QualifyingLevelLO } from '#config/table/ladder';

export type IdleRow = Pick<QualifyingLevelLO, 'hangUpCd' | 'hangUpMaxDuration'>;

/** Seconds that count: a level's earnings end after a while, until they are claimed. */
export const earningSeconds = (row: IdleRow | undefined, seconds: number): number =>
  Math.max(0, Math.min(seconds, row?.hangUpMaxDuration ?? 0));

/** How often the level's reward is due after so many seconds. */
export const earningSteps = (row: IdleRow | undefined, seconds: number): number =>
  row?.hangUpCd ? Math.floor(earningSeconds(row, seconds) / row.hangUpCd) : 0;
