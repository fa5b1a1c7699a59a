import { message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C, SReward_GameDef_S2C } from './GameDefProto';

export class ToyMakerInfo_ToyMaker_S2C extends message({
  /** Points from all draws. */
  grade: optional(1, 'uint32'),
  /** The grades whose reward is claimed. */
  gradeTargeted: repeated(2, 'uint32'),
}) {}

export class GetToyMakerInfo_ToyMaker_C2S extends message({}) {}

export class GetToyMakerInfoR_ToyMaker_S2C extends message({
  err: optional(1, 'uint32'),
  info: optional(2, () => ToyMakerInfo_ToyMaker_S2C),
}) {}

export class MakeToy_ToyMaker_C2S extends message({
  /** The machine, and the number of toys to draw. */
  entryCode: optional(1, 'uint32'),
}) {}

export class MakeToyR_ToyMaker_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
  /** In the order in which they were drawn. */
  rewardShow: repeated(4, () => SReward_GameDef_S2C),
  info: optional(5, () => ToyMakerInfo_ToyMaker_S2C),
}) {}

export class GetGradeReward_ToyMaker_C2S extends message({ grade: optional(1, 'uint32') }) {}

export class GetGradeRewardR_ToyMaker_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  info: optional(3, () => ToyMakerInfo_ToyMaker_S2C),
}) {}
