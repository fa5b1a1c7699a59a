import type { Triple } from '#config/column/columns';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';

/** Number of pieces that the player can pay for; `price` is that of one. */
export function affordable(price: readonly Triple[]): number {
  const numbers = price.flatMap((cost) => {
    const owned = EntityDataLoader.Ins.getDataLoader(cost)?.hasNum ?? 0;
    return cost[2] > 0 ? Math.floor(owned / cost[2]) : [];
  });
  return Math.min(Number.POSITIVE_INFINITY, ...numbers);
}
