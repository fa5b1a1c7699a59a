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

export class QualifyingHLevelLO extends keyedTable({
  /** The highest level that earns the reward. */
  key: int,
  /** The reward. */
  code: int,
}) {}
