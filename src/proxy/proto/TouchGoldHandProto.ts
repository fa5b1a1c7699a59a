import { message, optional } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

export class TouchGoldHandInfo_TouchGoldHand_S2C extends message({
  /** Free exchanges left today. */
  freeTimes: optional(1, 'uint32'),
  /** Exchanges bought today. */
  hBuyTimes: optional(2, 'uint32'),
}) {}

export class GetTouchGoldHandInfo_TouchGoldHand_C2S extends message({}) {}

export class GetTouchGoldHandInfoR_TouchGoldHand_S2C extends message({
  err: optional(1, 'int32'),
  info: optional(2, () => TouchGoldHandInfo_TouchGoldHand_S2C),
}) {}

/** Free while free exchanges are left, else paid. */
export class TouchGold_TouchGoldHand_C2S extends message({ times: optional(1, 'uint32') }) {}

export class TouchGoldR_TouchGoldHand_S2C extends message({
  err: optional(1, 'int32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
  /** JSON: the factor and the reward of each exchange, `{critTimes, rewardShow: [{type, code, num}]}`. */
  showList: optional(4, 'string'),
  info: optional(5, () => TouchGoldHandInfo_TouchGoldHand_S2C),
}) {}

export class TouchGoldP_TouchGoldHand_S2C extends message({
  info: optional(1, () => TouchGoldHandInfo_TouchGoldHand_S2C),
}) {}
