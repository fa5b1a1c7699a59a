import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { range } from '#tables/game/curves';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { levelPass } from '../passes';
import { passSteps } from '../passGifts';
import { seasons } from '../runs';

/** That of the arena. */
activity({
  code: ActivityType.ModuleWarOrder,
  shows: { title: say('赛季赠礼', 'Arena Pass'), icon: 'trophy', mood: 'dusk', stage: 34 },
  runs: seasons(4),
  ...levelPass({
    steps: passSteps(
      range(1, 10).map((i) => 2 * i - 1),
      item(Item.ArenaTicket, 5),
    ),
    earns: [[TaskDeed.ArenaChallengeTimes, 20]],
    perLevel: 100,
    yuan: 30,
    granted: 3,
    price: diamonds(60),
    waits: 7,
  }),
  enrich: (act) => act.take(2),
});
