import {
  int,
  json,
  jsonText,
  listOf,
  localised,
  long,
  rewards,
  string,
  type Triple,
  triples,
} from '../column/columns';
import { keyedTable } from '../keyedTable';
import { listTable } from '../listTable';
import { creepSlot } from './creepSlot';

/** Layers of the maze, from 1 without gaps. */
export class AbyssMazeLO extends keyedTable({
  id: int,
  mines: int,
  /** The events of its chests, and what lies in them. */
  chests: jsonText<readonly (readonly [event: number, rewards: readonly Triple[]])[]>(),
  creep1: creepSlot,
  creep2: creepSlot,
  creep3: creepSlot,
  creep4: creepSlot,
  creep5: creepSlot,
}) {}

/** Contents that a cell of the maze may have. `type`: `MazeGrid` */
export class AbyssMazeEventLO extends keyedTable({ id: int, type: int }) {}

/** How many heroes may go into the maze. */
export class AbyssMazeLimitLO extends keyedTable({ id: int, heroes: int }) {}

/** Waves of the canyon guard, from 1 without gaps. */
export class CanyonLO extends keyedTable({
  id: int,
  /** A wave of one pair is a boss wave. */
  creeps: jsonText<readonly (readonly [creep: number, isBoss: number])[]>(),
  battleRound: int,
  rewards: string,
  fixedRewards: rewards,
  positionType: int,
  avatar: string,
}) {}

export class CanyonAchievementLO extends keyedTable({
  id: int,
  rewards: json<readonly Triple[]>(),
  rewardsSpar: json<readonly Triple[]>(),
}) {}

export class CanyonLevelLO extends listTable({ subType: int, level: int, skill: int, weight: int }) {}

/** Floors of the champion tower, from 1 without gaps. */
export class ChampionLO extends keyedTable({
  id: int,
  towerName: localised,
  name: localised,
  fightCapacity: long,
  passReward: triples,
  /** Only the last floor of a tower has some. */
  achievementReward: triples,
  creep1: creepSlot,
  creep2: creepSlot,
  creep3: creepSlot,
  creep4: creepSlot,
  creep5: creepSlot,
  positionType: string,
}) {}

export class DailyFortressChapterLO extends keyedTable({
  code: int,
  /** Stages in their order. */
  stageL: listOf(int),
  /** Weekdays on which it is open, 1 to 7. */
  weekNumL: listOf(int),
  chapterName: localised,
  bgIcon: string,
}) {}

export class DailyFortressStageLO extends keyedTable({
  code: int,
  /** Rewards for the first victory. The chance is in ten-thousandths. */
  firstReward:
    jsonText<readonly (readonly [readonly [type: number, code: number, num: number, chance: number]])[]>(),
  commonReward: rewards,
  creep1: creepSlot,
  creep2: creepSlot,
  creep3: creepSlot,
  creep4: creepSlot,
  creep5: creepSlot,
  creep6: creepSlot,
  positionType: int,
  typeIcon: string,
  fightCapacity: int,
  stageName: string,
  /** Section of the adventure that has to be passed first. */
  hangUpSystemId: int,
}) {}

/** The bosses take turns; after the last one the first comes again. */
export class ServerBossBossLO extends keyedTable({
  code: int,
  creep1: creepSlot,
  creep2: creepSlot,
  creep3: creepSlot,
  creep4: creepSlot,
  creep5: creepSlot,
  creep6: creepSlot,
  positionType: int,
  bossAvatar: string,
}) {}

/** Rewards for damage to a boss. */
export class ServerBossTargetLO extends listTable({ bossCode: int, damage: long, rewards }) {}

export class TrialBossBossLO extends keyedTable({
  /** The weekday, 1 to 7. */
  code: int,
  weekNum: int,
  creep1: creepSlot,
  creep2: creepSlot,
  creep3: creepSlot,
  creep4: creepSlot,
  creep5: creepSlot,
  creep6: creepSlot,
  positionType: int,
  bossAvatar: string,
}) {}

/** Rewards for damage to a boss. */
export class TrialBossTargetLO extends listTable({ bossCode: int, damage: long, rewards }) {}
