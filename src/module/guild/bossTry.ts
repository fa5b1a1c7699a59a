import type { Triple } from '#config/column/columns';
import { amountsOf } from '#config/column/rewards';
import { Feature } from '#proxy/proto/CommonProto';
import { publicBuyCost } from '#rules/growth/shops';
import { bossTries } from '#rules/guild/bossTries';

/** How the next fight with the guild's boss is paid. */
export enum TryKind {
  Free = 0,
  /** A try that was bought before. */
  Paid = 1,
  Buy = 2,
  Ticket = 3,
  /** No try is left today. */
  None = 4,
}

export interface BossTry {
  readonly kind: TryKind;
  readonly used: number;
  readonly total: number;
  readonly price?: Triple;
}

/** `num`: remaining tries; `purchasedNum`: tries bought today. */
export function nextTry(info: { num?: number; purchasedNum?: number } | undefined, tickets: number): BossTry {
  const { num = 0, purchasedNum = 0 } = info ?? {};
  const { free, forSale } = bossTries();
  const count = { used: Math.max(0, free + purchasedNum - num), total: free + forSale + tickets };
  if (num > 0) return { ...count, kind: purchasedNum ? TryKind.Paid : TryKind.Free };
  const price = purchasedNum < forSale && publicBuyCost(Feature.GuildTranscript, purchasedNum)?.costs;
  if (price) return { ...count, kind: TryKind.Buy, price: amountsOf(price)[0] };
  return { ...count, kind: tickets > 0 ? TryKind.Ticket : TryKind.None };
}
