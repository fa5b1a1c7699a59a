import { ActivityType } from '#proxy/proto/ActivityProto';
import { DAILY_GIFT, lifetimeCard } from '#rules/activities/cards';
import { diamonds, Item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity } from '../activity';
import { always } from '../runs';

/** All players have this card without buying it. */
activity({
  code: ActivityType.WholeLifeCard1092,
  shows: { title: say('尊享福利卡', 'Bonus Card'), icon: 'wrapped-gift', stage: 40 },
  runs: always,
  rule: lifetimeCard,
  config: [0, [], 0, 0, [diamonds(10), share(100, Item.Honey)]] as const,
  tell: (act) => ({ isBuy: true, isGift: act.takenToday(DAILY_GIFT) > 0, buyDt: act.start }),
});
