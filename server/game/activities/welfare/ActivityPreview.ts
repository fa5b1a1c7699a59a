import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { always } from '../runs';

/**
 * Announces the next festival. The client reads from the data tables which one, and whether to show the button, which
 * stands in the festival's place.
 */
activity({
  code: ActivityType.ActivityPreview,
  shows: {
    title: say('活动预告', 'Preview'),
    icon: 'alarm-clock',
    mood: 'dusk',
    entrance: Entrance.COMMON3,
    place: 1,
    stage: 40,
  },
  runs: always,
  config: [],
  tell: () => ({}),
});
