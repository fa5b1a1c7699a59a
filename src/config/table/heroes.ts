import { int, jsonText, listOf, localised, pairs, string, triples } from '../column/columns';
import { keyedTable } from '../keyedTable';
import { listTable } from '../listTable';

export class HeroLO extends keyedTable({
  code: int,
  /** Shared by all codes of one hero. */
  subType: int,
  race: int,
  profession: int,
  initStar: int,
  maxLevel: int,
  /** Attributes at level 1, and what each further level adds. */
  baseAttr: pairs,
  upAttr: pairs,
  normalSkill: int,
  /** For each skill slot the section that unlocks it. */
  skillUnlock: jsonText<readonly number[]>(),
  actSkill: int,
  posSkill1: int,
  posSkill2: int,
  posSkill3: int,
  initEnergy: int,
  maxEnergy: int,
  isShow: int,
  isStar: int,
  tier: int,
  color: int,
  quality: int,
  starPoint: int,
  /** The first entry is the hero's chip. */
  chipRewards: triples,
  avatarCode: int,
}) {}

/** How heroes, hero skins and summoner skins look and speak. Their codes share one range. */
export class AvatarLO extends keyedTable({
  code: int,
  name: localised,
  /** Pictures: the icon, the head, the item cell. */
  avatar: string,
  avatar2: string,
  avatar3: string,
  desc: string,
  model: string,
  /** In percent. */
  size: int,
  /** 1: the model is drawn at the high quality. */
  isMulTex: int,
  /** Kind of defender, which decides how it falls: 1 crystal tower, 2 crystal, 4 many coins, others fly off. */
  type: int,
  /** The item that flies from a crystal, above 0. */
  subtype: int,
  avatarFull: string,
  talks: listOf(string),
  dermaColor: int,
  dermaPic: string,
}) {}

/** One row for each kind of hero and awakening. */
export class HeroAwakeLO extends listTable({
  subType: int,
  awakeLevel: int,
  /** The total up to this awakening. */
  attr: pairs,
  cost: triples,
  actSkill: int,
  posSkill1: int,
  posSkill2: int,
  posSkill3: int,
}) {}

/** Hero skins. Each code also has a row in `AvatarLO`. */
export class HeroDermaLO extends keyedTable({
  code: int,
  subType: int,
  color: int,
  starPoint: int,
  attr: pairs,
  costs: triples,
}) {}

/** The handbook's hero for each kind. */
export class HeroHandbookLO extends keyedTable({ subType: int, code: int }) {}

/** Rewards of the handbook's star score, rising. */
export class HeroStarHandbookLO extends keyedTable({ id: int, reward: triples }) {}

export class HeroSectionLO extends keyedTable({
  /** From 1. */
  id: int,
  /** The hero's level at which it can enter the section. */
  level: int,
  costs: triples,
  attr: pairs,
}) {}

export class HeroUpgradeCostsLO extends keyedTable({
  level: int,
  /** Amount of the level-up material. */
  costs: int,
}) {}

export class HeroUpstarCostsLO extends keyedTable({
  /** The hero before the step. */
  code: int,
  /** 0 at the highest star. */
  nextCode: int,
  /** The player's level that it needs. */
  level: int,
  costs: triples,
  upAttr: pairs,
}) {}

export class HeroRollbackLO extends keyedTable({
  starLevel: int,
  selfNum: int,
  rewards: string,
  costs: string,
  raceRewards: string,
}) {}

/** One row for each hero and transform level, which runs from 0 without gaps. */
export class HeroTransformLO extends listTable({
  code: int,
  transformLevel: int,
  costs: triples,
  /** Seconds that the step to this level takes. */
  progress: int,
  task: string,
  /** Five levels of each hero have talents: skills, one of which is taken. */
  talent: jsonText<readonly number[]>(),
  /** For type 0 added to the attributes, otherwise the ten-thousandths by which they rise. */
  attr: pairs,
  /** Replaces the hero's own colour, unless 0. */
  color: int,
  type: int,
}) {}

export class AttributeDescLO extends keyedTable({ type: int, shortDesc: localised }) {}

/** Models that have a second version for channels that want it. Only the row's presence counts. */
export class ResChangeLO extends keyedTable({ model: string }) {}
