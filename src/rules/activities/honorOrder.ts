import { ActivityTaskLO, HonorOrderLevelLO } from '#config/table/activities';
import { readJson } from '#runtime/readJson';
import { activityRule } from './activityRule';
import { any, columns, flag, list, type Read, record, whole } from './reading';
import { type PassStep, passDue } from './warOrders';

const data = record({
  level: whole,
  /** Total experience earned. */
  exp: whole,
  wasBought: flag,
  /** Rows whose rewards were claimed. */
  normalRecord: list(whole),
  honorRecord: list(whole),
});
export type HonorData = Read<typeof data>;

/** The levels of the pass, each with its row. Only the first free reward of a row counts. */
export const honorSteps = (
  activity: number,
  { level, normalRecord, honorRecord }: HonorData,
): (PassStep & { readonly row: HonorOrderLevelLO })[] =>
  HonorOrderLevelLO.store
    .getValues()
    .filter(({ activityType }) => activityType === activity)
    .map((row) => ({
      row,
      at: row.code,
      isBig: row.isRareRewards > 0,
      isReached: level >= row.level,
      free: readJson(row.freeRewards).slice(0, 1),
      paid: readJson(row.payRewards),
      isFreeTaken: normalRecord.includes(row.code),
      isPaidTaken: honorRecord.includes(row.code),
    }));

/** `activity` is the code of the activity whose rows are used. */
export const honorOrder = (activity: number) =>
  activityRule(columns(any, { goods: whole } /* that unlock the paid rewards */), data, (_, data) =>
    passDue(honorSteps(activity, data), data.wasBought),
  );

/** A challenge and the player's progress in it. */
interface HonorTask {
  readonly row: ActivityTaskLO;
  readonly progress: number;
  readonly isReady: boolean;
  readonly isTaken: boolean;
}

const taskConfig = columns({ codes: list(whole) } /* of the tasks */);
const taskData = record({ taskL: list(record({ code: whole, key: whole, isTarget: flag })) });

export const honorTasks = (
  { codes }: Read<typeof taskConfig>,
  { taskL }: Read<typeof taskData>,
): HonorTask[] =>
  codes.flatMap((code) => {
    const row = ActivityTaskLO.get(code);
    if (!row) return [];
    const { key: progress = 0, isTarget: isTaken = false } = taskL.findLast((one) => one.code === code) ?? {};
    return { row, progress, isTaken, isReady: !isTaken && progress >= (readJson(row.target)[0] ?? 0) };
  });

export const honorOrderTasks = activityRule(taskConfig, taskData, (config, data) =>
  honorTasks(config, data)
    .filter(({ isReady }) => isReady)
    .map(({ row }) => [row.code, readJson(row.rewards)]),
);
