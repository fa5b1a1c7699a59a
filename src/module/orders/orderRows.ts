import { REWARD_STATUS } from '#core/constant/gameCodes';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import type { PassStep } from '#rules/activities/warOrders';

const { AVAILABLE, GO_RECHARGE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;

/** A step of an order as its list shows it. `status` and `rewards` are those of the side that is paid for. */
export interface OrderRow {
  readonly activityCode: number;
  /** The level, stage or floor. */
  readonly id: number;
  /** In place of that, what stands on its disc. */
  readonly label?: number;
  readonly title: string;
  readonly status: REWARD_STATUS;
  readonly rewards: readonly EntityTriple[];
  readonly ext: {
    /** Of the free side. */
    readonly status: REWARD_STATUS;
    readonly rewards: readonly EntityTriple[];
    readonly orderCode: number;
    readonly isPurchase: boolean;
    readonly isBigReward: boolean;
    /** It is pinned above or below the list, and has no button. */
    readonly isEnd: boolean;
  };
  btnFunc(row: OrderRow): void;
}

type Claim = (row: OrderRow) => void;

/** The steps in their order. `isPurchase`: the other side is open; `isOneSided`: nobody else gets anything. */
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

/** Whether something of it can be claimed now. */
export const isReady = ({ status, ext }: OrderRow): boolean =>
  status === AVAILABLE || ext.status === AVAILABLE;

/** What the player looks for: the first that he can claim, else the first that isn't done. -1: all is done. */
export function targetOf(rows: readonly OrderRow[]): number {
  const ready = rows.findIndex(isReady);
  // What must be paid for first keeps nobody at the steps behind him.
  const isDone = ({ status, ext }: OrderRow) =>
    ext.status === RECEIVED && (status === RECEIVED || status === GO_RECHARGE);
  return ready >= 0 ? ready : rows.findIndex((row) => !isDone(row));
}

/** The big gift that is pinned beside a list: the next one ahead, else the last of all. */
export function pinnedOf(rows: readonly OrderRow[], endShowIndex: number): OrderRow | undefined {
  const isBig = ({ ext }: OrderRow) => ext.isBigReward;
  const next = rows.slice(Math.max(0, endShowIndex - 1)).find(isBig) ?? rows.findLast(isBig);
  return next && { ...next, ext: { ...next.ext, isEnd: true } };
}
