import { int, jsonText, localised, type Pair, pairs, string, triples } from '../column/columns';
import { keyedTable } from '../keyedTable';
import { listTable } from '../listTable';

/** The kinds of equipment, named after the part of the body. */
export class EquipLO extends keyedTable({ code: int, name: localised }) {}

/** Attributes for wearing several pieces of the same section. */
export class EquipSuitLO extends keyedTable({
  sectionLevel: int,
  suits: jsonText<readonly { readonly needNum: number; readonly attrs: readonly Pair[] }[]>(),
}) {}

export class EquipUpgradeCostsLO extends listTable({ code: int, level: int, attr: pairs, costs: triples }) {}

export class EquipUpsectionCostsLO extends listTable({
  code: int,
  section: int,
  name: localised,
  color: int,
  costs: triples,
  maxLevel: int,
}) {}

export class RuneLO extends keyedTable({
  code: int,
  type: int,
  /** From 1 without gaps. */
  level: int,
  attr: pairs,
  /** Given for taking the rune apart; used by the server. */
  chipReward: triples,
  icon: string,
  name: localised,
  color: int,
}) {}

export class RuneSuitLO extends listTable({
  /** From 1 without gaps. */
  level: int,
  suit: jsonText<readonly unknown[]>(),
  /** The first is the skill of the suit. */
  skill: jsonText<readonly number[]>(),
}) {}

/** The 27 slots for runes. */
export class RuneUnlockLO extends keyedTable({
  pos: int,
  type: int,
  /** The hang-up section to be passed. */
  condition: int,
}) {}

/** Toys, one row for each of their grades. */
export class HeroArtifactLO extends keyedTable({
  code: int,
  name: localised,
  /** Shared by the grades of one toy. */
  subType: int,
  /** The grade, from 1. */
  sectionLevel: int,
  sectionMax: int,
  icon: string,
  desc: localised,
  color: int,
  /** All grades list the same attributes in the same order. */
  baseAttr: pairs,
  sectionSkill: int,
  sectionSkillDesc: string,
  handbookShow: string,
  starPoint: int,
  /** 0 at the highest grade. */
  nextCode: int,
  costs: triples,
  /** The kind of hero for whom the exclusive attributes and skills count, or 0 for everyone. */
  exType: int,
  exAttr: pairs,
  exSkill: jsonText<readonly number[]>(),
  exSkillDesc: jsonText<readonly (readonly [label: string, value: string])[]>(),
  iconBig: string,
  step: int,
}) {}

/** Transform levels for toys that have all their stars; the same for all toys. */
export class HeroArtifactUpgradeLO extends keyedTable({
  /** From 1. */
  level: int,
  costs: triples,
  /** Total percentage by which the toy's attributes rise. */
  attr: int,
}) {}

/** The preview of the toy maker. */
export class HeroArtifactExplainLO extends keyedTable({
  code: int,
  /** Toy codes for the groups 1 to 4, then lines of a name and two numbers. */
  icon: jsonText<readonly number[] | readonly (readonly [name: string, num: number, numHight: number])[]>(),
}) {}

/** Offers of the toy maker: a number of toys made at once, and their price. */
export class ToyMakerEntryLO extends keyedTable({ code: int, times: int, costs: triples }) {}

/** Rewards for the total number of toys made, which is `grade`. */
export class ToyMakerGradeLO extends keyedTable({ grade: int, rewards: triples }) {}

/** Toys that the toy maker can make. */
export class ToyMakerPoolLO extends keyedTable({ code: int, weight: int }) {}
