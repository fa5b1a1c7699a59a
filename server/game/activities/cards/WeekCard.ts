import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { weekly } from '../runs';
import { weekOfGifts } from '../weekCards';

activity({
  code: ActivityType.WeekCard,
  shows: {
    title: say('七日礼卡', 'Gift Week'),
    icon: 'spiral-calendar',
    mood: 'sweet',
    entrance: Entrance.CYCLE,
    place: 3,
  },
  runs: weekly(1),
  ...weekOfGifts(ActivityType.WeekCard, 30, [
    [diamonds(300), item(Item.SummonTicket, 1)],
    [diamonds(60), share(100, Item.Honey)],
    [diamonds(60), item(Item.SummonTicket, 2)],
    [diamonds(60), share(200)],
    [diamonds(60), item(Item.Torch, 5)],
    [diamonds(60), item(Item.SummonTicket, 3)],
    [diamonds(100), item(Item.WishStar, 60)],
  ]),
  enrich(act) {
    act.buy(1);
    act.take(1);
  },
});
