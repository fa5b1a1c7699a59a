import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity, type Shows } from '../activity';
import { festival, type Runs } from '../runs';
import { trades } from '../trades';

const stars = (num: number) => [item(Item.WishStar, num)];
const title = '';

/** Each festival has its own shop. All sell the same things. */
const shops: readonly (readonly [code: number, shows: Shows, runs: Runs])[] = [
  [
    ActivityType.Act3028,
    {
      title: say('年货商店', 'Fair'),
      icon: 'shopping-cart',
      mood: 'sweet',
      entrance: Entrance.COMMON,
      place: 3,
    },
    festival(2),
  ],
  [
    ActivityType.LanternFestivalEnvoy,
    { title: say('元宵使者', 'The Lantern Envoy'), icon: 'red-paper-lantern', mood: 'night' },
    festival(3),
  ],
  [
    ActivityType.FestivalExchangeShop,
    { title: say('节日商店', 'The Fair'), icon: 'ferris-wheel', mood: 'night' },
    festival(1),
  ],
  [
    ActivityType.FestivalEnvoy,
    {
      title: say('节日使者', 'The Envoy'),
      icon: 'shopping-bags',
      mood: 'day',
      entrance: Entrance.COMMON2,
      place: 3,
    },
    festival(12, 12),
  ],
  [
    ActivityType.HalloweenExchangeShop,
    { title: say('万圣商店', 'The Pumpkin Shop'), icon: 'jack-o-lantern', mood: 'night' },
    festival(8, 12),
  ],
];

for (const [code, shows, runs] of shops) {
  activity({
    code,
    // In shops of some types players can buy several at once.
    typeCode: code,
    shows,
    runs,
    ...trades([
      { title, gives: [share(100, Item.Honey)], costs: stars(0), most: 1 },
      { title, gives: [item(Item.SummonTicket, 1)], costs: stars(12), most: 10 },
      { title, gives: [item(Item.Torch, 2)], costs: [diamonds(45)], most: 10 },
      { title, gives: [share(100)], costs: stars(5), most: 10 },
      // The page shows the player's stock of what the last offer costs.
      { title, gives: [item(Item.RedShard, 5)], costs: stars(60), most: 4 },
    ]),
  });
}
