import { HangUpLO } from '#config/table/hangUp';
import { isBossStage } from '#rules/growth/adventure';

export enum RoundType {
  Wave = 1,
  Boss = 2,
  /** Guards the crystal. */
  Tower = 3,
  Crystal = 4,
}

/** The first sections have nothing but waves. */
const ONLY_WAVES = 2;

export function roundTypeOf(section: number, round: number): RoundType {
  const rounds = HangUpLO.get(section)?.round?.length ?? 0;
  if (!rounds || isBossStage(section)) return RoundType.Boss;
  if (section <= ONLY_WAVES || round < rounds - 1) return RoundType.Wave;
  return round < rounds ? RoundType.Tower : RoundType.Crystal;
}
