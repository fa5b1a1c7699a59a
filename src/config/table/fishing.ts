import { int, json, jsonText, type Pair, rewards, string, type Triple } from '../column/columns';
import { keyedTable } from '../keyedTable';
import { listTable } from '../listTable';

export class FishLO extends keyedTable({
  code: int,
  name: string,
  type: int,
  typeName: string,
  model: string,
  icon: string,
  color: int,
  sizeRage: json<readonly unknown[]>(),
  /** The first entry is the price. Empty: the fish can't be sold. */
  basePrice: json<readonly Triple[]>(),
  fishExp: json<readonly unknown[]>(),
  desc1: string,
  desc2: string,
  /** 0: the detail view moves the model left by half its width. */
  xoffset: int,
}) {}

export class FishTypeLO extends keyedTable({ type: int, name: string, fixValue: int }) {}

export class FishColorLO extends keyedTable({ type: int, name: string }) {}

export class FishEquipLO extends keyedTable({
  code: int,
  name: string,
  /** Rod, hook, line or float. */
  type: int,
  icon: string,
}) {}

/** One row for each level of each piece of gear. */
export class FishEquipUpgradeLO extends listTable({
  code: int,
  level: int,
  name: string,
  color: int,
  attr: json<readonly Pair[]>(),
  /** The task without which the gear stays at this level, or 0. */
  unlockTask: int,
  nextUnlockTask: int,
  /** The first entry is the price of the next level. */
  costs: json<readonly Triple[]>(),
}) {}

export class FishHandbookLO extends keyedTable({
  code: int,
  name: string,
  /** The fishing ground. */
  chapterId: int,
  chapterName: string,
  chapterPic: string,
  rewardAttr: json<readonly Pair[]>(),
  /** The fish of the entry. */
  fishCfg: json<readonly number[]>(),
}) {}

/** The box of each chapter. */
export class FishHandbookRewardLO extends keyedTable({ id: int, chapterId: int, reward: rewards }) {}

export class FishingAttrDescLO extends keyedTable({
  type: int,
  name: string,
  shortDesc: string,
  desc: string,
}) {}

/** The quality colour of each attribute's value. */
export class FishingAttrPoolLO extends keyedTable({ code: int, poolId: int }) {}

export class FishingBoxUpgradeLO extends keyedTable({
  level: int,
  /** Capacity for each type of fish. All levels list the types in the same order. */
  fishCfg: json<readonly (readonly [type: number, capacity: number])[]>(),
  costs: string,
}) {}

/** Levels of the fisher, from 1 without gaps. */
export class FishingExpLO extends keyedTable({
  level: int,
  name: string,
  /** 0 at the highest level. */
  exp: int,
  attr: json<readonly Pair[]>(),
  /** Tasks without which the fisher stays at this level. */
  taskList: jsonText<readonly number[]>(),
  nextUnlockTask: string,
}) {}

/** Fishing grounds, from 1 without gaps. */
export class FishingGroundLO extends keyedTable({
  id: int,
  name: string,
  /** Complete paths of the pictures. */
  icon: string,
  bg: string,
  unlockLevel: int,
}) {}
