import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { goals } from '../goals';
import { weekly } from '../runs';

const summonGoals = [
  [10, say('招募10位英雄', 'Summon 10 heroes'), [item(Item.SummonTicket, 1), diamonds(30)]],
  [30, say('招募30位英雄', 'Summon 30 heroes'), [item(Item.SummonTicket, 2), share(300, Item.Honey)]],
  [60, say('招募60位英雄', 'Summon 60 heroes'), [item(Item.SummonTicket, 4), item(Item.WishStar, 50)]],
  [100, say('招募100位英雄', 'Summon 100 heroes'), [item(Item.SummonTicket, 8), diamonds(200)]],
  [150, say('招募150位英雄', 'Summon 150 heroes'), [item(Item.RedShard, 20), diamonds(300)]],
] as const;
const taskList = goals(
  summonGoals.map(([target, title, gift]) => ({
    title,
    deed: TaskDeed.HighGashaponTimes,
    targets: [target],
    gifts: [gift],
  })),
);
const [rounds, tasks] = taskList.config;
const [kind, ticket] = item(Item.SummonTicket, 1);

activity({
  code: ActivityType.FlashCapsuleHigh,
  shows: {
    title: say('招募达标', 'Summons'),
    icon: 'scroll',
    mood: 'day',
    entrance: Entrance.CYCLE,
    place: 1,
  },
  runs: weekly(1),
  ...taskList,
  // The page shows the player's number of tickets.
  config: [rounds, tasks, [[kind, ticket]], 0] as const,
});
