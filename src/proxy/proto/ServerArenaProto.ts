import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  BaseInfo_GameDef_S2C,
  BattleRecord_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from './GameDefProto';

/** Challenges to gain. */
const challenges = { num: optional(1, 'uint32') };

const gained = {
  err: optional(1, 'uint32'),
  info: optional(2, () => ServerArenaInfo_ServerArena_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
};

/** The player in the arena. */
export class ServerArenaInfo_ServerArena_S2C extends message({
  rank: optional(1, 'uint32'),
  /** The score. */
  grade: optional(2, 'uint32'),
  /** Challenges left today. */
  dailyCount: optional(3, 'uint32'),
  /** Challenges bought today. */
  buyChalCount: optional(4, 'uint32'),
}) {}

/** An opponent on offer. */
export class ChalPlayer_ServerArena_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  grade: optional(2, 'uint32'),
}) {}

/** Changes of both scores in the last battle. */
export class BattleExtInfo_ServerArena_S2C extends message({
  battleUuid: optional(1, 'string'),
  grade: optional(2, 'int32'),
  /** The opponent's change. */
  tGrade: optional(3, 'int32'),
}) {}

export class GetServerArenaInfo_ServerArena_C2S extends message({}) {}

export class GetServerArenaInfoR_ServerArena_S2C extends message({
  err: optional(1, 'uint32'),
  info: optional(2, () => ServerArenaInfo_ServerArena_S2C),
  /** The player takes part in this period. */
  inWar: optional(3, 'bool'),
  /** `ServerArenaType_Common_Enum` */
  warType: optional(4, 'uint32'),
  chalList: repeated(5, () => ChalPlayer_ServerArena_S2C),
}) {}

/** Asks for other opponents. */
export class Refresh_ServerArena_C2S extends message({}) {}

export class RefreshR_ServerArena_S2C extends message({
  err: optional(1, 'uint32'),
  chalList: repeated(2, () => ChalPlayer_ServerArena_S2C),
}) {}

export class Challenge_ServerArena_C2S extends message({ targetId: optional(1, 'uint64') }) {}

export class ChallengeR_ServerArena_S2C extends message({
  err: optional(1, 'uint32'),
  info: optional(2, () => ServerArenaInfo_ServerArena_S2C),
  extInfo: optional(3, () => BattleExtInfo_ServerArena_S2C),
  chalList: repeated(4, () => ChalPlayer_ServerArena_S2C),
  /** Reward for a lost fight. That for a victory comes with the battle. */
  clientReward: optional(5, () => SClientReward_GameDef_S2C),
}) {}

export class BuyChallengeCount_ServerArena_C2S extends message(challenges) {}

export class BuyChallengeCountR_ServerArena_S2C extends message(gained) {}

/** Exchanges items for challenges. */
export class UseCountItem_ServerArena_C2S extends message(challenges) {}

export class UseCountItemR_ServerArena_S2C extends message(gained) {}

export class GetBattleRecord_ServerArena_C2S extends message({}) {}

export class GetBattleRecordR_ServerArena_S2C extends message({
  err: optional(1, 'uint32'),
  /** The values of each side hold its score after and before the battle: `{rKey, pKey}`. */
  records: repeated(2, () => BattleRecord_GameDef_S2C),
}) {}
