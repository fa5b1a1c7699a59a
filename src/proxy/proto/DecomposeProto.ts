/*
 * Describes a preview and the actual decomposing of items, runes, pets, equipment or heroes. Both
 * requests are built from one field set, so a previewed selection can be sent again unchanged.
 */
import { message, optional, repeated } from '#runtime/codec/wire/message';
import {
  CodeCostInfo_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
  UuidCostInfo_GameDef_S2C,
} from './GameDefProto';

/**
 * Changing a number or type here alters both requests. Runes and items come as cost entries, the
 * others as bare uuids.
 */
const things = {
  /** `EEntityType_Common_Enum`: which of the lists counts. */
  type: optional(1, 'uint32'),
  runeUuids: repeated(2, () => UuidCostInfo_GameDef_S2C),
  petUuids: repeated(3, 'string'),
  itemList: repeated(4, () => CodeCostInfo_GameDef_S2C),
  equipUuids: repeated(5, 'string'),
  heroUuids: repeated(6, 'string'),
};

/** Asks what decomposing these things would give. */
export class DecomposePreview_Decompose_C2S extends message(things) {}

export class DecomposePreviewR_Decompose_S2C extends message({
  err: optional(1, 'uint32'),
  rewards: repeated(2, () => SReward_GameDef_S2C),
}) {}

export class Decompose_Decompose_C2S extends message(things) {}

export class DecomposeR_Decompose_S2C extends message({
  err: optional(1, 'uint32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}
