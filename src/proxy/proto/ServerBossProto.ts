import { message, optional } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

const fought = { err: optional(1, 'uint32'), info: optional(2, () => ServerBossInfo_ServerBoss_S2C) };

/** The week's world boss. */
export class BossInfo_ServerBoss_S2C extends message({
  code: optional(1, 'uint32'),
  maxLife: optional(2, 'uint64'),
  curLife: optional(3, 'uint64'),
}) {}

/** The player's part in the fight. */
export class ServerBossInfo_ServerBoss_S2C extends message({
  bossInfo: optional(1, () => BossInfo_ServerBoss_S2C),
  /** Total damage by the player, and by the player's guild. */
  hurt: optional(2, 'uint64'),
  guildHurt: optional(3, 'uint64'),
  /** Number of attempts left, and of those bought. */
  num: optional(4, 'uint32'),
  buyNum: optional(5, 'uint32'),
}) {}

export class GetServerBossInfo_ServerBoss_C2S extends message({}) {}

export class GetServerBossInfoR_ServerBoss_S2C extends message(fought) {}

/** The battle comes as a push of its own. */
export class Challenge_ServerBoss_C2S extends message({}) {}

export class ChallengeR_ServerBoss_S2C extends message(fought) {}

/** Counts the last battle's damage once more, without a battle. */
export class Sweep_ServerBoss_C2S extends message({}) {}

export class SweepR_ServerBoss_S2C extends message({
  ...fought,
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
}) {}

export class BuyChallengeNum_ServerBoss_C2S extends message({ num: optional(1, 'uint32') }) {}

export class BuyChallengeNumR_ServerBoss_S2C extends message({
  ...fought,
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}

/** The boss has lost life, or was replaced by another one. */
export class BossInfoP_ServerBoss_S2C extends message({
  bossInfo: optional(1, () => BossInfo_ServerBoss_S2C),
}) {}
