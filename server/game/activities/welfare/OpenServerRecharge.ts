import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { openServerRecharge } from '#rules/activities/openServerRecharge';
import { crystalScore, diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { newcomers } from '../runs';

const offers = [
  [1, 0, [diamonds(30), share(100, Item.Honey)], 1],
  [2, 6, [item(Item.SummonTicket, 2), diamonds(60)], 1],
  [3, 30, [item(Item.SummonTicket, 5), share(1500, Item.Iron)], 1],
  [4, 68, [item(Item.WishStar, 60), diamonds(200)], 2],
  [5, 128, [item(Item.SummonTicket, 10), crystalScore(300)], 2],
  [6, 328, [item(Item.RedShard, 20), share(10_000)], 3],
] as const;

activity({
  code: ActivityType.OpenServerRecharge,
  shows: {
    title: say('开服累充', 'Top-Ups'),
    icon: 'wrapped-gift',
    mood: 'sweet',
    entrance: Entrance.CYCLE,
    place: 1,
  },
  runs: newcomers(4, 7),
  rule: openServerRecharge,
  config: [0, [[1, offers]]] as const,
  tell: (act) => ({
    amount: act.done(TaskDeed.RechargeMoney),
    curCycle: 1,
    targeted: act.takenOf(offers.map(([id]) => id)),
  }),
  enrich: (act) => act.take(1),
});
