import type { Triple } from '#config/column/columns';
import type { Rewards } from '#config/column/rewards';
import { PublicBuyCostLO, ShopLO, ShopWorkLO, VipLO } from '#config/table/shops';
import { Feature } from '#proxy/proto/CommonProto';

/** What can be bought of a good that has no limit, at once. */
export const MOST_AT_ONCE = 9999;

/** How many of a good a player may buy until the shop has new ones. */
export const shopLimit = (goods: number): number => ShopLO.get(goods)?.limit?.[1] || MOST_AT_ONCE;

/** The feature that prices the refreshes of a shop. */
export const refreshFeature = (shop: number): Feature =>
  ShopWorkLO.get(shop)?.moduleType || Feature.ShopMystical;

const pricesOf = (feature: number) => PublicBuyCostLO.store.filter(({ type }) => type === feature);

/** What the next purchase costs when so many have been made: the last price holds for all that follow. */
export function publicBuyCost(feature: number, bought: number): PublicBuyCostLO | undefined {
  const prices = pricesOf(feature);
  return prices[bought] ?? prices.at(-1);
}

/** What the next so many cost: by listed price, and once for all that follow. Nothing: they aren't for sale. */
export function publicBuyCosts(feature: number, bought: number, count: number): Triple[] {
  const prices = pricesOf(feature);
  const listed = prices.slice(bought, bought + count);
  const more = count - listed.length;
  const times = (factor: number) => (row: PublicBuyCostLO) =>
    [...row.costs.entites].map(({ type, code, num }): Triple => [type, code, num * factor]);
  return [...listed.flatMap(times(1)), ...(more > 0 ? prices.slice(-1).flatMap(times(more)) : [])];
}

/** The same for the refreshes of a shop. How many there are on a day is a privilege. */
export function refreshCosts(shop: number, bought: number, vip: number): Rewards | undefined {
  const most = VipLO.get(vip)?.refreshShopTimes ?? Number.POSITIVE_INFINITY;
  return bought < most ? publicBuyCost(refreshFeature(shop), bought)?.costs : undefined;
}
