import { int, json, listOf, localised, string } from '../column/columns';
import { keyedTable } from '../keyedTable';

export class SkillBaseLO extends keyedTable({
  id: int,
  name: localised,
  /** Shared by the levels of one skill. */
  subType: int,
  desc: localised,
  iconName: string,
  /** The behaviour that the battle shows, above 0. */
  conduct: int,
  /** Normal attack, active or passive. */
  action: int,
  angerCost: int,
  level: int,
  /** Rows of `SkillEffectLO`, in order. */
  skillEffect: listOf(int),
  /** For a passive skill: first the event that sets it off. */
  tiggerCondition: json<readonly unknown[]>(),
  times: int,
  attr: string,
  invalid: int,
  subSkills: listOf(int),
  skillType: int,
  killRecover: int,
  nextCode: int,
  label: localised,
  roundTrTimes: int,
  allTrTimes: int,
  derma: listOf(listOf(int)),
}) {}

export class SkillBaseInstantLO extends keyedTable({ id: int, part: int, delayTime: int }) {}

/** An effect of a skill, and its targets. */
export class SkillEffectLO extends keyedTable({
  id: int,
  /** `SkillKind` */
  type: int,
  /** `TargetType` */
  targetType: int,
  /** `HurtTargetType` */
  hurtTarget: int,
  /** Number of targets, unless the effect hits all of them. */
  hurtTargetNum: int,
  /** `NumberSource`: the value that `ratio` is a part of. */
  source: int,
  /** In ten-thousandths. */
  ratio: int,
  /** Rows of `BuffLO` that a hit gives. */
  buffs: listOf(int),
  /** The chance of each in ten-thousandths. */
  buffRate: int,
}) {}

export class BuffLO extends keyedTable({
  id: int,
  /** `BuffKind` */
  type: int,
  /** `BuffGain` */
  gain: int,
  /** Turns of the bearer. */
  rounds: int,
  /** Source and ratio of its value, as in `SkillEffectLO`. */
  source: int,
  ratio: int,
  /** `BuffOverlay`. `Yes` allows up to `layers` at once, `SkillIdNum` up to `layers` from each skill. */
  overlay: int,
  layers: int,
  /** `BuffDispel` */
  dispel: int,
  /** Empty: battles don't show it. */
  icon: string,
  name: localised,
  desc: localised,
}) {}

/** How battles show a buff, by its type. */
export class BuffResLO extends keyedTable({
  type: int,
  icon: string,
  modelId: string,
  effectPosition: int,
  /** Floats up when the buff is added. */
  jumpName: string,
  effectlayer: int,
  derma: json<readonly unknown[]>(),
}) {}
