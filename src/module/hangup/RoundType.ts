import { isBossStage, roundsOf } from '#rules/growth/adventure';

export enum RoundType {
  Wave = 1,
  Boss = 2,
  /** The tower that guards the crystal. */
  Tower = 3,
  Crystal = 4,
}

/** The last section that consists only of waves. */
const LAST_WAVES_SECTION = 2;

export function roundTypeOf(section: number, round: number): RoundType {
  const rounds = roundsOf(section);
  if (!rounds || isBossStage(section)) return RoundType.Boss;
  if (section <= LAST_WAVES_SECTION || round < rounds - 1) return RoundType.Wave;
  return round < rounds ? RoundType.Tower : RoundType.Crystal;
}
