import type { Triple } from '#config/column/columns';
import { EntityType } from '#proxy/proto/CommonProto';

/** Entity type, code and amount of each thing that a step takes. */
export type Costs = readonly Triple[];
/** How many of a thing the player has. */
export type Holding = (type: number, code: number) => number;

export const canPay = (costs: Costs, held: Holding): boolean =>
  costs.every(([type, code, num]) => held(type, code) >= num);

/** Red dots call for what is free. What is for sale never lights one. */
export const isForSale = (costs: Costs): boolean =>
  costs.some(([type]) => type === EntityType.EEntityTypeMoney);

/** Each thing once, in the order in which it is first named. */
export function sumUp(costs: Iterable<Triple>): Triple[] {
  const byThing = new Map<string, Triple>();
  for (const [type, code, num] of costs) {
    const key = `${type}_${code}`;
    byThing.set(key, [type, code, num + (byThing.get(key)?.[2] ?? 0)]);
  }
  return [...byThing.values()];
}

/** What one tap offers. */
export interface Offer {
  /** Levels to gain, at least 1. */
  readonly upLevel: number;
  readonly cost: Triple[];
}

/** So many levels a tap can bring. */
const BATCHES = [1, 5, 10, 50];

/**
 * The largest of these batches that ends below the cap and can be paid; otherwise one level, paid for or not.
 * `costsAt` tells what the step up from a level takes.
 */
export function offer(
  from: number,
  cap: number,
  costsAt: (level: number) => Costs,
  held: Holding,
  batches: readonly number[] = BATCHES,
): Offer {
  let best: Offer = { upLevel: batches[0], cost: [...costsAt(from)] };
  let sum: Triple[] = [];
  const most = Math.min(cap - from, batches[batches.length - 1]);
  for (let count = 1; count <= most; count++) {
    sum = sumUp([...sum, ...costsAt(from + count - 1)]);
    if (!canPay(sum, held)) break;
    if (batches.includes(count)) best = { upLevel: count, cost: sum };
  }
  return best;
}
