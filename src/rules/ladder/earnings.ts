import type { QualifyingLevelLO } from '#config/table/ladder';

type IdleRow = Pick<QualifyingLevelLO, 'hangUpCd' | 'hangUpMaxDuration'>;

/** Seconds that bring idle earnings. They end at the level's limit, until the player claims them. */
export const earningSeconds = (row: IdleRow | undefined, seconds: number): number =>
  Math.max(0, Math.min(seconds, row?.hangUpMaxDuration ?? 0));

/** Number of times that the level's reward has been earned after `seconds`. */
export const earningSteps = (row: IdleRow | undefined, seconds: number): number =>
  row?.hangUpCd ? Math.floor(earningSeconds(row, seconds) / row.hangUpCd) : 0;
