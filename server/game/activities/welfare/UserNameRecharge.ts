import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { phoneGift } from '#rules/activities/phoneGift';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { always } from '../runs';

const GIFT = 1;

activity({
  code: ActivityType.UserNameRecharge,
  shows: { title: say('尊享特权', 'For Members'), icon: 'crown', stage: 40 },
  runs: always,
  rule: phoneGift,
  config: [[GIFT, 0, [diamonds(200), item(Item.SummonTicket, 5), share(400)]]] as const,
  // The gift, and the total payment from which players are invited to it.
  content: [[GIFT, 0]],
  tell: (act) => ({
    targeted: act.takenOf([GIFT]),
    isBound: Boolean(act.player.account.record.phone),
    amount: act.reached(TaskDeed.RechargeMoney),
  }),
});
