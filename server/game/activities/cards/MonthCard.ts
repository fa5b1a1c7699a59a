import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { daysCard } from '../cardTerms';
import { always } from '../runs';

activity({
  code: ActivityType.MonthCard,
  shows: { title: say('尊享月卡', 'Monthly Card'), icon: 'calendar', stage: 40 },
  runs: always,
  ...daysCard({
    code: ActivityType.MonthCard,
    yuan: 30,
    days: 30,
    hours: 2,
    percent: 10,
    atOnce: [diamonds(300), item(Item.SummonTicket, 3)],
    daily: [diamonds(50), item(Item.SummonTicket, 1)],
  }),
  enrich(act) {
    act.own.buyDt = act.now;
  },
});
