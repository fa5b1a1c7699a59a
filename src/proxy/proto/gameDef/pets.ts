/*
 * Describes pets, treasures and immortals in the same table style as the hero and gear messages.
 * Attributes come in two forms: treasures hold a map from a number to a value, while pets and
 * immortals hold a string that the reader has to parse. Code that handles attributes must
 * therefore look at which message it was given.
 */
import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import { SkillInfo_GameDef_S2C } from './heroes';

/**
 * A shorter pet with its own numbering: `starLevel` is 4 here and 7 in `Pet_GameDef_S2C`.
 */
export class SimplePet_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'int32'),
  level: optional(3, 'int32'),
  starLevel: optional(4, 'uint32'),
  fightCap: optional(5, 'uint64'),
  dermaCode: optional(6, 'uint32'),
  pos: optional(7, 'uint32'),
  exclusiveLevel: optional(8, 'int32'),
}) {}

/**
 * `attr` and `originalAttr` are text, unlike the hero's `attr` map, so they cannot be indexed by
 * attribute type directly.
 */
export class Pet_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'int32'),
  level: optional(3, 'int32'),
  exp: optional(4, 'uint64'),
  attr: optional(5, 'string'),
  pos: optional(6, 'uint32'),
  starLevel: optional(7, 'uint32'),
  skillList: repeated(8, () => SkillInfo_GameDef_S2C),
  sectionLevel: optional(9, 'uint32'),
  fightCap: optional(10, 'uint64'),
  battlePos: optional(11, 'uint32'),
  originalAttr: optional(12, 'string'),
  isLock: optional(13, 'bool'),
  defendLevel: optional(14, 'int32'),
  isFollowed: optional(15, 'bool'),
  exclusiveLevel: optional(16, 'int32'),
  isAltar: optional(17, 'bool'),
  isAltarInit: optional(18, 'bool'),
  dermaCode: optional(19, 'uint32'),
  talentId: optional(20, 'uint32'),
  siteList: repeated(21, 'uint32'),
  isHire: optional(22, 'bool'),
  refineLevel: optional(23, 'uint32'),
  isTalentAltar: optional(24, 'bool'),
}) {}

export class PetResonance_GameDef_S2C extends message({
  subType: optional(1, 'uint32'),
  order: optional(2, 'uint32'),
}) {}

/**
 * Wraps a map because a protobuf map value cannot itself be a map.
 */
export class TreasureJewelAttrInfo_GameDef_S2C extends message({ attr: map(1, 'uint32', 'uint64') }) {}

/**
 * `jewelAttr` has two levels: look up its key first, then the attribute in that entry's `attr`.
 * `jewelLevel` is a separate map, so a key found in one may be absent from the other.
 */
export class Treasure_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  level: optional(3, 'int32'),
  attr: map(4, 'uint32', 'uint64'),
  heroUuid: optional(5, 'string'),
  num: optional(6, 'uint32'),
  fightCap: optional(7, 'uint64'),
  jewelAttr: map(8, 'uint32', () => TreasureJewelAttrInfo_GameDef_S2C),
  jewelLevel: map(9, 'uint32', 'uint32'),
}) {}

export class SlotUuidInfo_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  slotNum: optional(2, 'uint32'),
}) {}

/**
 * The `new` fields stand beside `baptizeAttr` and `orderList`, so one message can hold both sets
 * at once; keep them apart when copying.
 */
export class Immortal_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  subType: optional(2, 'uint32'),
  sectionLevel: optional(3, 'uint32'),
  attr: optional(4, 'string'),
  heroUuid: optional(5, 'string'),
  num: optional(6, 'uint32'),
  fightCap: optional(7, 'uint64'),
  baptizeAttr: optional(8, 'string'),
  newBaptizeAttr: optional(9, 'string'),
  orderList: repeated(10, 'uint32'),
  newOrderList: repeated(11, 'uint32'),
  slotNum: optional(12, 'uint32'),
  isLocked: optional(13, 'bool'),
  originalUuid: optional(14, 'string'),
  exp: optional(15, 'uint64'),
  lockList: repeated(16, 'uint32'),
  score: optional(17, 'uint32'),
}) {}
