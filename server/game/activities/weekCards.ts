import type { Triple } from '#config/column/columns';
import { weekCard } from '#rules/activities/cards';
import type { Act } from './Act';
import { goodsOf } from './activity';

/** The card is the only thing that its activity sells. */
const CARD = 1;

/** A card for the run of an activity, with a gift for each of its days. */
export function weekOfGifts(code: number, yuan: number, gifts: readonly (readonly Triple[])[]) {
  const days = gifts.map((gift, place) => [place + 1, gift] as const);
  return {
    rule: weekCard,
    config: [0, days, goodsOf(code, CARD)] as const,
    tell: (act: Act) => ({
      isBuy: act.bought(CARD) > 0,
      // Who has joined late gets the days that are left at the end by mail: he has paid for all.
      today: act.isOver ? days.length : act.day,
      targeted: act.takenOf(days.map(([day]) => day)),
    }),
    sells: { [CARD]: { yuan, most: 1 } },
  };
}
