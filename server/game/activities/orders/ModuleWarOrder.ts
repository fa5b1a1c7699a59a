import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { range } from '#tables/game/curves';
import { say } from '#tables/game/say';
import { EVENINGS, seasonArenaOf } from '../../arena/season';
import { asTimePasses, periodAt, type Timetable, WEEKS } from '../../world/index';
import type { Act } from '../Act';
import { activity, newsDesk } from '../activity';
import { levelPass } from '../passes';
import { passSteps } from '../passGifts';
import { seasons, whole } from '../runs';

/** Experience that the end of each day and week brings to all players in the arena. */
const [EXP_PER_DAY, EXP_PER_WEEK] = [5, 25];

/** Experience for the days and weeks that have ended during the run. */
function expOfPeriods({ player, start, now }: Act): number {
  if (!seasonArenaOf(player).start) return 0;
  const from = Math.max(start, player.role.createDt);
  // The last week ends with the season.
  const ended = (table: Timetable) => periodAt(table, now + 1).number - periodAt(table, from).number;
  return EXP_PER_DAY * ended(EVENINGS) + EXP_PER_WEEK * ended(WEEKS);
}

asTimePasses((player, from, to) => {
  const [before, after] = [from, to].map((dt) => periodAt(EVENINGS, dt).number);
  if (before < after) newsDesk.tell(player, ActivityType.ModuleWarOrder);
});

/** The pass for the season arena. */
activity({
  code: ActivityType.ModuleWarOrder,
  shows: { title: say('赛季赠礼', 'Arena Pass'), icon: 'trophy', mood: 'dusk', stage: 34 },
  // Players may join a week late: three weeks are enough for the paid rewards.
  runs: whole(seasons(4), 7),
  ...levelPass({
    steps: passSteps(
      range(1, 10).map((i) => 2 * i - 1),
      item(Item.ArenaTicket, 5),
    ),
    earns: [[TaskDeed.ArenaChallengeTimes, 20]],
    brings: expOfPeriods,
    perLevel: 100,
    yuan: 30,
    granted: 3,
    price: diamonds(60),
    waits: 7,
  }),
  enrich: (act) => act.take(2),
});
