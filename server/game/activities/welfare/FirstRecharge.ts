import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { firstRecharge, TIER_DAYS } from '#rules/activities/firstRecharge';
import { crystalScore, diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { newcomers } from '../runs';

const sums = [6, 30, 100, 200];
/** For each sum: what its days bring. */
const gifts = [
  [
    [item(Item.SummonTicket, 5), diamonds(60)],
    [share(300, Item.Honey), item(Item.Torch, 3)],
    [item(Item.SummonTicket, 5), share(600)],
  ],
  [
    [item(Item.SummonTicket, 10), diamonds(300)],
    [share(1000, Item.Iron), share(1500, Item.Honey)],
    [item(Item.WishStar, 60), item(Item.Torch, 5)],
  ],
  [
    [item(Item.RedShard, 10), diamonds(1000)],
    [item(Item.SummonTicket, 15), share(3000, Item.Iron)],
    [item(Item.RedShard, 10), crystalScore(400)],
  ],
  [
    [item(Item.RedShard, 20), diamonds(2000)],
    [item(Item.SummonTicket, 25), item(Item.WishStar, 120)],
    [item(Item.RedShard, 20), share(10_000)],
  ],
] as const;

const config = sums.flatMap((sum, tier) =>
  gifts[tier].map((things, place) => {
    // The first thing is what it is about.
    const rewards = things.map((thing, i) => [...thing, Number(!i)] as const);
    return [tier * TIER_DAYS + place + 1, rewards, sum, 0, place + 1] as const;
  }),
);
const ids = config.map(([id]) => id);

activity({
  code: ActivityType.FirstRecharge,
  shows: { title: say('首充豪礼', 'Thank-You Gifts'), icon: 'gem-stone' },
  runs: newcomers(8, 14),
  rule: firstRecharge,
  config,
  /** By the sums: on which day each was reached. */
  keeps: () => ({ reached: {} as Record<number, number> }),
  tell(act) {
    const key = act.done(TaskDeed.RechargeMoney);
    const { reached } = act.own;
    // What was paid for is due in any case: days that are left at the end come by mail.
    const today = act.isOver ? act.day + TIER_DAYS : act.day;
    const rechargeTargeted = sums.flatMap((sum) => {
      if (key < sum) return [];
      reached[sum] ??= act.day;
      return [[sum, today - reached[sum] + 1] as const];
    });
    return { key, rechargeTargeted, rewardTargeted: act.takenOf(ids) };
  },
  // One day of a sum, or all days of one.
  claims: (args) => args.num('id') || config.flatMap(([id, , sum]) => (sum === args.num('level') ? id : [])),
});
