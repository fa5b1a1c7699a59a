import type { Triple } from '#config/column/columns';
import { activityRule, type Due } from './activityRule';
import { any, flag, gifts, list, type Read, record, row, whole } from './reading';

/** The numbers under which both gifts of a step are claimed. */
export const freeOf = (step: number): number => 2 * step;
export const paidOf = (step: number): number => 2 * step + 1;

/** What a pass has at a level, a stage or a floor, and what of it was claimed. */
export interface PassStep {
  /** The level, stage or floor that it stands for. */
  readonly at: number;
  readonly free: readonly Triple[];
  readonly paid: readonly Triple[];
  readonly isBig: boolean;
  readonly isReached: boolean;
  readonly isFreeTaken: boolean;
  readonly isPaidTaken: boolean;
}

/** What can be claimed: the other side only once it is paid for. */
export const passDue = (steps: readonly PassStep[], isPurchase: boolean): Due[] =>
  steps
    .filter(({ isReached }) => isReached)
    .flatMap(({ at, free, paid, isFreeTaken, isPaidTaken }) => [
      ...(free.length && !isFreeTaken ? [[freeOf(at), free] as const] : []),
      ...(isPurchase && paid.length && !isPaidTaken ? [[paidOf(at), paid] as const] : []),
    ]);

const claimed = { isFreeTarget: flag, isBuyTarget: flag };
const common = {
  isPurchase: flag,
  /** 0: the first. */
  orderCode: whole,
  /** The goods that open the other side. */
  rechargeLevel: whole,
};

// --- by levels, which experience brings ---

const levelRow = row(
  whole /* order code */,
  ...[any, any, any],
  list(row(whole /* level */, gifts /* free */, gifts /* paid */, flag /* big */)),
  list(row(whole /* level */, whole /* experience from the one before */, gifts /* price */)),
  whole /* levels that come with the other side */,
  whole /* it is worth so many times its price */,
  whole /* days until levels can be bought */,
);
const levelData = record({
  ...common,
  level: whole,
  exp: whole,
  targeted: list(record({ level: whole, ...claimed })),
  triggerDt: whole,
});
export type LevelOrder = Read<typeof levelRow>;
export type LevelOrderData = Read<typeof levelData>;

/** The order that runs; lists that don't number theirs have them in their order. */
export const currentOrder = <R extends readonly [code: number, ...unknown[]]>(
  orders: readonly R[],
  orderCode: number,
): R | undefined => orders.find(([code]) => code === (orderCode || 1)) ?? orders[(orderCode || 1) - 1];

export const levelSteps = (order: LevelOrder | undefined, { level, targeted }: LevelOrderData): PassStep[] =>
  (order?.[4] ?? []).map(([at, free, paid, isBig]) => {
    const own = targeted.filter((one) => one.level === at);
    return {
      at,
      free,
      paid,
      isBig,
      isReached: level >= at,
      isFreeTaken: own.some(({ isFreeTarget }) => isFreeTarget),
      isPaidTaken: own.some(({ isBuyTarget }) => isBuyTarget),
    };
  });

export const levelOrder = activityRule(list(levelRow), levelData, (orders, data) =>
  passDue(levelSteps(currentOrder(orders, data.orderCode), data), data.isPurchase),
);

// --- by the stages of the adventure ---

const stageRow = row(
  whole /* order code */,
  ...[any, any],
  whole /* the stage that its news tell of */,
  any,
  whole /* old price */,
  list(any) /* help */,
);
const stageData = record({
  ...common,
  /** The stage that is fought for. */
  section: whole,
  rewardsConfs: list(row(whole /* stage */, gifts /* free */, gifts /* paid */)),
  targeted: list(record({ hangUpCode: whole, ...claimed })),
});
export type StageOrderData = Read<typeof stageData>;

export const stageSteps = ({ rewardsConfs, targeted }: StageOrderData, section: number): PassStep[] =>
  rewardsConfs.map(([at, free, paid]) => {
    const own = targeted.filter(({ hangUpCode }) => hangUpCode === at);
    return {
      at,
      free,
      paid,
      isBig: false,
      isReached: section >= at,
      isFreeTaken: own.some(({ isFreeTarget }) => isFreeTarget),
      isPaidTaken: own.some(({ isBuyTarget }) => isBuyTarget),
    };
  });

export const stageOrder = activityRule(list(stageRow), stageData, (_, data) =>
  passDue(stageSteps(data, data.section), data.isPurchase),
);

// --- by the floors of the tower ---

const floorRow = row(
  whole /* order code */,
  ...[any, any],
  whole /* floors that open it */,
  list(row(whole /* floor */, any, gifts /* paid */, flag /* big */)),
  whole /* it is worth so many times its price */,
);
const floorData = record({
  ...common,
  /** Those that are cleared. */
  floors: whole,
  targeted: list(record({ code: whole, isBuyTarget: flag })),
});
export type FloorOrder = Read<typeof floorRow>;
export type FloorOrderData = Read<typeof floorData>;

export const floorSteps = (
  order: FloorOrder | undefined,
  { targeted }: FloorOrderData,
  floors: number,
): PassStep[] =>
  (order?.[4] ?? []).map(([at, , paid, isBig]) => ({
    at,
    free: [],
    paid,
    isBig,
    isReached: floors >= at,
    isFreeTaken: false,
    isPaidTaken: targeted.some(({ code, isBuyTarget }) => code === at && isBuyTarget),
  }));

export const floorOrder = activityRule(list(floorRow), floorData, (orders, data) =>
  passDue(floorSteps(currentOrder(orders, data.orderCode), data, data.floors), data.isPurchase),
);
