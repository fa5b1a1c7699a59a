import { ActivityType } from '#proxy/proto/ActivityProto';
import { dayDeals } from '#rules/activities/dayDeals';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity, goodsOf, type Sale } from '../activity';
import { weekly, whole } from '../runs';
import { worthOfGift } from '../timedGifts';

const code = ActivityType.SmallGift;
/** One deal for each day. The third and the last are the best. */
const deals = [
  { yuan: 1, gives: [diamonds(20), share(100, Item.Honey)] },
  { yuan: 3, gives: [diamonds(60), item(Item.Torch, 3)] },
  { yuan: 6, gives: [item(Item.SummonTicket, 5), diamonds(120)] },
  { yuan: 3, gives: [diamonds(60), share(300, Item.SummonerFeather)] },
  { yuan: 6, gives: [diamonds(120), item(Item.Torch, 5)] },
  { yuan: 6, gives: [diamonds(120), item(Item.SummonTicket, 2)] },
  { yuan: 12, gives: [item(Item.ChoiceBox, 2), item(Item.SummonTicket, 5), diamonds(240)] },
];
const sells: Record<number, Sale> = {};
deals.forEach((deal, place) => {
  const mayBuy: Sale['mayBuy'] = (act) => act.day > place && (!place || act.bought(place) > 0);
  sells[place + 1] = { ...deal, most: 1, mayBuy };
});

activity({
  code,
  shows: { title: say('每日特惠', 'Deals'), icon: 'spiral-calendar', stage: 10 },
  runs: whole(weekly(2)),
  rule: dayDeals,
  config: deals.map(({ gives }, place) => {
    const day = place + 1;
    return [day, goodsOf(code, day), gives, place, day, Math.floor(worthOfGift(gives))] as const;
  }),
  tell: (act) => ({
    targeted: deals.flatMap((_, place) => (act.bought(place + 1) ? [place + 1] : [])),
  }),
  sells,
});
