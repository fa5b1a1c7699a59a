import type { Triple } from '#config/column/columns';
import { GashaponEntryLO } from '#config/table/items';
import { PublicBuyCostLO, RefreshShopLO, ShopLO, ShopWorkLO, VipLO, VipUpgradeLO } from '#config/table/shops';
import { MODULE_Common_Enum as Feature, GashaponType_Common_Enum as Pool } from '#proxy/proto/CommonProto';
import { ShopType_Shop_Enum as Shop, ShopWorkType_Shop_Enum as Work } from '#proxy/proto/ShopProto';
import { blank, rows } from '../format/TableContent';
import { chipCode, diamonds, gold, Item, item } from './codes';
import { range } from './curves';
import { roster } from './roster';
import { say } from './say';

interface Goods {
  readonly reward: Triple;
  readonly cost: Triple;
}

const market: readonly Goods[] = [
  { reward: item(Item.Honey, 500), cost: gold(10000) },
  { reward: item(Item.Horn, 20), cost: gold(20000) },
  { reward: item(Item.Rivet, 20), cost: gold(20000) },
  { reward: item(Item.SummonTicket, 1), cost: diamonds(150) },
  { reward: item(Item.Torch, 2), cost: diamonds(60) },
  { reward: item(Item.BlueCrystal, 5), cost: diamonds(50) },
  { reward: item(Item.RedShard, 1), cost: diamonds(100) },
  ...roster.slice(-11).map(({ kind }) => ({ reward: item(chipCode(kind), 5), cost: diamonds(80) })),
];
const GRIDS = 6;

/** What the screens of other features sell when something is missing. */
const supplies = [
  [Item.SummonTicket, 150],
  [Item.Horn, 10],
  [Item.Torch, 40],
  [Item.QuickBattleTicket, 50],
  [Item.ToyTicket, 120],
  [Item.WishStar, 30],
  [Item.TransformDust, 30],
  [Item.BaitWorm, 5],
  [Item.BaitShrimp, 20],
] as const;
const SUPPLIES = 9001;

const bait: readonly Goods[] = [
  { reward: item(Item.GearStone, 1), cost: gold(5000) },
  { reward: item(Item.BaitShrimp, 5), cost: gold(10000) },
  { reward: item(Item.FishingPower, 10), cost: diamonds(50) },
];

const goods =
  (first: number, type: number) =>
  ({ reward, cost }: Goods, place: number) => ({
    ...blank(ShopLO),
    id: first + place,
    type,
    reward: [reward],
    costs: [cost],
  });

const works = [
  {
    shopType: Shop.ShopTypeRefresh,
    shopName: say('黑市', 'Black Market'),
    moduleType: Feature.ShopMystical,
    workType: Work.FreeAndBuyRefresh,
  },
  {
    shopType: Shop.ShopTypeBait,
    shopName: say('渔具店', 'Tackle Shop'),
    moduleType: Feature.Fishing,
    workType: Work.NoneGridRefresh,
  },
].map((shop) => ({
  ...blank(ShopWorkLO),
  ...shop,
  initFreeRefreshTimes: 2,
  maxFreeRefreshTimes: 4,
  reFreeRefreshTimesCD: 7200,
  maxADRefreshTimes: 3,
  autoRefreshTimesCD: 14400,
}));

/** Each further purchase of a day costs more. */
const tries = [
  [Feature.Champion, 50, 10],
  [Feature.DailyFortress, 50, 5],
  [Feature.FriendPower, 20, 10],
  [Feature.TouchGoldHand, 20, 20],
  [Feature.SeasonArena, 30, 10],
  [Feature.ServerArena, 40, 5],
] as const;

const VIP_LEVELS = 12;
const vipLevels = range(0, VIP_LEVELS + 1).map((level) => ({
  ...blank(VipLO),
  level,
  refreshShopTimes: 5 + level,
  touchGoldBuyTimes: 3 + 2 * level,
  goldEarnRatio: 5 * level,
  friendMaxNum: 30 + 5 * level,
  shopAutoBuy: level >= 3 ? 1 : 0,
  qualifyingMaxBuyBattleTimes: 2 + level,
  attr1: [[601, 100 * level]] as const,
  attr2: [[602, 100 * level]] as const,
}));
/** Tells which privileges are shown. */
const shownPrivileges = {
  ...blank(VipLO),
  level: 999999,
  refreshShopTimes: 1,
  touchGoldBuyTimes: 1,
  goldEarnRatio: 1,
  friendMaxNum: 1,
  attr1: 1 as const,
  attr2: 1 as const,
};

export const shops = [
  rows(
    GashaponEntryLO,
    [1, 10].map((times, place) => ({
      code: place + 1,
      type: Pool.High,
      times,
      itemCosts: [item(Item.SummonTicket, times)],
    })),
  ),
  rows(ShopLO, [
    ...market.map(goods(1001, Shop.ShopTypeRefresh)),
    ...bait.map(goods(2001, Shop.ShopTypeBait)),
    ...supplies
      .map(([code, price]) => ({ reward: item(code, 1), cost: diamonds(price) }))
      .map(goods(SUPPLIES, 0)),
  ]),
  rows(ShopWorkLO, works),
  rows(
    RefreshShopLO,
    market.map((_, place) => ({
      id: 1001 + place,
      shopType: Shop.ShopTypeRefresh,
      grid: 1 + (place % GRIDS),
      showUnlock: 0,
    })),
  ),
  rows(
    PublicBuyCostLO,
    tries.flatMap(([type, price, times]) =>
      range(1, times).map((num) => ({
        type,
        num,
        costs: [diamonds(price * Math.min(4, Math.ceil(num / 2)))],
      })),
    ),
  ),
  rows(VipLO, [...vipLevels, shownPrivileges]),
  rows(
    VipUpgradeLO,
    range(0, VIP_LEVELS + 1).map((level) => ({
      level,
      exp: level ? 60 * 2 ** (level - 1) : 0,
      costs: [diamonds(100 * (level + 1))],
      discount: 50,
      gifts: [item(Item.SummonTicket, 1 + level), gold(10000 * (level + 1))],
      wholeLifeCardEmailRewards: [diamonds(20 + 10 * level)],
    })),
  ),
];

/** The goods through which a missing item is bought, by its code. */
export const goodsOf = new Map<number, number>(supplies.map(([code], place) => [code, SUPPLIES + place]));
