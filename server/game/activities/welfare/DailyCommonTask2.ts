import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { festivalTasks } from '../festivalTasks';
import { festival } from '../runs';

activity({
  code: ActivityType.DailyCommonTask2,
  shows: {
    title: say('集市任务', 'Errands'),
    icon: 'clipboard',
    mood: 'day',
    entrance: Entrance.COMMON2,
    place: 1,
  },
  runs: festival(4),
  ...festivalTasks,
});
