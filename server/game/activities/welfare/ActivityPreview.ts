import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { always } from '../runs';

/**
 * The client works out from the data tables what it announces, and whether it shows. Its button stands where that of the
 * festival will be.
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
