import { DREAM_CARD } from '#rules/activities/cards';
import { diamonds, Item, item } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { daysCard } from '../cardTerms';
import { always } from '../runs';

activity({
  code: DREAM_CARD,
  shows: {
    title: say('梦境特权', 'Dreams'),
    icon: 'crescent-moon',
    mood: 'night',
    stage: 40,
  },
  runs: always,
  ...daysCard({
    code: DREAM_CARD,
    yuan: 30,
    days: 30,
    hours: 1,
    percent: 5,
    dreams: 2,
    atOnce: [diamonds(300), item(Item.Torch, 10), item(Item.SummonTicket, 3)],
    daily: [diamonds(30), item(Item.Torch, 2)],
  }),
});
