import { message, optional } from '#runtime/codec/wire/message';
import { SClientReward_GameDef_S2C } from './GameDefProto';

const fought = { err: optional(1, 'uint32'), info: optional(2, () => TrialBossInfo_TrialBoss_S2C) };

/** The player's results of the day against the field boss. */
export class TrialBossInfo_TrialBoss_S2C extends message({
  /** Highest damage in one battle. */
  hurt: optional(1, 'uint64'),
  /** Attempts left. */
  num: optional(2, 'uint32'),
}) {}

export class GetTrialBossInfo_TrialBoss_C2S extends message({}) {}

export class GetTrialBossInfoR_TrialBoss_S2C extends message(fought) {}

/** The battle comes as a push of its own. */
export class Challenge_TrialBoss_C2S extends message({}) {}

export class ChallengeR_TrialBoss_S2C extends message(fought) {}

/** Counts the highest damage once more, without a battle. */
export class Sweep_TrialBoss_C2S extends message({}) {}

export class SweepR_TrialBoss_S2C extends message({
  ...fought,
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
}) {}
