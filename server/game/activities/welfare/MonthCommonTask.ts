import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { TaskDeed } from '#proxy/proto/TaskProto';
import { diamonds, Item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { goals } from '../goals';
import { weekly } from '../runs';

activity({
  code: ActivityType.MonthCommonTask,
  shows: {
    title: say('丰收任务', 'Harvest'),
    icon: 'honey-pot',
    mood: 'dusk',
    entrance: Entrance.CYCLE,
    place: 2,
    help: say(
      '完成任务领取奖励。一轮的奖励全部领取后，下一轮开始。',
      'Complete the tasks and claim their rewards. The next round begins when you have claimed them all.',
    ),
  },
  runs: weekly(3),
  ...goals([
    {
      title: say('招募英雄', 'Summon heroes'),
      deed: TaskDeed.HighGashaponTimes,
      targets: [10, 20, 40],
      gifts: [[share(50, Item.Honey), diamonds(30)]],
    },
    {
      title: say('在黑市购物', 'Buy at the Black Market'),
      deed: TaskDeed.ShopBuyTimes,
      targets: [2, 5, 10],
      gifts: [[share(50, Item.Honey), share(100)]],
    },
  ]),
});
