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
 * paid or not. `costsAt` returns the costs of the step up from a level. With several `taps`, the result sums up their
 * offers, each made after the one before, as far as they can be paid.
 */
export function offer(
  from: number,
  cap: number,
  costsAt: (level: number) => Costs,
  held: Holding,
  taps = 1,
  batches: readonly number[] = BATCHES,
): Offer {
  let total = offerOnce(from, cap, costsAt, held, batches);
  for (let tap = 1; tap < taps && from + total.upLevel < cap; tap++) {
    const left = leftAfter(total.cost, held);
    const { upLevel, cost } = offerOnce(from + total.upLevel, cap, costsAt, left, batches);
    if (!canPay(cost, left)) break;
    total = { upLevel: total.upLevel + upLevel, cost: sumUp([...total.cost, ...cost]) };
  }
  return total;
}

/** Returns how much the player has after he has paid. */
const leftAfter =
  (paid: Costs, held: Holding): Holding =>
  (type, code) =>
    held(type, code) - (paid.find((cost) => cost[0] === type && cost[1] === code)?.[2] ?? 0);

function offerOnce(
  from: number,
  cap: number,
  costsAt: (level: number) => Costs,
  held: Holding,
  batches: readonly number[],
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
