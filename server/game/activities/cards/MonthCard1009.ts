import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { daysCard } from '../cardTerms';
import { always } from '../runs';

activity({
  code: ActivityType.MonthCard1009,
  shows: { title: say('尊享周卡', 'Week Card'), icon: 'admission-tickets', stage: 40 },
  runs: always,
  ...daysCard({
    code: ActivityType.MonthCard1009,
    yuan: 12,
    days: 7,
    percent: 5,
    atOnce: [diamonds(120), item(Item.Honey, 400)],
    daily: [diamonds(20), item(Item.Honey, 100)],
  }),
});
