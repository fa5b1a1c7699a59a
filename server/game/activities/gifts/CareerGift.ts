import { ActivityType } from '#proxy/proto/ActivityProto';
import { giftChain } from '#rules/activities/timedGifts';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { activity, goodsOf, type Sale } from '../activity';
import { newcomers } from '../runs';

const code = ActivityType.CareerGift;
const chain = [
  { yuan: 6, gives: [diamonds(120), item(Item.SummonTicket, 3), share(600, Item.Honey)] },
  { yuan: 12, gives: [diamonds(240), item(Item.SummonTicket, 6), item(Item.Torch, 3)] },
  { yuan: 30, gives: [diamonds(600), item(Item.SummonTicket, 12), item(Item.RedShard, 10)] },
];
const sells: Record<number, Sale> = {};
chain.forEach((gift, place) => {
  sells[place + 1] = { ...gift, most: 1, mayBuy: (act) => !place || act.bought(place) > 0 };
});

/** Offered after the first pack. The client shows its button by that pack's data, so both end on the same day. */
activity({
  code,
  shows: { title: say('首充特惠', 'Thank-You Pack'), icon: 'bouquet', stage: 10 },
  runs: newcomers(2, 21),
  rule: giftChain,
  config: chain.map(({ gives }, place) => [place + 1, goodsOf(code, place + 1), gives] as const),
  tell: (act) => ({
    targeted: chain.flatMap((_, place) => (act.bought(place + 1) ? [{ code: place + 1 }] : [])),
  }),
  sells,
});
