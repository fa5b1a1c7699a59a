import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C, SReward_GameDef_S2C } from './GameDefProto';

/** `GashaponType_Common_Enum` */
const pool = { type: optional(1, 'uint32') };

/** A draw pool. */
export class GashaponInfo_Gashapon_S2C extends message({
  ...pool,
  /** Free draws available now. */
  freeTimes: optional(2, 'uint32'),
  /** Time of the next free draw, in server seconds; 0: there will be none. */
  nextFreeDt: optional(3, 'uint64'),
  /** Draws made. */
  hTimes: optional(4, 'uint32'),
}) {}

export class GetUserGashaponInfo_Gashapon_C2S extends message(pool) {}

export class GetUserGashaponInfoR_Gashapon_S2C extends message({
  err: optional(1, 'uint32'),
  info: optional(2, () => GashaponInfo_Gashapon_S2C),
}) {}

export class MakeGashapon_Gashapon_C2S extends message({ entryCode: optional(1, 'uint32') }) {}

export class MakeGashaponR_Gashapon_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
  /** In the order in which they were drawn. */
  rewardShow: repeated(4, () => SReward_GameDef_S2C),
  info: optional(5, () => GashaponInfo_Gashapon_S2C),
}) {}

export class GashaponRecord_Gashapon_S2C extends message({
  reward: optional(1, () => SReward_GameDef_S2C),
  /** Server time in seconds. */
  dt: optional(2, 'uint64'),
}) {}

export class GetGashaponRecord_Gashapon_C2S extends message(pool) {}

export class GetGashaponRecordR_Gashapon_S2C extends message({
  err: optional(1, 'uint32'),
  records: repeated(2, () => GashaponRecord_Gashapon_S2C),
}) {}

/** Free draws have come back. */
export class ReFreeTimesP_Gashapon_S2C extends message({
  info: optional(1, () => GashaponInfo_Gashapon_S2C),
}) {}

export class GetUserGashaponInfos_Gashapon_C2S extends message({}) {}

export class GetUserGashaponInfosR_Gashapon_S2C extends message({
  err: optional(1, 'uint32'),
  infos: repeated(2, () => GashaponInfo_Gashapon_S2C),
}) {}

export class MakeProgressGashapon_Gashapon_C2S extends message(pool) {}

const rewarded = {
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  info: optional(3, () => GashaponInfo_Gashapon_S2C),
};

export class MakeProgressGashaponR_Gashapon_S2C extends message(rewarded) {}

/** Claims rewards for numbers of draws. */
export class GetTimesRewards_Gashapon_C2S extends message({
  ...pool,
  /** 0: all that can be claimed. */
  code: optional(2, 'uint32'),
}) {}

export class GetTimesRewardsR_Gashapon_S2C extends message(rewarded) {}
