import { int, jsonText, listOf, localised, type Pair, rewards, string } from '../column/columns';
import { keyedTable } from '../keyedTable';
import { listTable } from '../listTable';

export class ShopLO extends keyedTable({
  id: int,
  type: int,
  name: localised,
  /** The first entry is what is sold. */
  reward: rewards,
  /** The first entry is the price of one. */
  costs: rewards,
  /** The price for owners of the lifetime card. */
  wholeLifeCosts: rewards,
  /** Whether a discount shows, and the percentage that is left to pay. */
  discountDisplay: int,
  discountReview: int,
  wholeLifeDiscountDisplay: int,
  wholeLifeDiscountReview: int,
  isSpecial: int,
  /** Server time in seconds, 0 for none. */
  endDt: int,
  /** Kind of limit and how many. */
  limit: listOf(int),
}) {
  /** Buys the goods in place of the shop. Only for goods that a screen adds to those of the table. */
  declare readonly customCB?: () => void;
}

export class ShopWorkLO extends keyedTable({
  shopType: int,
  /** How the shop refreshes. */
  workType: int,
  initFreeRefreshTimes: int,
  maxFreeRefreshTimes: int,
  reFreeRefreshTimesCD: int,
  maxADRefreshTimes: int,
  shopName: string,
  moduleType: int,
  autoRefreshTimesCD: int,
}) {}

/** Goods of the shops that refresh. */
export class RefreshShopLO extends keyedTable({
  id: int,
  shopType: int,
  grid: int,
  /** The hang-up section to be passed, 0 for always. */
  showUnlock: int,
}) {}

/** Prices of further tries, by feature and number of the purchase. */
export class PublicBuyCostLO extends listTable({ type: int, num: int, costs: rewards }) {}

/** Privileges by level. The row 999999 holds 1 under each privilege that players are shown. */
export class VipLO extends keyedTable({
  level: int,
  refreshShopTimes: int,
  touchGoldBuyTimes: int,
  goldEarnRatio: int,
  friendMaxNum: int,
  shopAutoBuy: int,
  qualifyingMaxBuyBattleTimes: int,
  attr1: jsonText<readonly Pair[] | 1>(),
  attr2: jsonText<readonly Pair[] | 1>(),
}) {}

export class VipUpgradeLO extends keyedTable({
  level: int,
  /** Total experience that the level needs. */
  exp: int,
  costs: rewards,
  /** Percent of the full price. */
  discount: int,
  gifts: rewards,
  wholeLifeCardEmailRewards: rewards,
}) {}
