import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { festivalTasks } from '../festivalTasks';
import { festival } from '../runs';

/** It opens from the festival's screen. */
activity({
  code: ActivityType.LanternDailyCommonTask,
  typeCode: ActivityType.DailyCommonTask,
  shows: { title: say('花灯任务', 'Lantern Tasks'), icon: 'red-paper-lantern', mood: 'night' },
  runs: festival(3),
  ...festivalTasks,
});
