import { int, localised, rewards } from '../column/columns';
import { keyedTable } from '../keyedTable';

export class QualifyingLevelLO extends keyedTable({
  code: int,
  stage: int,
  stars: int,
  strName: localised,
  /** Seconds. */
  hangUpCd: int,
  hangUpRewards: rewards,
  hangUpMaxDuration: int,
}) {}

/** Rewards for reaching a league for the first time. */
export class QualifyingHLevelLO extends keyedTable({
  /** The player's highest level must reach this one. */
  key: int,
  /** Code by which the reward is claimed. */
  code: int,
  rewards,
}) {}

/** Rewards for a number of battles in one day. */
export class QualifyingBattleTimesLO extends keyedTable({ code: int, times: int, rewards }) {}

/** Rewards at the end of a season, by the player's league. */
export class QualifyingIsRewardLO extends keyedTable({ stage: int, rewards }) {}
