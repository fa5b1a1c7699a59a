import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { festival } from '../runs';
import { weekOfGifts } from '../weekCards';

activity({
  code: ActivityType.HalloweenWeekCard,
  shows: {
    title: say('南瓜礼卡', 'Pumpkins'),
    icon: 'jack-o-lantern',
    mood: 'night',
    entrance: Entrance.COMMON2,
    place: 3,
  },
  runs: festival(8, 12),
  ...weekOfGifts(
    ActivityType.HalloweenWeekCard,
    12,
    [1, 2, 3, 4, 5].map((day) => [diamonds(40 + 10 * day), share(80 * day, Item.Honey)]),
  ),
});
