import { int, jsonText, listOf, localised, number, rewards, string, triples } from '../column/columns';
import { keyedTable } from '../keyedTable';
import { listTable } from '../listTable';

export class TaskLO extends keyedTable({
  code: int,
  type: int,
  /** What has to be done. */
  subType: int,
  level: int,
  /** The first number is the goal; in fishing tasks the second is a fish or a kind of fish. */
  target: listOf(number),
  rewards,
  costs: string,
  icon: string,
  title: string,
  name: string,
  desc: localised,
  progress: int,
  /** The feature that the go-to button opens, or 0. */
  jumpModule: int,
  jumpModuleParams: string,
  isInit: int,
  nextCode: int,
  isNow: int,
  map: string,
  targetTimes: int,
  isAuto: int,
  /** Type of the battle whose end the completion message waits for, or 0. */
  battleType: int,
  transformProgress: int,
}) {}

/** Tasks of the achievement list. */
export class SecondAchievementTaskLO extends keyedTable({
  code: int,
  type: int,
  subType: int,
  target: listOf(number),
  rewards,
  name: string,
  desc: localised,
  jumpModule: int,
  battleType: int,
}) {}

export class SecondAchievementLevelLO extends keyedTable({
  level: int,
  /** Points to the next level. */
  exp: int,
  rewards,
}) {}

/** The boxes of the day and the score that opens each. */
export class DailyTaskBoxRewardLO extends listTable({ progress: int, rewards }) {}

/** The boxes of the week. */
export class WeekTaskBoxRewardLO extends listTable({ progress: int, rewards }) {}

export class RankingRewardLO extends keyedTable({
  id: int,
  type: int,
  rankUpper: int,
  rankLower: int,
  rewards: triples,
  rewardsDesc: triples,
  extraReward: rewards,
  /** Unlock kind and its values. */
  extraCondition: jsonText<readonly number[]>(),
}) {}
