import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { onDemand } from '../runs';
import { weekOfGifts } from '../weekCards';

activity({
  code: ActivityType.HalloweenWeekCard,
  shows: {
    title: say('南瓜礼卡', 'Pumpkins'),
    icon: 'jack-o-lantern',
    mood: 'night',
    entrance: Entrance.COMMON4,
    place: 2,
  },
  runs: onDemand,
  ...weekOfGifts(
    ActivityType.HalloweenWeekCard,
    12,
    [1, 2, 3, 4, 5].map((day) => [diamonds(40 + 10 * day), item(Item.Honey, 100 * day)]),
  ),
});
