import { ActivityType } from '#proxy/proto/ActivityProto';
import { luckyGift } from '#rules/activities/timedGifts';
import { diamonds, Item, item, share } from '#tables/game/codes';
import { say } from '#tables/game/say';
import { DAY } from '../../days';
import type { Act } from '../Act';
import { activity, goodsOf } from '../activity';
import { festival } from '../runs';

const [code, GIFT, DAYS] = [ActivityType.NoRechargeGift, 1, 3];
const gives = [diamonds(240), item(Item.SummonTicket, 5), item(Item.Torch, 4), share(1200, Item.Honey)];
/** End of the offer: some days after it was first shown, at most the run's end. The first call starts it. */
const endOf = ({ own, now, end }: Act<{ since: number }>): number => {
  own.since ||= now;
  return Math.min(end, own.since + DAYS * DAY);
};

activity({
  code,
  shows: { title: say('幸运礼包', 'Lucky Pack'), icon: 'four-leaf-clover', stage: 10 },
  runs: festival(4),
  rule: luckyGift,
  config: [[goodsOf(code, GIFT), GIFT, gives]] as const,
  keeps: () => ({ since: 0 }),
  tell: (act) => ({ giftL: [{ dt: endOf(act) }], targeted: act.bought(GIFT) ? [GIFT] : [] }),
  sells: { [GIFT]: { yuan: 12, gives, most: 1, mayBuy: (act) => act.now < endOf(act) } },
});
