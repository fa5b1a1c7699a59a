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

/** What a league brings to whoever reaches it for the first time. */
export class QualifyingHLevelLO extends keyedTable({
  /** The highest level that earns the reward. */
  key: int,
  /** The reward. */
  code: int,
  rewards,
}) {}

/** What so many battles of a day bring. */
export class QualifyingBattleTimesLO extends keyedTable({ code: int, times: int, rewards }) {}

/** What a season leaves to those who end it in a league. */
export class QualifyingIsRewardLO extends keyedTable({ stage: int, rewards }) {}
