import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { firstRecharge, TIER_DAYS } from '#rules/activities/firstRecharge';
import { crystalScore, diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { newcomers } from '../runs';

/** Total payments in yuan. */
const totals = [6, 30, 100, 200];
/** Gifts of three days for each total. */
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

const config = totals.flatMap((total, tier) =>
  gifts[tier].map((things, place) => {
    // The screen highlights the first gift.
    const rewards = things.map((thing, i) => [...thing, Number(!i)] as const);
    return [tier * TIER_DAYS + place + 1, rewards, total, 0, place + 1] as const;
  }),
);
const ids = config.map(([id]) => id);

activity({
  code: ActivityType.FirstRecharge,
  shows: { title: say('首充豪礼', 'Thank-You Gifts'), icon: 'gem-stone' },
  runs: newcomers(8, 14),
  rule: firstRecharge,
  config,
  /** Day of the run on which each total was reached. */
  keeps: () => ({ reached: {} as Record<number, number> }),
  tell(act) {
    const key = act.done(TaskDeed.RechargeMoney);
    const { reached } = act.own;
    // Paid gifts are always due: at the end, those of the remaining days come by mail.
    const today = act.isOver ? act.day + TIER_DAYS : act.day;
    const rechargeTargeted = totals.flatMap((total) => {
      if (key < total) return [];
      reached[total] ??= act.day;
      return [[total, today - reached[total] + 1] as const];
    });
    return { key, rechargeTargeted, rewardTargeted: act.takenOf(ids) };
  },
  // Claims name one day, or a total with all its days.
  claims: (args) =>
    args.num('id') || config.flatMap(([id, , total]) => (total === args.num('level') ? id : [])),
});
