import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { goals } from '../goals';
import { festival } from '../runs';

/** Points to reach, task and reward. A day's play brings about 75 points. */
const marks = [
  [50, say('获得50点水晶积分', 'Earn 50 crystal points'), [item(Item.WishStar, 10)]],
  [120, say('获得120点水晶积分', 'Earn 120 crystal points'), [item(Item.SummonTicket, 1), diamonds(20)]],
  [200, say('获得200点水晶积分', 'Earn 200 crystal points'), [item(Item.SummonTicket, 2), diamonds(40)]],
  [300, say('获得300点水晶积分', 'Earn 300 crystal points'), [item(Item.SummonTicket, 3), diamonds(60)]],
] as const;

/** It opens from the festival's screen. */
activity({
  code: ActivityType.LanternCommonTask,
  shows: { title: say('积分达标', 'Lantern Points'), icon: 'bullseye', mood: 'night' },
  runs: festival(3),
  ...goals(
    marks.map(([target, title, gift]) => ({
      title,
      deed: TaskDeed.CrystalTowerGrade,
      targets: [target],
      gifts: [gift],
    })),
  ),
});
