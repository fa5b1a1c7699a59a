import type { Triple } from '#config/column/columns';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import type { PassStep } from '#rules/activities/warOrders';

const { AVAILABLE, GO_RECHARGE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;

/** Row of a pass's list with one step. `status` and `rewards` are those of the premium side. */
export interface OrderRow {
  readonly activityCode: number;
  /** The level, stage or floor. */
  readonly id: number;
  /** Number to show instead of `id`. */
  readonly label?: number;
  readonly title: string;
  readonly status: REWARD_STATUS;
  readonly rewards: readonly Triple[];
  readonly ext: {
    /** Status of the free side; `rewards` are its gifts. */
    readonly status: REWARD_STATUS;
    readonly rewards: readonly Triple[];
    readonly orderCode: number;
    readonly isPurchase: boolean;
    readonly isBigReward: boolean;
    /** Whether the row is pinned beside the list, where it has no button. */
    readonly isEnd: boolean;
  };
  btnFunc(row: OrderRow): void;
}

type Claim = (row: OrderRow) => void;

/** Returns the sorted rows of a pass. `isPurchase`: the premium side is bought. `isOneSided`: there is no free side. */
export function orderRows(
  activityCode: number,
  steps: readonly PassStep[],
  { isPurchase, orderCode }: { isPurchase: boolean; orderCode: number },
  btnFunc: Claim,
  isOneSided = false,
): OrderRow[] {
  const stateOf = (isReached: boolean, isTaken: boolean) =>
    isTaken ? RECEIVED : isReached ? AVAILABLE : UNAVAILABLE;
  return steps
    .map(({ at, free, paid, isBig, isReached, isFreeTaken, isPaidTaken }): OrderRow => {
      const isClosed = !isPurchase && !isOneSided;
      return {
        activityCode,
        id: at,
        title: '',
        rewards: paid,
        btnFunc,
        status: isClosed ? GO_RECHARGE : stateOf(isReached, isPaidTaken),
        ext: {
          rewards: free,
          orderCode: orderCode || 1,
          isPurchase,
          isBigReward: isBig,
          isEnd: false,
          status: stateOf(isReached, isFreeTaken || (isOneSided && isPaidTaken)),
        },
      };
    })
    .sort((a, b) => a.id - b.id);
}

/** Whether the row has a gift to claim. */
export const isReady = ({ status, ext }: OrderRow): boolean =>
  status === AVAILABLE || ext.status === AVAILABLE;

/** Index of the first row with a gift to claim, else of the first that isn't completed. -1: all are completed. */
export function targetOf(rows: readonly OrderRow[]): number {
  const ready = rows.findIndex(isReady);
  // Without the premium side, a row counts as completed when its free gift is claimed.
  const isDone = ({ status, ext }: OrderRow) =>
    ext.status === RECEIVED && (status === RECEIVED || status === GO_RECHARGE);
  return ready >= 0 ? ready : rows.findIndex((row) => !isDone(row));
}

/** Number of claimed gifts. */
export const claimedIn = (rows: readonly OrderRow[]): number =>
  rows.flatMap(({ status, ext }) => [status, ext.status]).filter((status) => status === RECEIVED).length;

/** Returns the row with the next big gift below the visible ones, or with the last big gift of all. */
export function pinnedOf(rows: readonly OrderRow[], endShowIndex: number): OrderRow | undefined {
  const isBig = ({ ext }: OrderRow) => ext.isBigReward;
  const next = rows.slice(Math.max(0, endShowIndex - 1)).find(isBig) ?? rows.findLast(isBig);
  return next && { ...next, ext: { ...next.ext, isEnd: true } };
}
