import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  BaseInfo_GameDef_S2C,
  BattleRecord_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from './GameDefProto';

const listed = { err: optional(1, 'uint32'), chalList: repeated(2, () => ChalPlayer_SeasonArena_S2C) };

/** The player in the arena. */
export class SeasonArenaInfo_SeasonArena_S2C extends message({
  rank: optional(1, 'uint32'),
  /** The score. */
  grade: optional(2, 'uint32'),
  /** Challenges made today. */
  dailyCount: optional(3, 'uint32'),
}) {}

/** An opponent on offer. */
export class ChalPlayer_SeasonArena_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  grade: optional(2, 'uint32'),
}) {}

/** Changes of both scores in the last battle. */
export class BattleExtInfo_SeasonArena_S2C extends message({
  battleUuid: optional(1, 'string'),
  grade: optional(2, 'int32'),
  /** The opponent's change. */
  tGrade: optional(3, 'int32'),
}) {}

export class GetSeasonArenaInfo_SeasonArena_C2S extends message({}) {}

export class GetSeasonArenaInfoR_SeasonArena_S2C extends message({
  err: optional(1, 'uint32'),
  info: optional(2, () => SeasonArenaInfo_SeasonArena_S2C),
}) {}

/** Asks for other opponents. */
export class Refresh_SeasonArena_C2S extends message({}) {}

export class RefreshR_SeasonArena_S2C extends message(listed) {}

export class Challenge_SeasonArena_C2S extends message({ targetId: optional(1, 'uint64') }) {}

export class ChallengeR_SeasonArena_S2C extends message({
  ...listed,
  info: optional(3, () => SeasonArenaInfo_SeasonArena_S2C),
  extInfo: optional(4, () => BattleExtInfo_SeasonArena_S2C),
  /** Reward for a lost fight. That for a victory comes with the battle. */
  clientReward: optional(5, () => SClientReward_GameDef_S2C),
  clientCost: optional(6, () => SClientCost_GameDef_S2C),
}) {}

/** Buys the items that challenges cost. */
export class BuyChallengeCount_SeasonArena_C2S extends message({ num: optional(1, 'uint32') }) {}

export class BuyChallengeCountR_SeasonArena_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

export class GetBattleRecord_SeasonArena_C2S extends message({}) {}

export class GetBattleRecordR_SeasonArena_S2C extends message({
  err: optional(1, 'uint32'),
  /** The values of each side hold its score after and before the battle: `{rKey, pKey}`. */
  records: repeated(2, () => BattleRecord_GameDef_S2C),
}) {}
