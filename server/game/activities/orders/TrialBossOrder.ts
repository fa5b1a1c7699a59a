import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { range } from '#tables/game/curves';
import { say } from '#tables/game/say';
import { MARK_REACHED } from '../../bosses/fieldBoss';
import { activity } from '../activity';
import { levelPass } from '../passes';
import { passSteps } from '../passGifts';
import { seasons, whole } from '../runs';

/** The pass for the field bosses. */
activity({
  code: ActivityType.TrialBossOrder,
  shows: { title: say('猎人战令', "Hunter's Pass"), icon: 'ogre', mood: 'night', stage: 55 },
  // Players may join a week late: three weeks are enough for the paid rewards.
  runs: whole(seasons(4), 7),
  ...levelPass({
    steps: passSteps(
      range(1, 10).map((i) => 2 * i - 1),
      item(Item.GearStone, 60),
    ),
    // Two fights a day lead to the last level, with a few days to spare.
    earns: [
      [TaskDeed.TrialBossTimes, 35],
      [TaskDeed.TrialBossTimes, 5, MARK_REACHED],
    ],
    perLevel: 100,
    yuan: 30,
    granted: 3,
    price: diamonds(60),
    waits: 7,
  }),
  enrich: (act) => act.take(2),
});
