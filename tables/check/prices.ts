import type { Triple } from '#config/column/columns';
import { amountsOf } from '#config/column/rewards';
import { PublicBuyCostLO, RefreshShopLO, ShopLO, ShopWorkLO, VipLO, VipUpgradeLO } from '#config/table/shops';
import { DailyTaskBoxRewardLO, TaskLO } from '#config/table/tasks';
import { Feature } from '#proxy/proto/CommonProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { claimable, earn } from '#rules/growth/earnings';
import { openingStage } from '#rules/growth/openings';

const DAY = 24 * 60;
/** Maximum days that a player may have to save for one purchase. */
const MAX_SAVING_DAYS = 7;

/** Goods that take too long to save for when their shop opens, except for those that cost fish coins. */
export function unaffordableGoods(): string[] {
  const dailyTasks = TaskLO.store.getValues().filter(({ type }) => type === TaskType.Daily);
  const daily = [...dailyTasks, ...DailyTaskBoxRewardLO.store].flatMap(({ rewards }) => amountsOf(rewards));
  return ShopLO.store.getValues().flatMap(({ id, type, costs }) => {
    const opened = openingStage(ShopWorkLO.get(type)?.moduleType ?? 0);
    const stage = Math.max(1, opened, RefreshShopLO.get(id)?.showUnlock ?? 0);
    const income = claimable(earn({}, stage, DAY)).concat(daily);
    return amountsOf(costs)
      .filter(([, code]) => code !== Currency.EPropertyTypeFishGold)
      .map((cost) => ({ cost, days: cost[2] / sumOf(income, cost) }))
      .filter(({ days }) => days > MAX_SAVING_DAYS)
      .map(({ cost, days }) => `goods ${id} cost ${cost[2]}, which takes ${days.toFixed()} days to save`);
  });
}

/** Purchases that a VIP level allows and that have no price. */
export function missingPrices(): string[] {
  const priced = (feature: Feature) =>
    [...PublicBuyCostLO.store].filter(({ type }) => type === feature).length;
  const shown = VipLO.store.getValues().filter(({ level }) => VipUpgradeLO.get(level));
  const allowed = [
    [Feature.TouchGoldHand, Math.max(...shown.map((row) => row.touchGoldBuyTimes))],
    [Feature.ShopMystical, Math.max(...shown.map((row) => row.refreshShopTimes))],
  ] as const;
  return allowed
    .filter(([feature, limit]) => priced(feature) < limit)
    .map(([feature, limit]) => `${Feature[feature]} has ${priced(feature)} prices for ${limit} purchases`);
}

const sumOf = (list: readonly Triple[], [type, code]: Triple) =>
  list.reduce((sum, entry) => sum + (entry[0] === type && entry[1] === code ? entry[2] : 0), 0);
