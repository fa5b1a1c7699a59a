import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { always } from '../runs';

/** Clients know fishing as an activity that never ends. The fishing itself has its own messages. */
activity({
  code: ActivityType.FishingActivity,
  shows: { title: say('钓鱼', 'Fishing'), icon: 'fishing-pole', stage: 90 },
  runs: always,
  config: [],
  tell: () => ({}),
});
