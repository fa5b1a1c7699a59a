import { HonorOrderLevelLO } from '#config/table/activities';
import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { honorOrder } from '#rules/activities/honorOrder';
import { freeOf, paidOf } from '#rules/activities/warOrders';
import { say } from '#tables/game/say';
import { activity, goodsOf } from '../activity';
import { EXP_PER_TASK } from '../honour';
import { after, seasons } from '../runs';

/** Number of the gift for money that unlocks the premium rewards. */
const UNLOCK = 1;
/** Kinds of claims: the free or the premium reward of a level. Other values claim all. */
enum Claim {
  Free = 1,
  Paid = 2,
}

const levels = () =>
  HonorOrderLevelLO.store.getValues().filter(({ activityType }) => activityType === ActivityType.HonorOrder);

activity({
  code: ActivityType.HonorOrder,
  shows: {
    title: say('荣耀令', 'Fame Pass'),
    icon: 'military-medal',
    mood: 'dusk',
    entrance: Entrance.FIX,
    place: 41,
    help: say(
      '完成日常任务可以获得荣耀令经验。等级提升后领取奖励；激活后还能领取高级奖励。',
      'Daily tasks earn experience for the pass. Each level brings a reward, and a premium one once the pass is active.',
    ),
  },
  runs: after(31, seasons(2, 1, 2)),
  rule: honorOrder(ActivityType.HonorOrder),
  config: [0, goodsOf(ActivityType.HonorOrder, UNLOCK)],
  tell(act) {
    const exp = act.done(TaskDeed.FinishBranchTask) * EXP_PER_TASK;
    const codes = levels().map(({ code }) => code);
    return {
      exp,
      level: Math.max(0, ...levels().flatMap((row) => (row.exp <= exp ? row.level : []))),
      wasBought: act.bought(UNLOCK) > 0,
      normalRecord: codes.filter((code) => act.taken(freeOf(code))),
      honorRecord: codes.filter((code) => act.taken(paidOf(code))),
    };
  },
  claims(args) {
    const code = args.num('level');
    if (args.num('operT') === Claim.Free) return freeOf(code);
    return args.num('operT') === Claim.Paid ? paidOf(code) : 0;
  },
  sells: { [UNLOCK]: { yuan: 68, most: 1 } },
});
