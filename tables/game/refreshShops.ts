import type { Triple } from '#config/column/columns';
import { ModuleHelpLO } from '#config/table/guide';
import { RefreshShopLO, ShopLO, ShopWorkLO } from '#config/table/shops';
import { Feature } from '#proxy/proto/CommonProto';
import { ShopType, ShopWorkType } from '#proxy/proto/ShopProto';
import { blank, rows } from '../format/TableContent';
import { diamonds, gold, Item, item, share } from './codes';
import { itemNames } from './items';
import { say } from './say';

interface Goods {
  readonly reward: Triple;
  /** The full price. */
  readonly cost: Triple;
  /** Percentage of the full price that is left to pay. */
  readonly discount?: number;
  readonly isSpecial?: boolean;
}

interface Shelf {
  readonly shopType: ShopType;
  readonly shopName: string;
  readonly firstId: number;
  /** Maximum purchases of each good per refresh or season, and whether the cells show it. */
  readonly limit: readonly [isShown: number, max: number];
  readonly goods: readonly Goods[];
}

/** Shops with changing goods besides the black market. */
const shelves: readonly Shelf[] = [
  {
    shopType: ShopType.ShopTypeMystery,
    shopName: say('神秘商店', 'Mystery Shop'),
    firstId: 3001,
    limit: [0, 1],
    goods: [
      { reward: item(Item.SummonTicket, 1), cost: diamonds(150), discount: 80, isSpecial: true },
      { reward: item(Item.GreenCrystal, 10), cost: diamonds(40) },
      { reward: item(Item.BlueCrystal, 5), cost: diamonds(50) },
      { reward: item(Item.PurpleCrystal, 2), cost: diamonds(60), discount: 75 },
      { reward: item(Item.Torch, 2), cost: diamonds(60) },
      { reward: item(Item.QuickBattleTicket, 2), cost: diamonds(80) },
      { reward: share(100, Item.Iron), cost: diamonds(40) },
      { reward: item(Item.GearStone, 2), cost: gold(10000) },
      { reward: item(Item.ToyTicket, 1), cost: diamonds(120) },
    ],
  },
  {
    shopType: ShopType.ShopTypeDerma,
    shopName: say('皮肤商店', 'Style Shop'),
    firstId: 4001,
    limit: [0, 1],
    goods: [
      { reward: item(Item.TransformDust, 5), cost: diamonds(120), discount: 80 },
      { reward: item(Item.TransformDust, 1), cost: diamonds(30) },
      { reward: share(200, Item.SummonerFeather), cost: diamonds(80) },
      { reward: item(Item.RenameCard, 1), cost: diamonds(150) },
      { reward: item(Item.GearStone, 2), cost: gold(10000) },
      { reward: item(Item.WishStar, 5), cost: diamonds(40) },
    ],
  },
  {
    shopType: ShopType.ShopTypeHonour,
    shopName: say('荣耀商店', 'Honour Shop'),
    firstId: 5001,
    limit: [1, 5],
    goods: [
      { reward: item(Item.RedShard, 1), cost: diamonds(100), isSpecial: true },
      { reward: item(Item.ArenaTicket, 1), cost: diamonds(50) },
      { reward: item(Item.ChampionTicket, 1), cost: diamonds(50) },
      { reward: item(Item.FortressTicket, 1), cost: diamonds(50) },
      { reward: item(Item.BookPage, 1), cost: diamonds(60) },
      { reward: item(Item.KeyPiece, 5), cost: diamonds(20) },
      // Two goods for each slot, as a refresh doesn't reset what was bought.
      { reward: item(Item.SummonTicket, 1), cost: diamonds(150) },
      { reward: item(Item.QuickBattleTicket, 2), cost: diamonds(80) },
      { reward: item(Item.ToyTicket, 1), cost: diamonds(120) },
      { reward: item(Item.WishStar, 5), cost: diamonds(40) },
      { reward: item(Item.Torch, 2), cost: diamonds(60) },
      { reward: item(Item.GuildTicket, 1), cost: diamonds(50) },
    ],
  },
];

/** Number of slots. A shop with more goods changes them when it refreshes. */
const SLOTS = 6;

const priced = ([type, code, num]: Triple, percent = 100): Triple => [type, code, (num * percent) / 100];

export default [
  rows(
    ShopWorkLO,
    shelves.map(({ shopType, shopName }) => ({
      shopType,
      shopName,
      workType: ShopWorkType.FreeAndBuyRefresh,
      moduleType: Feature.ShopMystical,
      initFreeRefreshTimes: 1,
      maxFreeRefreshTimes: 1,
      reFreeRefreshTimesCD: 0,
      maxADRefreshTimes: 3,
      autoRefreshTimesCD: 0,
    })),
  ),
  rows(
    ShopLO,
    shelves.flatMap(({ shopType, firstId, limit, goods }) =>
      goods.map(({ reward, cost, discount, isSpecial }, place) => ({
        ...blank(ShopLO),
        id: firstId + place,
        type: shopType,
        name: itemNames.get(reward[1]) ?? '',
        limit: [...limit],
        reward: [reward],
        costs: [priced(cost, discount)],
        isSpecial: isSpecial ? 1 : 0,
        discountDisplay: discount ? 1 : 0,
        discountReview: discount ?? 0,
      })),
    ),
  ),
  rows(
    RefreshShopLO,
    shelves.flatMap(({ shopType, firstId, goods }) =>
      goods.map((_, place) => ({ id: firstId + place, shopType, grid: 1 + (place % SLOTS), showUnlock: 0 })),
    ),
  ),
  rows(ModuleHelpLO, [
    {
      id: Feature.ShopMystical,
      content: [
        [say('商店规则', 'About the Shops'), 1],
        [
          say(
            '每天零点会有新货，并可免费刷新一次，黑市则可免费刷新两次。之后刷新要花点券，每两次涨一次价。',
            'New goods come at midnight, with one free refresh, or two in the Black Market. After that a refresh costs diamonds, and the price rises with every second one.',
          ),
        ],
        [
          say(
            '荣耀商店的限购次数在排位赛新赛季开始时重置。',
            'The limits of the Honour Shop reset with each season of the Ladder.',
          ),
        ],
      ],
    },
  ]),
];
