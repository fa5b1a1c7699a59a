import { int, jsonText, localised, pairs, string, triples } from '../column/columns';
import { keyedTable } from '../keyedTable';
import { listTable } from '../listTable';

export class MagicalLO extends keyedTable({
  code: int,
  name: localised,
  desc: localised,
  icon: string,
  color: int,
  type: int,
  /** The pool of random entries, and how many of them there may be. */
  initEntryNum:
    jsonText<readonly [pool: number, counts: readonly (readonly [count: number, ...unknown[]])[]]>(),
  decomposeExp: int,
  starPoint: int,
}) {}

/** The entries that each pool may give. */
export class MagicalPoolLO extends listTable({ poolId: int, id: int }) {}

export class MagicalPositionAttrLO extends listTable({
  code: int,
  level: int,
  entityCost: int,
  attr: pairs,
}) {}

export class MagicalUpgradeLO extends listTable({ code: int, level: int, exp: int, attr: pairs }) {}

/** Entries by code and star. */
export class MagicalUpstarLO extends listTable({
  code: int,
  level: int,
  /** 0 for an entry that gives attributes. */
  skill: int,
  attr: pairs,
}) {}

/** Reform levels, from 0. */
export class MagicalArtifactUpgradeLO extends listTable({
  code: int,
  level: int,
  costs: triples,
  attr: pairs,
}) {}

/** Reform stars. The row for star n is at position n. */
export class MagicalReformStarLO extends listTable({
  id: int,
  costs: triples,
  /** Percent by which all attributes rise. */
  attr: int,
  /** The section at whose last level the star has to be reached. */
  section: int,
  /** Replaces the artifact's own colour, unless 0. */
  color: int,
}) {}

/** Reform sections, from 0. */
export class MagicalSectionLO extends listTable({
  code: int,
  id: int,
  /** Other artifacts that are spent. */
  costs: jsonText<readonly (readonly [color: number, star: number, num: number])[]>(),
  attr: pairs,
  exSkill: jsonText<readonly number[]>(),
  /** The last reform level of the section. */
  level: int,
}) {}

/** Skills that take the place of an entry's own from a reform star on. */
export class MagicalSkillMapLO extends listTable({ code: int, id: int, skill: int }) {}
