import { int, jsonText, localised, long, pairs, string, triples } from '../column/columns';
import { keyedTable } from '../keyedTable';

export class PlayerLevelUpgradeLO extends keyedTable({ level: int, exp: long }) {}

/** The parts of a random name. Either may be empty. */
export class NameLO extends keyedTable({ id: int, adjective: localised, noun: localised }) {}

/** Looks of the summoner. Each code also has a row in `AvatarLO`. */
export class SummonerDermaLO extends keyedTable({
  code: int,
  color: int,
  /** 1: the look that everyone starts with. */
  startDerma: int,
  costs: triples,
  attr: pairs,
  starPoint: int,
}) {}

/** Levels of the destiny, from 1. Each gives a skill or attributes. */
export class SummonerDestinyLO extends keyedTable({
  code: int,
  costs: triples,
  desSkill: jsonText<readonly number[]>(),
  baseAttr: pairs,
  icon: string,
}) {}

export class SummonerTitleLO extends keyedTable({
  code: int,
  attr: pairs,
  /** The first entry is the price that the button shows. */
  costs: triples,
  color: int,
  /** A row of `WayLO`, or 0. */
  jumpModule: int,
  titleIcon: string,
}) {}

export class SummonerUpGradeLO extends keyedTable({
  level: int,
  /** The total at the level. */
  attr: pairs,
  costs: triples,
}) {}

/** Sections of the summoner, from 0. */
export class SummonerUpSectionLO extends keyedTable({
  section: int,
  attr: pairs,
  costs: triples,
  maxLevel: int,
}) {}
