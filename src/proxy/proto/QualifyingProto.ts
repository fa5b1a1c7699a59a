import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import {
  BaseInfo_GameDef_S2C,
  BattleRecord_GameDef_S2C,
  CommonRankItem_GameDef_S2C,
  Hero_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from './GameDefProto';

/** The reward to claim. */
const reward = { code: optional(1, 'uint32') };

const rewarded = {
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  player: optional(3, () => SPlayer_Qualifying_S2C),
};

/** The player on the ladder. */
export class SPlayer_Qualifying_S2C extends message({
  level: optional(1, 'uint32'),
  /** The highest level ever reached. */
  hLevel: optional(2, 'uint32'),
  /** The rewards that are claimed, for levels and for battles. */
  hLevelTargeted: repeated(3, 'uint32'),
  dailyBattleTimesTargeted: repeated(4, 'uint32'),
  /** Number of battles that the player may still start. */
  cBattleTimes: optional(5, 'uint32'),
  /** Time from which the idle earnings count, in server seconds. */
  lHangUpTargetedDt: optional(6, 'uint64'),
  /** The oldest comes first. */
  battleRecordL: repeated(7, () => BattleRecord_GameDef_S2C),
  /** Numbers of battles fought and bought today. */
  dailyBattleTimes: optional(8, 'uint32'),
  buyBattleTimes: optional(9, 'uint32'),
  /** `PromotionState` of each battle for the next league. */
  promotionL: repeated(10, 'uint32'),
  /** The season that the level belongs to. */
  season: optional(11, 'uint32'),
}) {}

export class GetClientInfo_Qualifying_C2S extends message({}) {}

export class GetClientInfoR_Qualifying_S2C extends message({
  err: optional(1, 'uint32'),
  player: optional(2, () => SPlayer_Qualifying_S2C),
  /** The player's area, from 1, and the number of areas. */
  areaId: optional(3, 'uint32'),
  areas: optional(4, 'uint32'),
  /** The players whom the player has praised today. */
  thumbsUpRecord: map(5, 'uint64', 'uint32'),
}) {}

export class ReceiveBattleTimesReward_Qualifying_C2S extends message(reward) {}

export class ReceiveBattleTimesRewardR_Qualifying_S2C extends message(rewarded) {}

export class ReceiveHLevelReward_Qualifying_C2S extends message(reward) {}

export class ReceiveHLevelRewardR_Qualifying_S2C extends message(rewarded) {}

export class BuyBattleTimes_Qualifying_C2S extends message({ num: optional(1, 'uint32') }) {}

export class BuyBattleTimesR_Qualifying_S2C extends message({
  err: optional(1, 'uint32'),
  clientCost: optional(2, () => SClientCost_GameDef_S2C),
  player: optional(3, () => SPlayer_Qualifying_S2C),
}) {}

/** Finds an opponent. The battle comes as a push of its own. */
export class StartMatch_Qualifying_C2S extends message({}) {}

export class StartMatchR_Qualifying_S2C extends message({
  err: optional(1, 'uint32'),
  battleRecord: optional(2, () => BattleRecord_GameDef_S2C),
}) {}

export class ReceiveHangUpRewards_Qualifying_C2S extends message({}) {}

export class ReceiveHangUpRewardsR_Qualifying_S2C extends message(rewarded) {}

/** An opponent's card. */
export class PublicPlayerInfo_Qualifying_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  heroList: repeated(2, () => Hero_GameDef_S2C),
}) {}

/** Asks for the card of a simulated opponent. */
export class GetPublicRobot_Qualifying_C2S extends message({ playerId: optional(1, 'uint64') }) {}

export class GetPublicRobotR_Qualifying_S2C extends message({
  err: optional(1, 'uint32'),
  publicPlayer: optional(2, () => PublicPlayerInfo_Qualifying_S2C),
}) {}

export class GetRankByAreaId_Qualifying_C2S extends message({ areaId: optional(1, 'uint32') }) {}

export class GetRankByAreaIdR_Qualifying_S2C extends message({
  err: optional(1, 'uint32'),
  ranks: repeated(2, () => CommonRankItem_GameDef_S2C),
  /** Number of times that each player was praised. */
  rankThumbsUpRecordMap: map(3, 'uint64', 'uint32'),
}) {}

export class ThumbsUpPlayer_Qualifying_C2S extends message({
  playerId: optional(1, 'uint64'),
  times: optional(2, 'uint32'),
}) {}

export class ThumbsUpPlayerR_Qualifying_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  thumbsUpRecord: map(3, 'uint64', 'uint32'),
  /** Holds the praised player only. */
  rankThumbsUpRecordMap: map(4, 'uint64', 'uint32'),
}) {}
