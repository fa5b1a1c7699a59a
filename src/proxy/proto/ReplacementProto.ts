import { message, optional } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

/** Exchanges a hero's chips for the same number of red ones, at a price. */
export class HeroRecycle_Replacement_C2S extends message({
  code: optional(1, 'uint32'),
  num: optional(2, 'uint32'),
}) {}

export class HeroRecycleR_Replacement_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}
