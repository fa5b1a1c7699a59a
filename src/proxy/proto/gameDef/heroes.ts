/*
 * Describes heroes, their skins and skills, and the summoner, in a full form for the owner and a
 * short one for line-ups. It imports no other message module, so the gear, pet, battle and reward
 * modules can import it without a cycle. The short and full forms number their fields differently:
 * `pos` is 4 in `SimpleHero_GameDef_S2C` but 6 in `Hero_GameDef_S2C`, so each must be decoded with
 * its own class.
 */
import { map, message, optional, repeated } from '#runtime/codec/wire/message';

/** A hero in a player's line-up. */
export class SimpleHero_GameDef_S2C extends message({
  code: optional(2, 'int32'),
  level: optional(3, 'int32'),
  pos: optional(4, 'uint32'),
  starLevel: optional(5, 'uint32'),
  battlePos: optional(7, 'uint32'),
  entityType: optional(8, 'uint32'),
  dermaCode: optional(9, 'uint32'),
}) {}

/**
 * A message around a single code; heroes and toys both list their skills this way.
 */
export class HeroSkill_GameDef_S2C extends message({ code: optional(1, 'uint32') }) {}

/** A hero that the player owns. */
export class Hero_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'int32'),
  level: optional(3, 'int32'),
  exp: optional(4, 'uint64'),
  /** Attribute type to value. */
  attr: map(5, 'uint32', 'uint64'),
  /** From 1; 0: not in the formation. */
  pos: optional(6, 'uint32'),
  starLevel: optional(7, 'uint32'),
  skillList: repeated(8, () => HeroSkill_GameDef_S2C),
  sectionLevel: optional(9, 'uint32'),
  fightCap: optional(10, 'uint64'),
  awakeLevel: optional(11, 'uint32'),
  originalUuid: optional(12, 'string'),
  haloAttr: map(13, 'uint32', 'uint64'),
  /** The skin worn; 0: none. */
  dermaCode: optional(15, 'int32'),
  isLocked: optional(17, 'bool'),
  version: optional(20, 'uint32'),
  isDead: optional(21, 'bool'),
  transformLevel: optional(22, 'uint32'),
  transformBuffList: repeated(23, 'uint64'),
}) {}

/**
 * Adds a position to the code; pets list their skills with this type, heroes do not.
 */
export class SkillInfo_GameDef_S2C extends message({
  code: optional(1, 'uint32'),
  pos: optional(2, 'uint32'),
}) {}

export class HeroResonate_GameDef_S2C extends message({
  subType: optional(1, 'uint32'),
  order: optional(2, 'uint32'),
}) {}

/** A hero skin that the player owns. */
export class HeroDerma_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint32'),
  heroUuid: optional(8, 'string'),
  fightCap: optional(10, 'uint64'),
}) {}

/**
 * `dermaCode` is 64-bit, like the code of `SummonerDerma_GameDef_S2C`. In `destinySlot`, an entry
 * 2 → 305 means that row 305 sits in slot 2.
 */
export class Summoner_GameDef_S2C extends message({
  level: optional(2, 'uint32'),
  sectionLevel: optional(4, 'uint32'),
  /** Damage of a tap. */
  clickAttack: optional(7, 'uint64'),
  destinyLevel: optional(8, 'uint32'),
  /** Slot to the destiny row placed there. */
  destinySlot: map(9, 'uint32', 'uint64'),
  dermaCode: optional(10, 'uint64'),
}) {}

/**
 * The heroes in `team` carry no `fightCap`, so the total cannot be worked out by adding them up
 * and has to be sent.
 */
export class SimpleTeamInfo_GameDef_S2C extends message({
  fightCap: optional(1, 'uint64'),
  team: repeated(2, () => SimpleHero_GameDef_S2C),
}) {}

/** A summoner skin that the player owns. */
export class SummonerDerma_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  code: optional(2, 'uint64'),
  pos: optional(3, 'uint32'),
}) {}

/**
 * Repeats the hero's transform level and buffs, as fields 2 and 3 instead of 22 and 23, and adds a
 * pool list that `Hero_GameDef_S2C` lacks. `uuid` tells which hero to update.
 */
export class TransformHero_GameDef_S2C extends message({
  uuid: optional(1, 'string'),
  transformLevel: optional(2, 'uint32'),
  transformBuffList: repeated(3, 'uint64'),
  transformPoolList: repeated(4, 'uint32'),
}) {}

export class Title_GameDef_S2C extends message({ id: optional(1, 'int32'), time: optional(2, 'int32') }) {}
