import type { BaseEntityDataLoader } from '#framework/service/entity/BaseEntityDataLoader';

/** The price of one purchase: the first of its costs. */
export interface PriceRow {
  readonly costs: { readonly entites: ArrayLike<unknown> };
}

/** What costs nothing has no end of its own. */
const FREE_AT_ONCE = 99;

/** Prices that follow the number of the purchase. The last one holds for all that come after. */
export class PriceLadder {
  private readonly prices = new Map<number, number>();
  /** What is paid with, and how much of it the player has. Nothing when there are no prices. */
  readonly currency: BaseEntityDataLoader | undefined;

  constructor(rows: Iterable<readonly [number: number, row: PriceRow]>) {
    for (const [number, { costs }] of rows) {
      const cost = costs.entites[0] as BaseEntityDataLoader | undefined;
      if (!cost) continue;
      this.prices.set(number, cost.num);
      if (number === 1) this.currency = cost;
    }
  }

  /** How many more purchases the player can pay for, up to a limit, when some have been made. */
  affordable(made: number, limit: number): number {
    let budget = this.currency?.hasNum ?? 0;
    let count = 0;
    while (count < limit) {
      const number = made + count + 1;
      const price = this.price(number);
      if (budget < price) break;
      if (!this.prices.has(number)) {
        // From here on all cost the same.
        return Math.min(limit, count + (price > 0 ? Math.floor(budget / price) : FREE_AT_ONCE));
      }
      budget -= price;
      count++;
    }
    return Math.max(0, Math.min(count, limit));
  }

  /** What so many purchases cost together. */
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
