import { message, optional, repeated } from '#runtime/codec/wire/message';
import { BaseInfo_GameDef_S2C, SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

/** A member's damage to the bosses of a stage. */
export class GuildTranscriptKillInfo_GuildTranscript_S2C extends message({
  baseInfo: optional(1, () => BaseInfo_GameDef_S2C),
  /** Total damage. */
  num: optional(2, 'uint64'),
}) {}

/** An enemy of a stage. */
export class GuildTranscriptBossLifeInfo_GuildTranscript_S2C extends message({
  code: optional(1, 'uint32'),
  maxLife: optional(2, 'uint64'),
  curLife: optional(3, 'uint64'),
  pos: optional(4, 'uint32'),
}) {}

export class GuildTranscriptBossInfo_GuildTranscript_S2C extends message({
  /** Sorted by rank, the first one first. */
  killInfo: repeated(1, () => GuildTranscriptKillInfo_GuildTranscript_S2C),
  bossLifeInfo: repeated(2, () => GuildTranscriptBossLifeInfo_GuildTranscript_S2C),
  /** The stage. */
  sectionId: optional(3, 'uint32'),
}) {}

export class GuildTranscriptInfo_GuildTranscript_S2C extends message({
  /** Attempts that the player has left. */
  num: optional(1, 'uint32'),
  purchasedNum: optional(2, 'uint32'),
  /** The last stage that the guild has passed; 0: none. */
  killedId: optional(3, 'uint32'),
}) {}

export class GetGuildTranscriptInfo_GuildTranscript_C2S extends message({}) {}

export class GetGuildTranscriptInfoR_GuildTranscript_S2C extends message({
  err: optional(1, 'int64'),
  info: optional(2, () => GuildTranscriptInfo_GuildTranscript_S2C),
}) {}

export class GetGuildTranscriptDetailInfo_GuildTranscript_C2S extends message({
  /** The stage. */
  id: optional(1, 'uint32'),
}) {}

export class GetGuildTranscriptDetailInfoR_GuildTranscript_S2C extends message({
  err: optional(1, 'int64'),
  bossInfo: optional(2, () => GuildTranscriptBossInfo_GuildTranscript_S2C),
}) {}

export class ChallengeGuildTranscript_GuildTranscript_C2S extends message({
  /** The stage. */
  id: optional(1, 'uint32'),
  /** 1: buys the attempt for this fight. */
  num: optional(2, 'uint32'),
}) {}

export class ChallengeGuildTranscriptR_GuildTranscript_S2C extends message({
  err: optional(1, 'int64'),
  info: optional(2, () => GuildTranscriptInfo_GuildTranscript_S2C),
  bossInfo: optional(3, () => GuildTranscriptBossInfo_GuildTranscript_S2C),
  clientReward: optional(4, () => SClientReward_GameDef_S2C),
  clientCost: optional(5, () => SClientCost_GameDef_S2C),
}) {}

/** Another member has fought. */
export class GuildTranscriptInfoP_GuildTranscript_S2C extends message({
  info: optional(1, () => GuildTranscriptInfo_GuildTranscript_S2C),
  bossInfo: optional(2, () => GuildTranscriptBossInfo_GuildTranscript_S2C),
}) {}
