import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { festivalTasks } from '../festivalTasks';
import { festival } from '../runs';

/** It opens from the festival's screen. */
activity({
  code: ActivityType.DailyCommonTask,
  shows: { title: say('节日任务', 'Festival Tasks'), icon: 'moon-cake', mood: 'dusk' },
  runs: festival(1),
  ...festivalTasks,
});
