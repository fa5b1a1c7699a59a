import type { Triple } from '#config/column/columns';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { type LiveGoods, liveGoods, liveShop } from '#rules/activities/liveShop';
import { pickAny } from '#rules/draw/pick';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { livePresent } from '#tables/game/liveGifts';
import { say } from '#tables/game/say';
import { universalChip } from '#tables/game/shards';
import { cardOf, neighbourOnlineAt } from '../../people/index';
import { luckOf } from '../../people/luck';
import type { Act } from '../Act';
import { activity } from '../activity';
import { festival } from '../runs';

/** Number of free refreshes a day. */
const FREE_REFRESHES = 2;
/** Id under which free refreshes are counted. */
const FREE_REFRESH = 1;
const CELLS = [1, 2, 3, 4, 5, 6];
/** Price in diamonds of each present, for players who have none left. */
const PRESENT_PRICES = [20, 60, 120, 240, 480];

const texts = [
  say('这个我自己也在用，真的好！', 'I use this one myself, and I love it!'),
  say('喜欢就带走，活动完就收摊啦。', 'Take what you like: we close when the event ends.'),
  say('伙伴们最喜欢的就是它！', 'Ask your heroes: this is what they wish for!'),
  say('大家慢慢看，货还有很多。', 'Take your time, there is enough for all.'),
] as const;

type Good = readonly [cost: Triple, reward: Triple, most: number, share: number, isSpecial?: 1];
/** Goods of the plain cells, and of the special cells that presents bring. */
const plain: readonly Good[] = [
  [diamonds(120), item(Item.SummonTicket, 1), 3, 8000],
  [diamonds(27), item(Item.Torch, 1), 5, 9000],
  [diamonds(28), share(100, Item.Honey), 5, 7000],
  [diamonds(16), share(200), 5, 8000],
  [diamonds(32), share(100, Item.SummonerFeather), 3, 8000],
  [diamonds(40), share(100, Item.Iron), 2, 10_000],
  [diamonds(20), item(livePresent(1), 1), 1, 10_000],
];
const special: readonly Good[] = [
  [diamonds(1050), item(Item.SummonTicket, 10), 1, 7000, 1],
  [diamonds(70), item(Item.ChoiceBox, 1), 2, 7000, 1],
  [diamonds(540), item(Item.RedShard, 10), 1, 9000, 1],
  // Universal shards, which replace missing ones of any hero.
  [diamonds(560), item(universalChip(ColorType.EColorTypeRed), 10), 1, 8000, 1],
  [diamonds(240), item(universalChip(ColorType.EColorTypeOrange), 10), 2, 8000, 1],
  // With these there are enough kinds for all special cells of the dearest present.
  [diamonds(190), item(Item.WishStar, 40), 1, 8000, 1],
  [diamonds(210), item(Item.Torch, 10), 1, 7000, 1],
];
const goodsRows = (goods: readonly Good[], first: number) =>
  goods.map(([cost, reward, most, share, isSpecial = 0], place) => {
    const words = [1 + (place % texts.length), 1 + ((place + 1) % texts.length)];
    return [first + place, [cost], [reward], 0, most, words, share, isSpecial];
  });

const [PLAIN, SPECIAL] = [1, 2];
/** The dearer the present, the more cells have special goods. */
const slots = [0, ...PRESENT_PRICES.map((_, place) => place + 1)].flatMap((round) =>
  CELLS.map((grid) => [grid, grid <= round ? SPECIAL : PLAIN, round]),
);
const presents = PRESENT_PRICES.map((price, place) => [
  ...[place + 1, [diamonds(price)], [item(livePresent(place + 1), 1)]],
]);
const goodsPools = [
  [PLAIN, goodsRows(plain, 1)],
  [SPECIAL, goodsRows(special, 101)],
];
const config = [[slots, 0, presents], 0, texts, goodsPools];
const parsed = liveShop.config(config);

interface Stock {
  refreshId: number;
  buyRecords: { grid: number; id: number; num: number }[];
}

/** Puts random goods into each cell, without repetitions while there are enough kinds. */
function fill(act: Act<Stock>, refreshId: number): void {
  const { random } = act.player.world;
  const { shop, pools } = parsed;
  const used = new Set<number>();
  act.own.refreshId = refreshId;
  act.own.buyRecords = shop.slots
    .filter(({ round }) => round === refreshId)
    .map(({ grid, pool }) => {
      const ids = pools.find((candidate) => candidate.pool === pool)?.goods.map(({ code }) => code) ?? [];
      const left = ids.filter((id) => !used.has(id));
      const from = left.length ? left : ids;
      const id = pickAny(from, random());
      used.add(id);
      return { grid, id, num: 0 };
    });
}

/** Purchases of neighbours in the last minutes. */
function recentBuyers({ player, now }: Act) {
  const minute = Math.floor(now / 60);
  return Array.from({ length: 6 }, (_, i) => {
    const luck = (what: string) => luckOf(what, minute - i, i);
    const [, reward] = pickAny(plain, luck('goods'));
    return { buyer: neighbourOnlineAt(player, now, luck('buyer')), reward: [reward] };
  });
}

function clientDataOf(act: Act<Stock>) {
  if (!act.own.buyRecords.length) fill(act, 0);
  const buyers = recentBuyers(act);
  return {
    ...act.own,
    refreshTimes: Math.max(0, FREE_REFRESHES - act.takenToday(FREE_REFRESH)),
    playerBuyRecords: buyers.map(({ buyer, reward }) => [buyer.role.name, reward] as const),
    baseInfos: buyers.slice(0, 5).map(({ buyer }) => cardOf(buyer)),
  };
}

const goodsIn = (act: Act<Stock>, grid: number): LiveGoods | undefined =>
  liveGoods(parsed, liveShop.data(clientDataOf(act))).find((goods) => goods.grid === grid);

activity({
  code: ActivityType.LiveRefreshShop,
  shows: {
    title: say('直播间', 'Live Shop'),
    icon: 'television',
    mood: 'sweet',
    entrance: Entrance.COMMON2,
    place: 2,
    help: say(
      `每天可以免费换${FREE_REFRESHES}次货。送礼物给主播，会换上更好的货。`,
      `Free restocks a day: ${FREE_REFRESHES}. A gift to the host brings better goods.`,
    ),
  },
  runs: festival(4),
  rule: liveShop,
  config: config as never,
  keeps: (): Stock => ({ refreshId: 0, buyRecords: [] }),
  tell: (act) => clientDataOf(act) as never,
  operate(act, args) {
    const [oper, refreshId, payment] = [args.num('oper'), args.num('refreshId'), args.num('costType')];
    if (oper === 1) {
      const goods = goodsIn(act, args.num('grid'));
      if (!goods || goods.limit <= 0) return undefined;
      const record = act.own.buyRecords.find(({ grid }) => grid === goods.grid);
      return {
        costs: goods.cost,
        gives: goods.reward,
        after() {
          if (record) record.num++;
        },
      };
    }
    if (oper !== 2) return undefined;
    const after = () => fill(act, refreshId);
    if (!payment) {
      const isFree = refreshId === act.own.refreshId && act.takenToday(FREE_REFRESH) < FREE_REFRESHES;
      return isFree ? { id: FREE_REFRESH, after } : undefined;
    }
    const present = parsed.shop.presents.find(({ round }) => round === refreshId);
    return present && { costs: payment === 2 ? present.things : present.price, after };
  },
});
