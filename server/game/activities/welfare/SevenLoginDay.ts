import { ActivityType } from '#proxy/proto/ActivityProto';
import { sevenDays } from '#rules/activities/sevenDays';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { newcomers } from '../runs';

const gifts = [
  diamonds(50),
  item(Item.SummonTicket, 1),
  item(Item.Torch, 2),
  share(100, Item.Honey),
  item(Item.SummonTicket, 2),
  diamonds(100),
  item(Item.SummonTicket, 10),
].map((gift, i) => [i + 1, [i + 1], [gift]] as const);

activity({
  code: ActivityType.SevenLoginDay,
  shows: { title: say('七日签到', 'Seven Days'), icon: 'calendar', stage: 6 },
  // Two weeks for seven gifts, so that players can miss some days.
  runs: newcomers(1, 14),
  rule: sevenDays,
  config: [0, gifts] as const,
  tell: (act) => ({
    tasks: gifts.map(([code]) => ({ code, key: act.visits, targeted: act.taken(code) > 0 })),
  }),
  enrich(act) {
    act.comeBefore(2);
    act.take(1);
  },
});
