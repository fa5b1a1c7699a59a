import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientReward_GameDef_S2C } from './GameDefProto';

const stage = { chapterCode: optional(1, 'uint32'), stageCode: optional(2, 'uint32') };

const played = {
  err: optional(1, 'uint32'),
  /** Attempts bought today. */
  hBuyTimes: optional(2, 'uint32'),
  /** Attempts left today. */
  cTimes: optional(3, 'uint32'),
  /** Every stage that the player has passed. */
  stageL: repeated(4, 'uint32'),
};

export class GetDailyFortressInfo_DailyFortress_C2S extends message({}) {}

export class GetDailyFortressInfoR_DailyFortress_S2C extends message(played) {}

/** Fights for a stage. The battle comes as a push of its own. */
export class Challenge_DailyFortress_C2S extends message(stage) {}

export class ChallengeR_DailyFortress_S2C extends message(played) {}

/** Repeats stages that were passed before, without a battle. */
export class Sweep_DailyFortress_C2S extends message({ ...stage, times: optional(3, 'uint32') }) {}

export class SweepR_DailyFortress_S2C extends message({
  ...played,
  clientReward: optional(5, () => SClientReward_GameDef_S2C),
}) {}

/** Sent when tries have come from elsewhere. */
export class DailyFortressInfoP_DailyFortress_S2C extends message(played) {}
