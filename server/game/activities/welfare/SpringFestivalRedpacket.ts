import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { loginDays } from '#rules/activities/loginDays';
import { diamonds } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { festival } from '../runs';

/** One packet for each day of the festival. */
const packets = [30, 40, 50, 60, 120].map((num, i) => [i + 1, i + 1, [diamonds(num)]] as const);

activity({
  code: ActivityType.SpringFestivalRedpacket,
  shows: {
    title: say('新春好礼', 'Packets'),
    icon: 'red-envelope',
    mood: 'night',
    entrance: Entrance.COMMON,
    place: 1,
  },
  runs: festival(2),
  rule: loginDays,
  config: packets,
  tell: (act) => ({ curDay: act.day, targeted: act.takenOf(packets.map(([id]) => id)) }),
  enrich: (act) => act.take(1),
});
