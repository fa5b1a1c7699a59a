import type { Triple } from '#config/column/columns';
import { activityRule, type Due } from './activityRule';
import { any, columns, flag, gifts, help, list, type Read, record, whole } from './reading';

/** Claim numbers of a step's free and paid rewards. */
export const freeOf = (step: number): number => 2 * step;
export const paidOf = (step: number): number => 2 * step + 1;

/** The rewards of a pass for a level, a stage or a floor, and which of them were claimed. */
export interface PassStep {
  /** The level, stage or floor that the step requires. */
  readonly at: number;
  readonly free: readonly Triple[];
  readonly paid: readonly Triple[];
  readonly isBig: boolean;
  readonly isReached: boolean;
  readonly isFreeTaken: boolean;
  readonly isPaidTaken: boolean;
}

/** The rewards that can be claimed. Paid ones need the purchase. */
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
  /** 0 also means the first. */
  orderCode: whole,
  /** The goods that unlock the paid rewards. */
  rechargeLevel: whole,
};

// --- passes for levels, which experience brings ---

const levelRow = columns(
  { code: whole },
  any,
  any,
  any,
  { steps: list(columns({ level: whole }, { free: gifts }, { paid: gifts }, { isBig: flag })) },
  {
    levels: list(
      columns(
        { level: whole },
        { exp: whole } /* needed from the level before */,
        { price: gifts } /* of the level */,
      ),
    ),
  },
  { granted: whole } /* levels that come with the purchase */,
  { worth: whole } /* value as a multiple of the price */,
  { wait: whole } /* days until levels can be bought */,
);
const levelData = record({
  ...common,
  level: whole,
  exp: whole,
  targeted: list(record({ level: whole, ...claimed })),
  triggerDt: whole,
});
export type LevelOrder = Read<typeof levelRow>;
type LevelOrderData = Read<typeof levelData>;

/** The current pass of a list. Where passes have no numbers, their places in the list count. */
export const currentOrder = <R extends { readonly code: number }>(
  orders: readonly R[],
  orderCode: number,
): R | undefined => orders.find(({ code }) => code === (orderCode || 1)) ?? orders[(orderCode || 1) - 1];

export const levelSteps = (order: LevelOrder | undefined, { level, targeted }: LevelOrderData): PassStep[] =>
  (order?.steps ?? []).map(({ level: at, free, paid, isBig }) => {
    const claims = targeted.filter((one) => one.level === at);
    return {
      at,
      free,
      paid,
      isBig,
      isReached: level >= at,
      isFreeTaken: claims.some(({ isFreeTarget }) => isFreeTarget),
      isPaidTaken: claims.some(({ isBuyTarget }) => isBuyTarget),
    };
  });

export const levelOrder = activityRule(list(levelRow), levelData, (orders, data) =>
  passDue(levelSteps(currentOrder(orders, data.orderCode), data), data.isPurchase),
);

// --- passes for stages of the adventure ---

const stageRow = columns(
  { code: whole },
  any,
  any,
  { lastStage: whole } /* named in the pass's announcement */,
  any,
  { oldPrice: whole },
  { help },
);
const stageData = record({
  ...common,
  /** The highest stage that the player has reached. */
  section: whole,
  rewardsConfs: list(columns({ stage: whole }, { free: gifts }, { paid: gifts })),
  targeted: list(record({ hangUpCode: whole, ...claimed })),
});
export type StageOrderData = Read<typeof stageData>;

export const stageSteps = ({ rewardsConfs, targeted }: StageOrderData, section: number): PassStep[] =>
  rewardsConfs.map(({ stage: at, free, paid }) => {
    const claims = targeted.filter(({ hangUpCode }) => hangUpCode === at);
    return {
      at,
      free,
      paid,
      isBig: false,
      isReached: section >= at,
      isFreeTaken: claims.some(({ isFreeTarget }) => isFreeTarget),
      isPaidTaken: claims.some(({ isBuyTarget }) => isBuyTarget),
    };
  });

export const stageOrder = activityRule(list(stageRow), stageData, (_, data) =>
  passDue(stageSteps(data, data.section), data.isPurchase),
);

// --- passes for floors of the tower ---

const floorRow = columns(
  { code: whole },
  any,
  any,
  { opensAt: whole } /* number of cleared floors */,
  { steps: list(columns({ floor: whole }, any, { paid: gifts }, { isBig: flag })) },
  { worth: whole } /* value as a multiple of the price */,
);
const floorData = record({
  ...common,
  /** Number of cleared floors. */
  floors: whole,
  targeted: list(record({ code: whole, isBuyTarget: flag })),
});
type FloorOrder = Read<typeof floorRow>;
export type FloorOrderData = Read<typeof floorData>;

export const floorSteps = (
  order: FloorOrder | undefined,
  { targeted }: FloorOrderData,
  floors: number,
): PassStep[] =>
  (order?.steps ?? []).map(({ floor: at, paid, isBig }) => ({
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
