import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { weekly } from '../runs';
import { trades } from '../trades';

activity({
  code: ActivityType.DiamondGifts,
  shows: {
    title: say('点券礼包', 'Diamonds'),
    icon: 'gem-stone',
    mood: 'sweet',
    entrance: Entrance.CYCLE,
    place: 2,
  },
  runs: weekly(4),
  ...trades([
    { title: '', gives: [share(50, Item.Honey), share(100)], costs: [diamonds(0)], most: 1 },
    {
      title: say('小宝箱', 'Little Chest'),
      gives: [item(Item.SummonTicket, 2)],
      costs: [diamonds(180)],
      most: 5,
    },
    {
      title: say('冒险物资', 'Supplies'),
      most: 5,
      gives: [share(200, Item.Honey), item(Item.Torch, 3)],
      costs: [diamonds(150)],
    },
    {
      title: say('星光礼盒', 'Box of Stars'),
      most: 3,
      gives: [item(Item.WishStar, 60), item(Item.SummonTicket, 3)],
      costs: [diamonds(680)],
    },
    {
      title: say('一袋蜂蜜', 'A Sack of Honey'),
      gives: [share(25, Item.Honey)],
      costs: [diamonds(10)],
      most: 100,
    },
  ]),
});
