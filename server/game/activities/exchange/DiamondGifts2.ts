import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { tabbedExchange } from '#rules/activities/exchange';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { weekly } from '../runs';
import { numbered, trade, traded, tradeRow } from '../trades';

const title = '';
const [diamondOffers, starOffers] = [
  numbered([
    { title, gives: [share(100, Item.Honey)], costs: [diamonds(0)], most: 1 },
    { title, gives: [item(Item.SummonTicket, 1)], costs: [diamonds(90)], most: 10 },
    { title, gives: [item(Item.Torch, 1)], costs: [diamonds(25)], most: 10 },
    { title, gives: [share(400)], costs: [diamonds(40)], most: 10 },
    { title, gives: [item(Item.WishStar, 10)], costs: [diamonds(60)], most: 10 },
  ]),
  numbered(
    [
      { title, gives: [item(Item.RedShard, 1)], costs: [item(Item.WishStar, 12)], most: 20 },
      { title, gives: [share(30, Item.SummonerFeather)], costs: [item(Item.WishStar, 3)], most: 20 },
      { title, gives: [share(10, Item.Honey)], costs: [item(Item.WishStar, 1)], most: 50 },
    ],
    101,
  ),
];
const allOffers = [...diamondOffers, ...starOffers];
/** Each tab's offers, and its name. */
const tabs = [
  [diamondOffers.map(tradeRow), say('点券商店', 'Diamonds')],
  [starOffers.map(tradeRow), say('星星商店', 'Stars')],
] as const;

activity({
  code: ActivityType.DiamondGifts2,
  // In shops of this type players can buy several at once.
  typeCode: ActivityType.DiamondGifts2,
  shows: {
    title: say('双面商店', 'Market'),
    icon: 'convenience-store',
    mood: ['sweet', 'night'],
    entrance: Entrance.CYCLE,
    place: 2,
  },
  runs: weekly(2),
  rule: tabbedExchange,
  config: tabs as never,
  tell: (act) => traded(act, allOffers),
  operate: (act, args) => trade(act, args, allOffers),
});
