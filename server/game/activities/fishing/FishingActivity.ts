import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { always } from '../runs';

/** The ponds. Clients know them as an activity that never ends; all that happens there has messages of its own. */
activity({
  code: ActivityType.FishingActivity,
  shows: { title: say('钓鱼', 'Fishing'), icon: 'fishing-pole', stage: 90 },
  runs: always,
  config: [],
  tell: () => ({}),
});
