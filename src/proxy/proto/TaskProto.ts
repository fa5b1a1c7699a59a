/*
 * Carries the player's task lists, the claims of their rewards and the score boxes of daily and
 * weekly tasks between client and server. Many requests name a task type, which their replies
 * don't repeat, so a reader of a reply has to take the type from the request. The reply to a claim
 * holds the reward together with the new state, while pushes bring the same state unasked. Fields
 * that several messages have in common sit in constants at the top, so a change to one of them
 * reaches each message built on it.
 */
import { map, message, optional, repeated } from '#runtime/codec/wire/message';
import { SClientCost_GameDef_S2C, SClientReward_GameDef_S2C } from './GameDefProto';

export * from './task/kinds';
export * from './task/TaskSubType';

/** `TaskType_Task_Enum` */
const kind = { type: optional(1, 'uint32') };

/**
 * The arrow delays the read of `Task_Task_S2C`, which is declared further down. Naming the class
 * directly would throw while the module loads.
 */
const tasks = { err: optional(1, 'int32'), tasks: repeated(2, () => Task_Task_S2C) };

/**
 * The tasks are field 3 here but field 2 in `tasks`, so the two sets can't replace each other or
 * be merged.
 */
const rewarded = {
  err: optional(1, 'int32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  tasks: repeated(3, () => Task_Task_S2C),
  clientCost: optional(4, () => SClientCost_GameDef_S2C),
};

/**
 * Box entries are scores, not positions: `[20, 40]` stands for the boxes at scores 20 and 40.
 */
const boxes = {
  /** The score that completed tasks have brought. */
  exp: optional(1, 'uint64'),
  /** The scores whose boxes have been opened. */
  boxTargeted: repeated(2, 'uint32'),
};

/** The scores whose boxes the player opens. */
const opening = { pros: repeated(1, 'uint32'), type: optional(2, 'uint32') };

/**
 * The type of the task isn't in here. A count and a rank also run in opposite directions: 5 is
 * ahead of 3 as a count but behind it as a rank, so `key` can't be compared without knowing the
 * task.
 */
export class Task_Task_S2C extends message({
  code: optional(1, 'uint32'),
  /** Progress: a count, or a rank. */
  key: optional(2, 'uint64'),
  /** The reward is claimed. */
  isTarget: optional(3, 'bool'),
  targetTimes: optional(4, 'uint32'),
}) {}

/** The achievement level. */
export class SecondAchievementTask_Task_S2C extends message({
  level: optional(1, 'uint32'),
  /** The levels whose reward is claimed. */
  levelTargeted: repeated(2, 'uint32'),
  /** Experience within the current level. */
  exp: optional(3, 'uint32'),
}) {}

export class GetTaskInfo_Task_C2S extends message({ ...kind, condKey: optional(2, 'uint32') }) {}

/**
 * Also the value type of the map in `GetTaskModuleInfoR_Task_S2C`, so a field added here appears
 * there too.
 */
export class GetTaskInfoR_Task_S2C extends message(tasks) {}

export class GetTaskReward_Task_C2S extends message({ ...kind, code: optional(2, 'uint32') }) {}

/**
 * Claiming one task and claiming many bring the same fields, so one way of applying the result
 * fits both.
 */
export class GetTaskRewardR_Task_S2C extends message(rewarded) {}

/** Tasks that have made progress. */
export class TaskP_Task_S2C extends message(tasks) {}

export class GetTaskDone_Task_C2S extends message(kind) {}

export class GetTaskDoneR_Task_S2C extends message(tasks) {}

/**
 * The list is field 1, as there is no `err`. Building this on `tasks` would move it to field 2.
 */
export class DoneTaskP_Task_S2C extends message({ tasks: repeated(1, () => Task_Task_S2C) }) {}

/**
 * Field 2 is called `id` here and `code` in the request for a single reward, so arguments can't be
 * passed from one to the other unchanged.
 */
export class GetTaskAllReward_Task_C2S extends message({ ...kind, id: optional(2, 'uint32') }) {}

export class GetTaskAllRewardR_Task_S2C extends message(rewarded) {}

export class GetSecondAchievementTask_Task_C2S extends message({}) {}

export class GetSecondAchievementTaskR_Task_S2C extends message({
  err: optional(1, 'int32'),
  secondAchievementTask: optional(2, () => SecondAchievementTask_Task_S2C),
}) {}

/**
 * One level per request. With `levelTargeted` at `[1, 2]`, the reward of level 3 is still
 * unclaimed.
 */
export class GetSecondAchievementLevelReward_Task_C2S extends message({ level: optional(1, 'uint32') }) {}

export class GetSecondAchievementLevelRewardR_Task_S2C extends message({
  err: optional(1, 'int32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  secondAchievementTask: optional(3, () => SecondAchievementTask_Task_S2C),
}) {}

/**
 * A message of its own, as two replies carry it: the query as `info` in field 2, the claim as
 * `targetTask` in field 3.
 */
export class STargetTask_Task_S2C extends message({ chapterTargeted: repeated(1, 'uint32') }) {}

export class GetTargetTaskInfo_Task_C2S extends message(kind) {}

export class GetTargetTaskInfoR_Task_S2C extends message({
  err: optional(1, 'int32'),
  info: optional(2, () => STargetTask_Task_S2C),
}) {}

export class GetTargetTaskChapterReward_Task_C2S extends message({
  ...kind,
  chapterCode: optional(2, 'uint32'),
}) {}

export class GetTargetTaskChapterRewardR_Task_S2C extends message({
  err: optional(1, 'int32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  targetTask: optional(3, () => STargetTask_Task_S2C),
}) {}

/**
 * Has the same fields as `WeekTask_Task_S2C`, so the type checker accepts either in place of the
 * other.
 */
export class DailyTask_Task_S2C extends message(boxes) {}

export class GetDailyTask_Task_C2S extends message(kind) {}

export class GetDailyTaskR_Task_S2C extends message({
  err: optional(1, 'int32'),
  dailyTask: optional(2, () => DailyTask_Task_S2C),
}) {}

/**
 * `pros` is a list, so one request can open several boxes. The type is field 2 here, which is why
 * `kind` with its field 1 isn't used.
 */
export class ReceieveDailyTaskBoxReward_Task_C2S extends message(opening) {}

export class ReceieveDailyTaskBoxRewardR_Task_S2C extends message({
  err: optional(1, 'int32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  dailyTask: optional(3, () => DailyTask_Task_S2C),
}) {}

/**
 * Unlike the reply to the query, the push names its type, as no request exists to take it from.
 * Its `err` is unsigned, that of the reply signed.
 */
export class DailyTaskP_Task_S2C extends message({
  err: optional(1, 'uint32'),
  dailyTask: optional(2, () => DailyTask_Task_S2C),
  type: optional(3, 'uint32'),
}) {}

export class WeekTask_Task_S2C extends message(boxes) {}

export class GetWeekTask_Task_C2S extends message(kind) {}

export class GetWeekTaskR_Task_S2C extends message({
  err: optional(1, 'int32'),
  weekTask: optional(2, () => WeekTask_Task_S2C),
}) {}

export class ReceieveWeekTaskBoxReward_Task_C2S extends message(opening) {}

export class ReceieveWeekTaskBoxRewardR_Task_S2C extends message({
  err: optional(1, 'int32'),
  clientReward: optional(2, () => SClientReward_GameDef_S2C),
  weekTask: optional(3, () => WeekTask_Task_S2C),
}) {}

export class WeekTaskP_Task_S2C extends message({
  err: optional(1, 'uint32'),
  weekTask: optional(2, () => WeekTask_Task_S2C),
  type: optional(3, 'uint32'),
}) {}

export class SecondAchievementTaskP_Task_S2C extends message({
  err: optional(1, 'uint32'),
  secondAchievementTask: optional(2, () => SecondAchievementTask_Task_S2C),
}) {}

/** Asks for all data about tasks at once. */
export class GetTaskModuleInfo_Task_C2S extends message({}) {}

/**
 * Each map entry is a whole reply with an `err` of its own, apart from the one in field 1. The
 * chapters of `STargetTask_Task_S2C` aren't among the fields and come with
 * `GetTargetTaskInfoR_Task_S2C`.
 */
export class GetTaskModuleInfoR_Task_S2C extends message({
  err: optional(1, 'uint32'),
  /** By `TaskType_Task_Enum`. */
  tasks: map(2, 'uint32', () => GetTaskInfoR_Task_S2C),
  dailyTask: optional(3, () => DailyTask_Task_S2C),
  weekTask: optional(4, () => WeekTask_Task_S2C),
  secondAchievementTask: optional(5, () => SecondAchievementTask_Task_S2C),
}) {}

/** Replaces a fishing order with another one. */
export class ReplaceFishTask_Task_C2S extends message({ ...kind, code: optional(2, 'uint32') }) {}

/**
 * Neither `tasks` nor `rewarded` fits: `err` is unsigned, and the cost is field 3 instead of 4.
 */
export class ReplaceFishTaskR_Task_S2C extends message({
  err: optional(1, 'uint32'),
  tasks: repeated(2, () => Task_Task_S2C),
  clientCost: optional(3, () => SClientCost_GameDef_S2C),
}) {}
