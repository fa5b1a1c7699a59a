import type { Triple } from '#config/column/columns';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { groupBuying, groupPrice, REFUND } from '#rules/activities/groupBuying';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { cardOf, neighbourOnlineAt } from '../../people/index';
import { luckOf } from '../../people/luck';
import { shared } from '../../world/index';
import type { Act } from '../Act';
import { activity, goodsOf } from '../activity';
import { festival } from '../runs';

const [code, GROUP] = [ActivityType.GroupBuying, 1];
const price = [diamonds(300)];
const gives = [item(Item.SummonTicket, 3), item(Item.Torch, 2), share(200, Item.Honey)];
const MAX_PURCHASES = 3;
/** Number of buyers, and the price from then on in ten-thousandths. */
const priceSteps = [
  [0, 10_000],
  [100, 9000],
  [300, 8000],
  [600, 7000],
  [1000, 6000],
] as const;
const group = [GROUP, price, gives, MAX_PURCHASES, priceSteps] as const;
const priceFor = (buyers: number) => groupPrice(groupBuying.config([group]).group, buyers);

/** Further offers. Each opens after `opens` purchases, and is paid with `yuan` or with `costs`. */
const tiers: readonly {
  readonly title: string;
  readonly opens: number;
  readonly gives: readonly Triple[];
  readonly most: number;
  readonly yuan?: number;
  readonly costs?: readonly Triple[];
}[] = [
  {
    title: say('同行小礼', "Companion's Gift"),
    opens: 100,
    most: 2,
    costs: [diamonds(80)],
    gives: [share(100, Item.Honey), item(Item.Torch, 2)],
  },
  {
    title: say('同行礼包', "Friends' Pack"),
    opens: 300,
    most: 2,
    yuan: 6,
    gives: [diamonds(120), item(Item.SummonTicket, 3)],
  },
  {
    title: say('热闹好礼', 'The More the Merrier'),
    opens: 600,
    most: 2,
    costs: [diamonds(240)],
    gives: [item(Item.SummonTicket, 3), item(Item.ChoiceBox, 1)],
  },
  {
    title: say('全城礼包', 'Town Pack'),
    opens: 1000,
    most: 1,
    yuan: 30,
    gives: [diamonds(600), item(Item.SummonTicket, 12), item(Item.RedShard, 10)],
  },
];
const giftOf = (place: number) => GROUP + 1 + place;

/** Players' purchases, by the end of the run. Those of neighbours follow from the time. */
const playerPurchases = shared('GroupBuying', () => ({ bought: {} as Record<number, number> }));
const NEIGHBOURS = 1200;

function buyersOf({ player, now, start, end }: Act): number {
  const neighbours = NEIGHBOURS * Math.min(1, (now - start) / (end - start)) ** 0.8;
  return Math.floor(neighbours) + (playerPurchases(player).bought[end] ?? 0);
}

/** The latest buyers, for the screen. */
const lastBuyers = ({ player, now, start }: Act) =>
  [1, 2, 3].map((place) => cardOf(neighbourOnlineAt(player, now, luckOf('group buyer', start, place))));

interface Paid {
  /** Price of each purchase of the group's gift. */
  paid: number[];
}

/** What the player has paid above the final price; it is refunded at the end. */
function refundOf(act: Act<Paid>): readonly Triple[] {
  if (act.now < act.end || act.taken(REFUND)) return [];
  const last = priceFor(buyersOf(act));
  const sum = act.own.paid.reduce((total, paid) => total + Math.max(0, paid - last), 0);
  return sum ? [diamonds(sum)] : [];
}

activity({
  code,
  shows: {
    title: say('热闹拼团', 'Group Buy'),
    icon: 'busts-in-silhouette',
    mood: 'dusk',
    entrance: Entrance.COMMON,
    place: 2,
    help: say(
      '买的人越多，价格越低。活动结束后，多付的点券会通过邮件退还。',
      'The more people buy, the lower the price. What you paid above the final price comes back by mail.',
    ),
  },
  runs: festival(2),
  rule: groupBuying,
  config: [
    group,
    tiers.map(({ title, opens, gives, most, yuan, costs = [] }, place) => {
      const gift = giftOf(place);
      return [gift, yuan ? goodsOf(code, gift) : 0, gives, most, opens, costs, title] as const;
    }),
  ],
  keeps: (): Paid => ({ paid: [] }),
  tell(act) {
    const gifts = [GROUP, ...tiers.map((_, place) => giftOf(place))];
    return {
      buyCount: buyersOf(act),
      baseInfos: lastBuyers(act),
      targeted: Object.fromEntries(gifts.map((gift) => [gift, act.taken(gift) + act.bought(gift)])),
      refund: refundOf(act),
    };
  },
  operate(act, args) {
    const [oper, gift] = [args.num('oper'), args.num('code')];
    if (oper === 1 && gift === GROUP && act.taken(GROUP) < MAX_PURCHASES) {
      const currentPrice = priceFor(buyersOf(act));
      return {
        id: GROUP,
        costs: [diamonds(currentPrice)],
        gives,
        after() {
          act.own.paid.push(currentPrice);
          const { bought } = playerPurchases(act.player);
          bought[act.end] = (bought[act.end] ?? 0) + 1;
        },
      };
    }
    const tier = oper === 2 ? tiers[gift - giftOf(0)] : undefined;
    if (!tier?.costs || act.taken(gift) >= tier.most || buyersOf(act) < tier.opens) return undefined;
    return { id: gift, costs: tier.costs, gives: tier.gives };
  },
  sells: Object.fromEntries(
    tiers.flatMap(({ yuan, gives, most, opens }, place) =>
      yuan
        ? [[giftOf(place), { yuan, gives, most, mayBuy: (act: Act<Paid>) => buyersOf(act) >= opens }]]
        : [],
    ),
  ),
});
