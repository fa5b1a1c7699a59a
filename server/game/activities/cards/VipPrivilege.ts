import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { always } from '../runs';

/** Its page shows the player's VIP level, which isn't part of the activity. */
activity({
  code: ActivityType.VipPrivilege,
  shows: {
    title: say('VIP特权', 'VIP'),
    icon: 'gem-stone',
    mood: 'dusk',
    entrance: Entrance.FIX,
    place: 51,
  },
  runs: always,
  config: [],
  tell: () => ({}),
});
