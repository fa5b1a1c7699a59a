import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { rechargeDays } from '#rules/activities/rechargeDays';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { dayOf } from '../../days';
import { rechargeOf } from '../../recharge/shelf';
import { activity } from '../activity';
import { weekly, whole } from '../runs';

const goals = [
  [1, 1, [item(Item.SummonTicket, 2), share(400)]],
  [2, 2, [share(200, Item.Honey), item(Item.Torch, 3)]],
  [3, 3, [item(Item.SummonTicket, 5), diamonds(100)]],
  [4, 5, [item(Item.WishStar, 80), diamonds(200)]],
  [5, 7, [item(Item.RedShard, 10), item(Item.SummonTicket, 10)]],
] as const;
const config = [0, goals] as const;

activity({
  code: ActivityType.RechargeTargetDay,
  shows: {
    title: say('连日好礼', 'Gift Days'),
    icon: 'calendar',
    mood: 'day',
    entrance: Entrance.CYCLE,
    place: 3,
  },
  runs: whole(weekly(2)),
  rule: rechargeDays,
  config,
  content: config,
  /** Number of days with a payment, and the last of them. */
  keeps: () => ({ days: 0, last: 0 }),
  tell(act) {
    const { own } = act;
    const { paidDays } = rechargeOf(act.player);
    // Requested so that the client gets new data after each payment.
    act.reached(TaskDeed.RechargeMoney);
    // Includes earlier days, as the goods of a payment may only arrive after midnight, or when the player returns.
    for (let day = own.last + 1; day <= act.day; day++) {
      if (!paidDays.includes(dayOf(act.start) + day - 1)) continue;
      own.days++;
      own.last = day;
    }
    return { day: own.days, targeted: act.takenOf(goals.map(([id]) => id)) };
  },
  enrich(act) {
    act.own.days = 2;
    act.take(1);
  },
});
