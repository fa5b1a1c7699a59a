import type { Triple } from '#config/column/columns';
import { GashaponEntryLO } from '#config/table/items';
import { RefreshShopLO, ShopLO, ShopWorkLO, VipLO, VipUpgradeLO } from '#config/table/shops';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import { ColorType, Feature, GashaponType } from '#proxy/proto/CommonProto';
import { ShopType, ShopWorkType } from '#proxy/proto/ShopProto';
import { blank, rows } from '../format/TableContent';
import { chipCode, diamonds, fishCoins, gold, Item, item, share } from './codes';
import { range, round } from './curves';
import { incomeOf } from './income';
import { itemNames } from './items';
import { priceRows, risingPrices } from './priceRows';
import { roster } from './roster';
import { say } from './say';
import { FIRST_SUPPLY, supplies } from './supplies';

interface Goods {
  readonly reward: Triple;
  readonly cost: Triple;
  /** The stage that the player must have passed. */
  readonly from?: number;
}

/** Stages that bring bigger packs. */
const PACK_STAGES = [14, 20, 26, 32, 38, 44, 50, 60, 80, 100, 150, 200, 250, 300, 340];
/** Content and price of a pack, in rewards of its stage. */
const [PACK, PACK_PRICE] = [1.2, 4.8];

function packsOf(code: Item): Goods[] {
  return PACK_STAGES.map((stage) => {
    const income = incomeOf(stage);
    const num = income.find(([, thing]) => thing === code)?.[2] ?? 0;
    return {
      reward: item(code, round(num * PACK)),
      cost: gold(round(income[0][2] * PACK_PRICE)),
      from: stage,
    };
  });
}

const various: readonly Goods[] = [
  { reward: item(Item.SummonTicket, 1), cost: diamonds(150) },
  { reward: item(Item.Torch, 2), cost: diamonds(60) },
  { reward: item(Item.BlueCrystal, 5), cost: diamonds(50) },
  { reward: item(Item.RedShard, 1), cost: diamonds(100) },
  ...roster
    .filter(({ color }) => color === ColorType.EColorTypeOrange || color === ColorType.EColorTypePurple)
    .map(({ kind, color }) => ({
      reward: item(chipCode(kind), 5),
      cost: diamonds(color === ColorType.EColorTypeOrange ? 120 : 80),
    })),
];

/**
 * The goods of the black market, by the slots in which they are sold. Packs have slots of their own, so that there is
 * always one of each. Accounts store the ids of goods that they buy automatically, so ids are never used again: 1016 to
 * 1031 belonged to goods that aren't sold any more. The player's list of them is sorted by id.
 */
const market = [
  { firstId: 901, slots: [2], goods: packsOf(Item.SummonerFeather) },
  { firstId: 951, slots: [3], goods: packsOf(Item.Iron) },
  { firstId: 1001, slots: [1], goods: packsOf(Item.Honey) },
  { firstId: 1032, slots: [4, 5, 6], goods: various },
  { firstId: 1101, slots: [4], goods: [{ reward: share(100, Item.Iron), cost: diamonds(40) }] },
];

const bait: readonly Goods[] = [
  { reward: item(Item.GearStone, 1), cost: fishCoins(80) },
  { reward: item(Item.OrderTicket, 1), cost: fishCoins(100) },
  { reward: item(Item.TackleWax, 1), cost: fishCoins(100) },
  { reward: item(Item.BaitShrimp, 5), cost: fishCoins(60) },
];

const goods =
  (first: number, type: number) =>
  ({ reward, cost }: Goods, place: number) => ({
    ...blank(ShopLO),
    id: first + place,
    type,
    name: itemNames.get(reward[1]) ?? '',
    reward: [reward],
    costs: [cost],
  });

const works = [
  {
    shopType: ShopType.ShopTypeRefresh,
    shopName: say('黑市', 'Black Market'),
    moduleType: Feature.ShopMystical,
    workType: ShopWorkType.FreeAndBuyRefresh,
  },
  {
    shopType: ShopType.ShopTypeBait,
    shopName: say('渔具店', 'Tackle Shop'),
    moduleType: Feature.Fishing,
    workType: ShopWorkType.NoneGridRefresh,
  },
].map((shop) => ({
  ...blank(ShopWorkLO),
  ...shop,
  initFreeRefreshTimes: 2,
  maxFreeRefreshTimes: 4,
  reFreeRefreshTimesCD: 7200,
  maxADRefreshTimes: 3,
  autoRefreshTimesCD: 0,
}));

const VIP_LEVELS = 12;
/** Maximum purchases a day, by VIP level. */
const goldenTouches = (vip: number) => 3 + 2 * vip;
const refreshes = (vip: number) => 5 + vip;

/** Tries that are sold: feature, price of the first and maximum a day. */
const tries = [
  [Feature.Champion, 50, 10],
  [Feature.DailyFortress, 50, 5],
  [Feature.FriendPower, 20, 10],
  [Feature.TouchGoldHand, 20, goldenTouches(VIP_LEVELS)],
  [Feature.ShopMystical, 20, refreshes(VIP_LEVELS)],
] as const;

/** The VIP page writes no percent sign behind the first value, and leaves it out while it is 0. */
const bonus = (attr: Attr, vip: number): [number, number][] => [
  [attr, 0],
  [AttrForm.Share + attr, 100 * vip],
];
const vipLevels = range(0, VIP_LEVELS + 1).map((level) => ({
  ...blank(VipLO),
  level,
  refreshShopTimes: refreshes(level),
  touchGoldBuyTimes: goldenTouches(level),
  // In thousandths.
  goldEarnRatio: 50 * level,
  friendMaxNum: 30 + 5 * level,
  shopAutoBuy: level >= 3 ? 1 : 0,
  qualifyingMaxBuyBattleTimes: 2 + level,
  attr1: bonus(Attr.Atk, level),
  attr2: bonus(Attr.Life, level),
}));
/** A row that marks the privileges which the VIP page shows. */
const shownPrivileges = {
  ...blank(VipLO),
  level: 999999,
  refreshShopTimes: 1,
  touchGoldBuyTimes: 1,
  goldEarnRatio: 1,
  friendMaxNum: 1,
  shopAutoBuy: 1,
  qualifyingMaxBuyBattleTimes: 1,
  attr1: 1 as const,
  attr2: 1 as const,
};

export default [
  rows(
    GashaponEntryLO,
    [1, 10].map((times, place) => ({
      code: place + 1,
      type: GashaponType.High,
      times,
      itemCosts: [item(Item.SummonTicket, times)],
    })),
  ),
  rows(ShopLO, [
    // Each slot sells once, until the shop has new goods.
    ...market
      .flatMap((shelf) => shelf.goods.map(goods(shelf.firstId, ShopType.ShopTypeRefresh)))
      .map((row) => ({ ...row, limit: [0, 1] })),
    ...bait.map(goods(2001, ShopType.ShopTypeBait)),
    ...supplies
      .map(([code, price]) => ({ reward: item(code, 1), cost: diamonds(price) }))
      .map(goods(FIRST_SUPPLY, 0)),
  ]),
  rows(ShopWorkLO, works),
  rows(
    RefreshShopLO,
    market.flatMap(({ firstId, slots, goods }) =>
      goods.map(({ from = 0 }: Goods, place) => ({
        id: firstId + place,
        shopType: ShopType.ShopTypeRefresh,
        grid: slots[place % slots.length],
        showUnlock: from,
      })),
    ),
  ),
  ...tries.map(([feature, price, times]) => priceRows(feature, risingPrices(price, times))),
  rows(VipLO, [...vipLevels, shownPrivileges]),
  rows(
    VipUpgradeLO,
    range(0, VIP_LEVELS + 1).map((level) => ({
      level,
      exp: level ? 60 * 2 ** (level - 1) : 0,
      costs: [diamonds(100 * (level + 1))],
      discount: 50,
      gifts: [item(Item.SummonTicket, 1 + level), share(200 * (level + 1))],
      wholeLifeCardEmailRewards: [diamonds(20 + 10 * level)],
    })),
  ),
];
