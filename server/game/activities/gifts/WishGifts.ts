import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { wishGifts } from '#rules/activities/giftLists';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity, goodsOf } from '../activity';
import { weekly } from '../runs';

const code = ActivityType.WishGifts;
const packs = [
  { yuan: 6, gives: [diamonds(120), item(Item.WishStar, 20)], most: 3 },
  { yuan: 30, gives: [diamonds(600), item(Item.WishStar, 100), item(Item.SummonTicket, 3)], most: 2 },
  { yuan: 68, gives: [diamonds(1360), item(Item.WishStar, 240), item(Item.SummonTicket, 8)], most: 1 },
];
/** Rewards for the total paid during the run, in yuan. */
const goals = [
  [30, [item(Item.SummonTicket, 2), share(600, Item.Honey)]],
  [98, [item(Item.SummonTicket, 5), item(Item.WishStar, 60)]],
  [198, [item(Item.SummonTicket, 10), item(Item.RedShard, 10)]],
] as const;

activity({
  code,
  shows: {
    title: say('许愿礼包', 'Wishes'),
    icon: 'shooting-star',
    mood: 'night',
    entrance: Entrance.CYCLE,
    place: 3,
  },
  runs: weekly(4),
  rule: wishGifts,
  config: [
    packs.map(({ gives, most }, place) => [place + 1, goodsOf(code, place + 1), gives, most] as const),
    goals,
  ] as const,
  tell: (act) => ({
    giftTargeted: packs.flatMap((_, place) => {
      const times = act.bought(place + 1);
      return times ? [[place + 1, times] as const] : [];
    }),
    amount: act.done(TaskDeed.RechargeMoney),
    rechargeTargeted: act.takenOf(goals.map(([yuan]) => yuan)),
  }),
  sells: Object.fromEntries(packs.map((pack, place) => [place + 1, pack])),
});
