import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';

/** The price of one purchase: the first of its costs. */
export interface PriceRow {
  readonly costs: { readonly entites: ArrayLike<unknown> };
}

/** Maximum number of purchases at once if they are free. */
const MAX_FREE_PURCHASES = 99;

/** Prices that depend on the number of earlier purchases. The last price applies to all further ones. */
export class PriceLadder {
  private readonly prices = new Map<number, number>();
  /** The currency to pay with; undefined if there are no prices. */
  readonly currency: BaseEntityDataLoader | undefined;

  constructor(rows: Iterable<readonly [number: number, row: PriceRow]>) {
    for (const [number, { costs }] of rows) {
      const cost = costs.entites[0] as BaseEntityDataLoader | undefined;
      if (!cost) continue;
      this.prices.set(number, cost.num);
      if (number === 1) this.currency = cost;
    }
  }

  /** Number of purchases, up to `limit`, that the player can afford after `made` earlier ones. */
  affordable(made: number, limit: number): number {
    let budget = this.currency?.hasNum ?? 0;
    let count = 0;
    while (count < limit) {
      const number = made + count + 1;
      const price = this.price(number);
      if (budget < price) break;
      if (!this.prices.has(number)) {
        // All further purchases cost the same.
        return Math.min(limit, count + (price > 0 ? Math.floor(budget / price) : MAX_FREE_PURCHASES));
      }
      budget -= price;
      count++;
    }
    return Math.max(0, Math.min(count, limit));
  }

  /** Total price of `count` purchases after `made` earlier ones. */
  total(made: number, count: number): number {
    let sum = 0;
    for (let i = 1; i <= count; i++) {
      if (!this.prices.has(made + i)) return sum + (count - i + 1) * this.price(made + i);
      sum += this.price(made + i);
    }
    return sum;
  }

  private price(number: number): number {
    return this.prices.get(number) ?? this.prices.get(this.prices.size) ?? 0;
  }
}
