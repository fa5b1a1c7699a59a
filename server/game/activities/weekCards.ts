import type { Triple } from '#config/column/columns';
import { weekCard } from '#rules/activities/cards';
import type { Act } from './Act';
import { goodsOf } from './activity';

/** Number of the card among the gifts that its activity sells: there is no other. */
const CARD = 1;

/** A card for the run of an activity, with a gift for each of its days. */
export function weekOfGifts(code: number, yuan: number, gifts: readonly (readonly Triple[])[]) {
  const days = gifts.map((gift, place) => [place + 1, gift] as const);
  return {
    rule: weekCard,
    config: [0, days, goodsOf(code, CARD)] as const,
    tell: (act: Act) => ({
      isBuy: act.bought(CARD) > 0,
      // The card pays for all days: at the end, those that a late player has missed come by mail.
      today: act.isOver ? days.length : act.day,
      targeted: act.takenOf(days.map(([day]) => day)),
    }),
    sells: { [CARD]: { yuan, most: 1 } },
  };
}
