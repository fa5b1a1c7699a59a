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

/** What the next purchase costs when so many have been made; nothing: there are no more. */
export const publicBuyCost = (feature: number, bought: number): PublicBuyCostLO | undefined =>
  PublicBuyCostLO.store.find(({ type, num }) => type === feature && num === bought + 1);

/** The same for the refreshes of a shop. How many there are on a day is a privilege. */
export function refreshCosts(shop: number, bought: number, vip: number): Rewards | undefined {
  const most = VipLO.get(vip)?.refreshShopTimes ?? Number.POSITIVE_INFINITY;
  return bought < most ? publicBuyCost(refreshFeature(shop), bought)?.costs : undefined;
}
