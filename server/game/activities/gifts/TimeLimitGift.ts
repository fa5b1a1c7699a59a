import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { type Pack, packs } from '../packs';
import { always, laps } from '../runs';

const free = say('免费好礼', 'Free Gift');
const small = say('小份礼包', 'Small Pack');
const large = say('大份礼包', 'Large Pack');
const huge = say('超大礼包', 'Huge Pack');

const daily: readonly Pack[] = [
  { title: free, gives: [share(50, Item.Honey), share(100)], most: 1 },
  { title: small, yuan: 6, gives: [diamonds(120), item(Item.SummonTicket, 1)], most: 1 },
  { title: large, yuan: 12, gives: [diamonds(240), share(1200, Item.Honey), item(Item.Torch, 2)], most: 2 },
];
const weekly: readonly Pack[] = [
  { title: free, gives: [item(Item.SummonTicket, 1), share(100, Item.Honey)], most: 1 },
  { title: small, yuan: 12, gives: [diamonds(240), item(Item.SummonTicket, 4)], most: 2 },
  {
    title: large,
    yuan: 30,
    gives: [diamonds(600), item(Item.SummonTicket, 8), item(Item.Torch, 5)],
    most: 2,
  },
];
const monthly: readonly Pack[] = [
  { title: free, gives: [item(Item.SummonTicket, 3), diamonds(50)], most: 1 },
  { title: large, yuan: 30, gives: [diamonds(600), item(Item.SummonTicket, 10)], most: 3 },
  {
    title: huge,
    yuan: 68,
    most: 2,
    stage: 60,
    gives: [diamonds(1360), item(Item.SummonTicket, 20), item(Item.RedShard, 10)],
  },
];
/** One page shows all three, with a tab for each. */
const editions = [
  [ActivityType.TimeLimitGift, always, daily, say('超值礼包', 'Packs')],
  [8006, laps(7), weekly, say('超值周礼包', 'Weekly Packs')],
  [9006, laps(30), monthly, say('超值月礼包', 'Monthly Packs')],
] as const;

for (const [code, runs, all, title] of editions) {
  const isFirst = code === ActivityType.TimeLimitGift;
  activity({
    code,
    ...(isFirst ? {} : { typeCode: ActivityType.TimeLimitGift }),
    shows: {
      title,
      icon: 'package',
      mood: 'day',
      stage: 40,
      ...(isFirst ? { entrance: Entrance.FIX, place: 11 } : {}),
    },
    runs,
    ...packs(code, all, isFirst),
  });
}
