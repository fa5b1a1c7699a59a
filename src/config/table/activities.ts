import { int, json, jsonText, localised, string, type Triple, triples } from '../column/columns';
import { keyedTable } from '../keyedTable';
import type { HelpRow } from './helpRow';

export class ActivityElementLO extends keyedTable({
  code: int,
  help: jsonText<readonly HelpRow[]>(),
  /** The linked market activity, or lists of pictures and models. */
  element: jsonText<number | readonly (readonly string[])[]>(),
}) {}

/** How an activity is shown in its entrance. */
export class ActivityImgLO extends keyedTable({
  id: int,
  img_icon: jsonText<readonly string[]>(),
  /** One title, or one for each tab. */
  img_title: jsonText<readonly string[]>(),
  img_bg: string,
  img_item: string,
  des: string,
  priority: int,
  /** 0: not shown in any entrance. */
  inList: int,
  entrance: int,
  des_title: jsonText<readonly string[]>(),
}) {}

export class ActivityTaskLO extends keyedTable({
  code: int,
  /** The first number is the goal. */
  target: jsonText<readonly number[]>(),
  desc: localised,
  rewards: triples,
}) {}

export class HonorOrderLevelLO extends keyedTable({
  code: int,
  level: int,
  activityType: int,
  /** Total experience that the level needs. */
  exp: int,
  isRareRewards: int,
  heroCode: int,
  freeRewards: triples,
  payRewards: triples,
}) {}

/** What happens on a cell of the board. */
export class NewMagpieEventLO extends keyedTable({
  id: int,
  type: int,
  rewards: json<readonly Triple[]>(),
  gifts: json<readonly Triple[]>(),
  shop: json<readonly unknown[]>(),
  /** The first number is the buff's position in the activity's list, from 1. */
  buff: json<readonly number[]>(),
  color: int,
  chapterId: int,
  desc: string,
  image: string,
  question: string,
  /** Two answers, and what each gives and says. */
  option: json<readonly string[]>(),
  optionRewards: json<readonly (readonly Triple[])[]>(),
  rewardDesc: json<readonly string[]>(),
  activityType: int,
}) {}

export class NewMagpieLayerLO extends keyedTable({ id: int, chapterId: int, layerId: int }) {}
