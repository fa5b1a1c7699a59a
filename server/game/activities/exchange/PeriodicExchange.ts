import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { PERIODIC_EXCHANGE, periodicExchange } from '#rules/activities/exchange';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { DAY } from '../../days';
import type { Act } from '../Act';
import { activity } from '../activity';
import { weekly } from '../runs';
import { numbered, trade, traded, tradeRow } from '../trades';

const DAYS_PER_PERIOD = 3;
/** Distance between the first ids of two periods. */
const ID_STEP = 100;
const title = '';

const offers = [
  [
    {
      title,
      gives: [item(Item.SummonTicket, 2)],
      costs: [item(Item.WishStar, 15), item(Item.Torch, 2)],
      most: 5,
    },
    { title, gives: [item(Item.Torch, 2)], costs: [item(Item.KeyPiece, 15)], most: 3 },
  ],
  [
    { title, gives: [item(Item.WishStar, 20)], costs: [item(Item.Torch, 3)], most: 5 },
    { title, gives: [share(300, Item.Honey), diamonds(20)], costs: [item(Item.SummonTicket, 1)], most: 5 },
  ],
  [{ title, gives: [item(Item.RedShard, 5)], costs: [item(Item.WishStar, 60)], most: 4 }],
];
/** Number of periods, more than the longest run has. The offers return in later periods, with new limits. */
const PERIODS = 10;
const periods = Array.from({ length: PERIODS }, (_, place) =>
  numbered(offers[place % offers.length], place * ID_STEP + 1),
);

/** Offers of the current period. As on the client, a period begins with its second second. */
const offered = ({ now, start }: Act) =>
  periods[Math.ceil((now - start) / (DAYS_PER_PERIOD * DAY)) - 1] ?? [];

activity({
  code: PERIODIC_EXCHANGE,
  shows: {
    title: say('以物易物', 'Swaps'),
    icon: 'handshake',
    mood: 'day',
    entrance: Entrance.CYCLE,
    place: 3,
  },
  runs: weekly(3),
  rule: periodicExchange,
  config: [
    DAYS_PER_PERIOD,
    periods.map((trades, place) => [place + 1, trades.map(tradeRow)] as const),
  ] as const,
  tell: (act) => traded(act, periods.flat()),
  operate: (act, args) => trade(act, args, offered(act)),
});
