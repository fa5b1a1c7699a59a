/*
 * Describes the things a player can own besides heroes, one message per uuid. A worn piece points
 * to its hero through `heroUuid` and does not contain the hero, so the two must be joined by uuid.
 * The reward lists in `SClientReward_GameDef_S2C` carry these same messages, while the cost lists
 * mostly name a piece by its uuid.
 */
import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import { HeroSkill_GameDef_S2C } from './heroes';

/** A toy. */
export class HeroArtifact_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  level: optional(3, 'uint32'),
  exp: optional(4, 'uint64'),
  sectionLevel: optional(5, 'uint32'),
  attr: map(7, 'uint32', 'uint64'),
  heroUuid: optional(8, 'string'),
  num: optional(9, 'uint32'),
  fightCap: optional(10, 'uint64'),
  originalUuid: optional(11, 'string'),
  skillList: repeated(12, () => HeroSkill_GameDef_S2C),
  isInit: optional(13, 'bool'),
  isLocked: optional(14, 'bool'),
}) {}

/**
 * Has no `num`, unlike the other messages for owned things here: one message is one piece, and a
 * cost therefore lists equips as bare uuids without a count.
 */
export class Equip_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  level: optional(3, 'uint32'),
  sectionLevel: optional(4, 'uint32'),
  attr: map(5, 'uint32', 'uint64'),
  fightCap: optional(7, 'uint64'),
  pos: optional(8, 'uint32'),
  /** Empty: in the bag. */
  heroUuid: optional(10, 'string'),
  originalUuid: optional(11, 'string'),
}) {}

/**
 * `num` lets one uuid stand for several runes, so a cost gives the uuid with the number to take.
 */
export class Rune_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint64'),
  level: optional(3, 'uint32'),
  heroUuid: optional(4, 'string'),
  attr: map(5, 'uint32', 'uint64'),
  /** Slot on the wearer's page. */
  pos: optional(6, 'uint32'),
  num: optional(7, 'uint64'),
  originalUuid: optional(8, 'string'),
}) {}

/** An entry of a magical artifact. */
export class entryInfo_GameDef_S2C extends message({
  id: optional(1, 'uint64'),
  level: optional(2, 'uint32'),
  isShow: optional(3, 'bool'),
}) {}

/**
 * There is no `attr` map here; the `entry` map holds messages. A cost carries this whole message,
 * not just a uuid.
 */
export class Magical_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint64'),
  level: optional(3, 'uint32'),
  heroUuid: optional(4, 'string'),
  /** By position, in the order in which they are shown. */
  entry: map(5, 'uint32', () => entryInfo_GameDef_S2C),
  starLevel: optional(6, 'uint32'),
  /** The artifact was never trained. */
  isInit: optional(7, 'bool'),
  exp: optional(8, 'uint64'),
  num: optional(9, 'uint32'),
  originalUuid: optional(10, 'string'),
  reformLevel: optional(11, 'int32'),
  reformSection: optional(12, 'int32'),
  reformStar: optional(13, 'int32'),
}) {}

/**
 * A `size` of 1234 means 12.34 cm. A cost names fish by uuid alone, without a count.
 */
export class Fish_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint64'),
  attr: map(3, 'uint32', 'uint64'),
  /** Hundredths of a centimetre. */
  size: optional(4, 'uint32'),
  isNewSize: optional(5, 'bool'),
  isNewHandBook: optional(6, 'bool'),
  dt: optional(7, 'uint32'),
  num: optional(8, 'uint32'),
}) {}
