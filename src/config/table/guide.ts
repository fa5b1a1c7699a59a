import { int, jsonText, listOf, localised, string, vector } from '../column/columns';
import { keyedTable } from '../keyedTable';
import type { HelpRow } from './helpRow';

/** A tutorial. The conditions are expressions, as in its steps. */
export class GuideFlowLO extends keyedTable({
  id: int,
  order: int,
  /** Rows of `GuideStepLO`. */
  steps: listOf(int),
  /** When it may run, and when there is nothing left to show. */
  condition: string,
  finish: string,
}) {}

export class GuideStepLO extends keyedTable({
  id: int,
  condition: string,
  target: string,
  /** Expression for the area to touch. */
  toucharea: string,
  /** Runs when the step is shown. */
  operation: string,
  /** Bits that features test. */
  lockID: int,
  /** 1 to 3: a finger taps the area. */
  guideType: int,
  /** Story that is told before the step; 0: none. */
  storyID: int,
  /** Offset of the area. */
  offset: vector,
  /** Text beside the area, and its offset. */
  tips: jsonText<
    readonly [] | readonly [isShown: unknown, text: string, shift?: readonly [x: number, y: number]]
  >(),
}) {}

/** Lines of the stories. */
export class StorySubLO extends keyedTable({
  id: int,
  npcName: string,
  /** "%name%" stands for the player. */
  content: string,
  /** The speaker's side: 1 the first, others the second. */
  flipX: int,
  npcUrl: string,
  quality: int,
  voice: string,
}) {}

/** Help by feature, or by activity code + 100000. */
export class ModuleHelpLO extends keyedTable({ id: int, content: jsonText<readonly HelpRow[]>() }) {}

/** Features that are announced when they open. */
export class ModuleOpenLO extends keyedTable({
  id: int,
  moduleId: int,
  isOpen: int,
  name: localised,
  desc: localised,
  pic: string,
  /** Screens on which it is announced, and where the picture flies on each: parts with "#" between them. */
  flyView: jsonText<readonly string[]>(),
  flyPos: jsonText<readonly string[]>(),
}) {}

/** What opens a feature, or an activity by its code + 100000. Without a row it is open. */
export class UnlockLO extends keyedTable({
  id: int,
  /** Unlock kind and its values. */
  condition: jsonText<readonly unknown[]>(),
}) {}

type Time = readonly [hour: number, minute: number, second: number];

/** When features are open. */
export class EntranceTimeLO extends keyedTable({
  id: int,
  moduleId: int,
  imgBg: string,
  rewards: string,
  /** From, to, and the weekdays, 1 to 7. */
  timeConfig: jsonText<readonly (readonly [open: Time, close: Time, weekdays?: readonly number[]])[]>(),
  timeGaoLiang: string,
  desc: string,
}) {}
