import type { Triple } from '#config/column/columns';
import { amountsOf, type Rewards } from '#config/column/rewards';
import { PublicBuyCostLO, ShopLO, ShopWorkLO, VipLO } from '#config/table/shops';
import { Feature } from '#proxy/proto/CommonProto';
import { times } from './costs';

/** Maximum amount of one purchase, for goods without a limit. */
export const MAX_PURCHASE = 9999;

/** How many of a good a player may buy until the shop offers new ones. */
export const shopLimit = (goods: number): number => ShopLO.get(goods)?.limit?.[1] || MAX_PURCHASE;

/** The feature whose prices hold for the refreshes of a shop. */
export const refreshFeature = (shop: number): Feature =>
  ShopWorkLO.get(shop)?.moduleType || Feature.ShopMystical;

const pricesOf = (feature: number) => PublicBuyCostLO.store.filter(({ type }) => type === feature);

/** Price of the next purchase after `bought` ones. The last price in the list holds for all that follow. */
export function publicBuyCost(feature: number, bought: number): PublicBuyCostLO | undefined {
  const prices = pricesOf(feature);
  return prices[bought] ?? prices.at(-1);
}

/** Prices of the next `count` purchases, with one entry for all beyond the list. Empty if they can't be bought. */
export function publicBuyCosts(feature: number, bought: number, count: number): Triple[] {
  const prices = pricesOf(feature);
  const listed = prices.slice(bought, bought + count);
  const more = count - listed.length;
  const last = more > 0 ? prices.slice(-1) : [];
  return [
    ...listed.flatMap(({ costs }) => amountsOf(costs)),
    ...last.flatMap(({ costs }) => times(amountsOf(costs), more)),
  ];
}

/** Price of the next refresh of a shop; undefined after the day's last one. Their number rises with the VIP level. */
export function refreshCosts(shop: number, bought: number, vip: number): Rewards | undefined {
  const limit = VipLO.get(vip)?.refreshShopTimes ?? Number.POSITIVE_INFINITY;
  return bought < limit ? publicBuyCost(refreshFeature(shop), bought)?.costs : undefined;
}
