import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds } from '#tables/game/codes';
import { range } from '#tables/game/curves';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { levelPass } from '../passes';
import { passSteps } from '../passGifts';
import { after, seasons } from '../runs';

activity({
  code: ActivityType.ExperienceWarOrder,
  shows: {
    title: say('历练战令', 'Daily Pass'),
    icon: 'scroll',
    mood: 'night',
    entrance: Entrance.FIX,
    place: 40,
    help: say(
      '每天完成日常任务可以获得战令经验，提升等级后领取奖励。解锁后，已到达等级的豪华奖励也可以马上领取。战令结束时，没有领取的奖励会通过邮件送达。',
      'Daily tasks earn experience for the pass, and its levels bring rewards. Unlock it to claim the premium rewards of every level you have reached as well. Unclaimed rewards come by mail when the pass ends.',
    ),
  },
  runs: after(31, seasons(2, 0, 2)),
  ...levelPass({
    steps: passSteps(range(1, 30)),
    // Seven tasks a day lead to the last level.
    earns: [[TaskDeed.FinishBranchTask, 30]],
    perLevel: 100,
    yuan: 68,
    granted: 5,
    price: diamonds(60),
    waits: 3,
  }),
  enrich: (act) => act.take(2),
});
