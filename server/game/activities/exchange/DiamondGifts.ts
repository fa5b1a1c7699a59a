import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, gold, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { weekly } from '../runs';
import { trades } from '../trades';

activity({
  code: ActivityType.DiamondGifts,
  shows: {
    title: say('钻石礼包', 'Gems'),
    icon: 'gem-stone',
    mood: 'sweet',
    entrance: Entrance.CYCLE,
    place: 2,
  },
  runs: weekly(4),
  ...trades([
    { title: '', gives: [item(Item.Honey, 200), gold(5000)], costs: [diamonds(0)], most: 1 },
    {
      title: say('小宝箱', 'Little Chest'),
      gives: [item(Item.SummonTicket, 2)],
      costs: [diamonds(180)],
      most: 5,
    },
    {
      title: say('冒险物资', 'Supplies'),
      most: 5,
      gives: [item(Item.Honey, 1000), item(Item.Torch, 3)],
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
      gives: [item(Item.Honey, 50)],
      costs: [diamonds(10)],
      most: 100,
    },
  ]),
});
