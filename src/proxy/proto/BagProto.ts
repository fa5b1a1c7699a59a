import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  PlayerMoney_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
} from './GameDefProto';

const exchanged = {
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
};

const stack = { code: optional(1, 'uint32'), num: optional(2, 'uint32') };

/** Items of one kind that expire together. */
export class Item_Bag_S2C extends message({
  code: optional(1, 'uint32'),
  num: optional(2, 'uint64'),
  /** Server time in seconds; 0: never. */
  expiredDt: optional(3, 'uint64'),
}) {}

export class GetPlayerItem_Bag_C2S extends message({}) {}

export class GetPlayerItemR_Bag_S2C extends message({
  err: optional(1, 'uint32'),
  items: repeated(2, () => Item_Bag_S2C),
}) {}

export class GetPlayerEquip_Bag_C2S extends message({}) {}

export class GetPlayerEquipR_Bag_S2C extends message({ err: optional(1, 'uint32') }) {}

export class ExpandEquipBag_Bag_C2S extends message({}) {}

export class ExpandEquipBagR_Bag_S2C extends message({ err: optional(1, 'uint32') }) {}

export class UseProp_Bag_C2S extends message({
  ...stack,
  /** What is chosen from a box, what the item is exchanged for, or the goods that a voucher pays. */
  id: optional(3, 'uint32'),
  /** The payment's own text. */
  ext: optional(4, 'string'),
}) {}

export class UsePropR_Bag_S2C extends message(exchanged) {}

/** Makes things out of chips. */
export class Compound_Bag_C2S extends message({
  /** The chip. */
  code: optional(1, 'uint32'),
  /** How many things are made. */
  num: optional(2, 'uint32'),
}) {}

export class CompoundR_Bag_S2C extends message(exchanged) {}

export class SellProp_Bag_C2S extends message(stack) {}

export class SellPropR_Bag_S2C extends message(exchanged) {}

export class ItemLevelInfo_Bag_S2C extends message({
  code: optional(1, 'uint32'),
  level: optional(2, 'uint32'),
}) {}

export class GetRechargeBoxInfo_Bag_C2S extends message({}) {}

export class GetRechargeBoxInfoR_Bag_S2C extends message({ err: optional(1, 'uint32') }) {}

export class ModifyBagP_Bag_S2C extends message({ items: repeated(1, () => Item_Bag_S2C) }) {}

export class UseRechargeBox_Bag_C2S extends message(stack) {}

export class UseRechargeBoxR_Bag_S2C extends message({ err: optional(1, 'uint32') }) {}

export class GetTimeItemList_Bag_C2S extends message({}) {}

export class GetTimeItemListR_Bag_S2C extends message({ err: optional(1, 'uint32') }) {}

export class BagFullInfoP_Bag_S2C extends message({
  /** `EEntityType_Common_Enum` of the things that have no room left. */
  type: optional(1, 'uint32'),
}) {}

/** Opens boxes in a batch. */
export class UsePropBySort_Bag_C2S extends message(stack) {}

export class UsePropBySortR_Bag_S2C extends message({
  err: optional(1, 'uint32'),
  clientCost: optional(2, () => SClientCost_GameDef_S2C),
  clientReward: optional(3, () => SClientReward_GameDef_S2C),
  /** In the order in which the boxes gave them. */
  rewardShow: repeated(4, () => SReward_GameDef_S2C),
}) {}

/** The server's amounts, which replace those that the client has counted. */
export class SyncItemMoneyP_Bag_S2C extends message({
  playerMoney: optional(1, () => PlayerMoney_GameDef_S2C),
  items: repeated(2, () => Item_Bag_S2C),
}) {}
