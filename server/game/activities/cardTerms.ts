import type { Triple } from '#config/column/columns';
import { DAILY_GIFT, lifetimeCard, timedCard } from '#rules/activities/cards';
import { DAY, dayOf } from '../days';
import { changePrivileges } from '../privileges';
import type { Act } from './Act';
import { goodsOf, type Sale } from './activity';

/** The card is the only thing that its activity sells. */
const CARD = 1;
const HOUR = 3600;
const PERCENT = 10;

interface Terms {
  readonly code: number;
  readonly yuan: number;
  readonly atOnce: readonly Triple[];
  readonly daily: readonly Triple[];
  /** What else it brings: hours until the pot is full, percent of its coins, and tries at the dreams. */
  readonly hours?: number;
  readonly percent?: number;
  readonly dreams?: number;
}

interface Held {
  /** Server seconds; 0: never. */
  buyDt: number;
  /** The day of the last letter that it has brought. */
  mailedDay?: number;
}

const keeps = (): Held => ({ buyDt: 0 });
const privileges = ({ hours = 0, percent = 0, dreams = 0 }: Terms) => ({
  room: hours * HOUR,
  coins: percent * PERCENT,
  dreams,
});

/** A card that lasts some days; the one on which it is bought is the first: `activity({ code, shows, ...daysCard({ … }) })` */
export function daysCard(terms: Terms & { readonly days: number }) {
  const { code, days, atOnce, daily, yuan } = terms;
  const { room, coins, dreams } = privileges(terms);
  const isValid = ({ own: { buyDt }, now }: Act<Held>) => buyDt > 0 && dayOf(now) - dayOf(buyDt) < days;
  const sale: Sale = {
    yuan,
    gives: atOnce,
    mayBuy: (act) => !isValid(act as Act<Held>),
    after(act) {
      const { own, player, now } = act as Act<Held>;
      changePrivileges(player, () => {
        // Two orders may have been open at once: the days of both count.
        own.buyDt = isValid(act as Act<Held>) ? own.buyDt + days * DAY : now;
      });
    },
  };
  return {
    rule: timedCard,
    config: [goodsOf(code, CARD), days, atOnce, daily, room, coins, dreams] as const,
    keeps,
    tell: (act: Act<Held>) =>
      isValid(act) ? { buyDt: act.own.buyDt, giftDt: act.takenToday(DAILY_GIFT) } : { buyDt: 0, giftDt: 0 },
    grants: (act: Act<Held>) => (isValid(act) ? { room, coins, dreams } : {}),
    sells: { [CARD]: sale },
  };
}

/** A card for good. */
export function foreverCard(terms: Terms) {
  const { code, atOnce, daily, yuan } = terms;
  const { room, coins } = privileges(terms);
  const sale: Sale = {
    yuan,
    gives: atOnce,
    most: 1,
    after(act) {
      const { own, player, now } = act as Act<Held>;
      changePrivileges(player, () => {
        own.buyDt = now;
      });
    },
  };
  return {
    rule: lifetimeCard,
    config: [goodsOf(code, CARD), atOnce, room, coins, daily] as const,
    keeps,
    tell(act: Act<Held>) {
      const { buyDt } = act.own;
      return { isBuy: buyDt > 0, isGift: act.takenToday(DAILY_GIFT) > 0, buyDt };
    },
    grants: ({ own }: Act<Held>) => (own.buyDt ? { room, coins } : {}),
    sells: { [CARD]: sale },
  };
}
