import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { goals } from '../goals';
import { festival } from '../runs';

const marks = [
  [100, say('获得100点水晶积分', 'Earn 100 crystal points'), [item(Item.WishStar, 10)]],
  [300, say('获得300点水晶积分', 'Earn 300 crystal points'), [item(Item.SummonTicket, 1), diamonds(20)]],
  [600, say('获得600点水晶积分', 'Earn 600 crystal points'), [item(Item.SummonTicket, 2), diamonds(40)]],
  [1000, say('获得1000点水晶积分', 'Earn 1000 crystal points'), [item(Item.SummonTicket, 3), diamonds(60)]],
] as const;

/** It opens from its festival's own screen. */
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
