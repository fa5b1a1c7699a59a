import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { weekly } from '../runs';
import { trades } from '../trades';

const stars = (num: number) => [item(Item.WishStar, num)];
const shows = { icon: 'shopping-bags', mood: 'day' } as const;

activity({
  code: ActivityType.ExchangeShop,
  // In shops of this type players can buy several at once.
  typeCode: ActivityType.ExchangeShop,
  shows: { ...shows, title: say('琳琅集市', 'Bazaar'), entrance: Entrance.CYCLE, place: 2 },
  runs: weekly(1),
  ...trades([
    { title: '', gives: [item(Item.WishStar, 10), diamonds(10)], costs: stars(0), most: 1 },
    {
      title: say('英雄的邀请', "A Hero's Invitation"),
      gives: [item(Item.SummonTicket, 1)],
      costs: stars(12),
      most: 10,
    },
    {
      title: say('一罐好蜂蜜', 'A Jar of Good Honey'),
      gives: [share(50, Item.Honey)],
      costs: stars(5),
      most: 20,
    },
    {
      title: say('工匠的箱子', "The Smith's Box"),
      gives: [item(Item.Torch, 3), share(100)],
      costs: stars(8),
      most: 5,
    },
    {
      title: say('熊猫的画像', "The Panda's Picture"),
      gives: [item(Item.PandaPortrait, 1)],
      costs: stars(40),
      most: 1,
    },
  ]),
});

/** The second tab of the bazaar's page. */
activity({
  code: ActivityType.Act1122,
  typeCode: ActivityType.FestivalEnvoy,
  shows: { ...shows, title: say('节日使者', 'The Envoy') },
  runs: weekly(1),
  ...trades([
    {
      title: say('使者的礼物', "The Envoy's Gift"),
      gives: [item(Item.RedShard, 5)],
      costs: stars(60),
      most: 4,
    },
    {
      title: say('召唤师的羽毛', 'Feathers'),
      gives: [share(150, Item.SummonerFeather)],
      costs: stars(15),
      most: 10,
    },
    { title: say('旅行的火把', 'Torches'), gives: [item(Item.Torch, 1)], costs: stars(2), most: 30 },
    {
      title: say('兔子的画像', "The Rabbit's Picture"),
      gives: [item(Item.RabbitPortrait, 1)],
      costs: stars(40),
      most: 1,
    },
    {
      title: say('樱花相框', 'A Frame of Blossoms'),
      gives: [item(Item.BlossomFrame, 1)],
      costs: stars(80),
      most: 1,
    },
  ]),
});
