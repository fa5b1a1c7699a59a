import type { Triple } from '#config/column/columns';
import { EntityType } from '#proxy/proto/CommonProto';

/** Entity type, code and amount of each thing that a step takes. */
export type Costs = readonly Triple[];
/** Returns how much of a thing the player has. */
export type Holding = (type: number, code: number) => number;

export const canPay = (costs: Costs, held: Holding): boolean =>
  costs.every(([type, code, num]) => held(type, code) >= num);

/** Whether a step costs money. Red dots never point to such a step. */
export const isForSale = (costs: Costs): boolean =>
  costs.some(([type]) => type === EntityType.EEntityTypeMoney);

/** Adds up the amounts of each thing. Things keep the order in which they first appear. */
export function sumUp(costs: Iterable<Triple>): Triple[] {
  const byThing = new Map<string, Triple>();
  for (const [type, code, num] of costs) {
    const key = `${type}_${code}`;
    byThing.set(key, [type, code, num + (byThing.get(key)?.[2] ?? 0)]);
  }
  return [...byThing.values()];
}

/** Multiplies each amount. */
export const times = (costs: Costs, factor: number): Triple[] =>
  costs.map(([type, code, num]) => [type, code, num * factor]);

/** What one tap on an upgrade button does and costs. */
export interface Offer {
  /** Levels to gain, at least 1. */
  readonly upLevel: number;
  readonly cost: Triple[];
}

/** Numbers of levels that one tap can bring. */
const BATCHES = [1, 5, 10, 50];

/**
 * Offers the largest batch of levels that stays within the cap and can be paid; otherwise one level, whether it can be
 * paid or not. `costsAt` returns the costs of the step up from a level.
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
  const maxLevels = Math.min(cap - from, batches[batches.length - 1]);
  for (let count = 1; count <= maxLevels; count++) {
    sum = sumUp([...sum, ...costsAt(from + count - 1)]);
    if (!canPay(sum, held)) break;
    if (batches.includes(count)) best = { upLevel: count, cost: sum };
  }
  return best;
}
