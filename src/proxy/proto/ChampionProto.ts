import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SBattleInfoP_Battle_S2C } from './BattleProto';
import {
  Equip_GameDef_S2C,
  Hero_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Rune_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from './GameDefProto';

const floor = { id: optional(1, 'uint32') };

const climbed = { err: optional(1, 'uint32'), info: optional(2, () => ChampionInfo_Champion_S2C) };

export class ChallengeInfo_Champion_S2C extends message({
  /** Attempts left. */
  count: optional(1, 'uint32'),
  /** Time at which the wait for the next attempt began, in server seconds. */
  lRCD: optional(2, 'uint64'),
  /** Attempts bought. */
  buyCount: optional(3, 'uint32'),
}) {}

/** The reward at the top of a tower, and how often it was claimed. */
export class TargetedInfo_Champion_S2C extends message({ ...floor, num: optional(2, 'uint32') }) {}

export class ChampionInfo_Champion_S2C extends message({
  /** The floor to fight for next. */
  id: optional(1, 'uint32'),
  challengeInfo: optional(2, () => ChallengeInfo_Champion_S2C),
  targeted: repeated(3, () => TargetedInfo_Champion_S2C),
}) {}

export class Champion_Champion_C2S extends message({}) {}

export class ChampionR_Champion_S2C extends message(climbed) {}

/** Fights for the next floor. The battle comes as a push of its own. */
export class ChampionBattle_Champion_C2S extends message({}) {}

export class ChampionBattleR_Champion_S2C extends message(climbed) {}

/** Claims the reward at the top of a tower. */
export class ChampionAchievement_Champion_C2S extends message(floor) {}

export class ChampionAchievementR_Champion_S2C extends message({
  ...climbed,
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
}) {}

export class BuyChallengeCount_Champion_C2S extends message({ num: optional(1, 'uint32') }) {}

export class BuyChallengeCountR_Champion_S2C extends message({
  err: optional(1, 'uint32'),
  challengeInfo: optional(2, () => ChallengeInfo_Champion_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

/** A player's victory on a floor, and what the heroes wore. */
export class PassInfo_Champion_S2C extends message({
  battleRecord: optional(1, () => SBattleInfoP_Battle_S2C),
  heroList: repeated(2, () => Hero_GameDef_S2C),
  equipList: repeated(3, () => Equip_GameDef_S2C),
  runeList: repeated(4, () => Rune_GameDef_S2C),
  heroArtifactList: repeated(5, () => HeroArtifact_GameDef_S2C),
}) {}

export class GetPassInfo_Champion_C2S extends message(floor) {}

export class GetPassInfoR_Champion_S2C extends message({
  err: optional(1, 'uint32'),
  /** Sorted by rank, the first one first. */
  passInfos: repeated(2, () => PassInfo_Champion_S2C),
}) {}

export class ChampionInfoP_Champion_S2C extends message({
  info: optional(1, () => ChampionInfo_Champion_S2C),
}) {}
