import { ACTIVITY_ENTRANCE as Entrance } from '#core/constant/gameCodes';
import { EActivityType_Activity_Enum as Type } from '#proxy/proto/ActivityProto';
import { TaskSubType_Task_Enum as Deed } from '#proxy/proto/TaskProto';
import { diamonds, gold, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { goals } from '../goals';
import { weekly } from '../runs';

activity({
  code: Type.MonthCommonTask,
  shows: {
    ...{ title: say('丰收任务', 'Harvest'), icon: 'honey-pot', mood: 'dusk' },
    ...{ entrance: Entrance.CYCLE, place: 2 },
    help: say(
      '完成任务领取奖励。一轮的奖励全部领取后，下一轮开始。',
      'Do the tasks and take their rewards. The next round begins when all rewards of one are taken.',
    ),
  },
  runs: weekly(3),
  ...goals([
    {
      ...{ title: say('招募伙伴', 'Call friends'), deed: Deed.HighGashaponTimes, targets: [10, 20, 40] },
      gifts: [[item(Item.Honey, 20), diamonds(30)]],
    },
    {
      ...{ title: say('在商店购物', 'Buy in shops'), deed: Deed.ShopBuyTimes, targets: [2, 5, 10] },
      gifts: [[item(Item.Honey, 30), gold(20000)]],
    },
  ]),
});
