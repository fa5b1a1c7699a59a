import { ActivityType } from '#proxy/proto/ActivityProto';
import { diamonds, Item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { daysCard } from '../cardTerms';
import { always } from '../runs';

activity({
  code: ActivityType.MonthCard1009,
  shows: { title: say('尊享周卡', 'Weekly Card'), icon: 'admission-tickets', stage: 40 },
  runs: always,
  ...daysCard({
    code: ActivityType.MonthCard1009,
    yuan: 12,
    days: 7,
    percent: 5,
    atOnce: [diamonds(120), share(500, Item.Honey)],
    daily: [diamonds(20), share(100, Item.Honey)],
  }),
});
