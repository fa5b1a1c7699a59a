import type { Triple } from '#config/column/columns';
import { MailType } from '#proxy/proto/MailProto';
import { DAILY_GIFT, lifetimeCard, timedCard } from '#rules/activities/cards';
import { DAY, dayOf, renew } from '../days';
import { times } from '../entities';
import { changePrivileges } from '../player/privileges';
import { sendMail } from '../world/index';
import type { Act } from './Act';
import { activities, goodsOf, type Sale } from './activity';

/** Number of the card among the gifts that its activity sells: there is no other. */
const CARD = 1;
const HOUR = 3600;
const THOUSANDTHS_PER_PERCENT = 10;

interface Terms {
  readonly code: number;
  readonly yuan: number;
  readonly atOnce: readonly Triple[];
  readonly daily: readonly Triple[];
  /** Additional hours for which earnings pile up. */
  readonly hours?: number;
  /** Additional gold, in percent. */
  readonly percent?: number;
  /** Additional tries a day in the dreams. */
  readonly dreams?: number;
}

interface CardState {
  /** Server seconds at which the card was bought; 0: never. */
  buyDt: number;
  /** Day of the last mail that the card has brought. */
  mailedDay?: number;
  /** Day whose gift can be claimed. Those of earlier days were claimed or mailed. */
  giftDay?: number;
}

const keeps = (): CardState => ({ buyDt: 0 });
const privileges = ({ hours = 0, percent = 0, dreams = 0 }: Terms) => ({
  room: hours * HOUR,
  coins: percent * THOUSANDTHS_PER_PERCENT,
  dreams,
});

/**
 * Mails the daily gifts of past days that the player hasn't claimed: they are paid for. Called before each claim and
 * purchase, so only the gift of `giftDay` can have been claimed.
 */
function sendMissed(act: Act<CardState>, { code, daily }: Terms, days = Number.POSITIVE_INFINITY): void {
  const { own, player, now } = act;
  const today = dayOf(now);
  const { buyDt, giftDay = today } = own;
  if (!buyDt || !renew(own, 'giftDay', today)) return;
  const isClaimed = act.at(now - (today - giftDay) * DAY).takenToday(DAILY_GIFT) > 0;
  const missed = Math.min(today, dayOf(buyDt) + days) - giftDay - Number(isClaimed);
  if (missed <= 0) return;
  // Untranslated, as in other letters.
  const title = activities.get(code)?.shows.title ?? '';
  sendMail(player, MailType.EMailTypeMonthCardReward, times(daily, missed), [title]);
}

/** A card that lasts some days, with the day of purchase: `activity({ code, shows, ...daysCard({ … }) })` */
export function daysCard(terms: Terms & { readonly days: number }) {
  const { code, days, atOnce, daily, yuan } = terms;
  const { room, coins, dreams } = privileges(terms);
  const isValid = ({ own: { buyDt }, now }: Act<CardState>) => buyDt > 0 && dayOf(now) - dayOf(buyDt) < days;
  const sale: Sale<CardState> = {
    yuan,
    gives: atOnce,
    mayBuy: (act) => !isValid(act),
    after(act, orderDt) {
      const { own, player, now } = act;
      sendMissed(act, terms, days);
      own.giftDay = dayOf(now);
      const change = () => {
        // Two orders may have been paid at once; then the days add up.
        own.buyDt = isValid(act) ? own.buyDt + days * DAY : now;
      };
      changePrivileges(player, change, orderDt);
    },
  };
  return {
    rule: timedCard,
    config: [goodsOf(code, CARD), days, atOnce, daily, room, coins, dreams] as const,
    keeps,
    tell(act: Act<CardState>) {
      sendMissed(act, terms, days);
      return isValid(act)
        ? { buyDt: act.own.buyDt, giftDt: act.takenToday(DAILY_GIFT) }
        : { buyDt: 0, giftDt: 0 };
    },
    grants: (act: Act<CardState>) => (isValid(act) ? { room, coins, dreams } : {}),
    sells: { [CARD]: sale },
  };
}

/** A card that never expires. */
export function foreverCard(terms: Terms) {
  const { code, atOnce, daily, yuan } = terms;
  const { room, coins } = privileges(terms);
  const sale: Sale<CardState> = {
    yuan,
    gives: atOnce,
    most: 1,
    after({ own, player }, orderDt) {
      const change = () => {
        own.buyDt = orderDt;
        own.giftDay = dayOf(orderDt);
      };
      changePrivileges(player, change, orderDt);
    },
  };
  return {
    rule: lifetimeCard,
    config: [goodsOf(code, CARD), atOnce, room, coins, daily] as const,
    keeps,
    tell(act: Act<CardState>) {
      sendMissed(act, terms);
      const { buyDt } = act.own;
      return { isBuy: buyDt > 0, isGift: act.takenToday(DAILY_GIFT) > 0, buyDt };
    },
    grants: ({ own }: Act<CardState>) => (own.buyDt ? { room, coins } : {}),
    sells: { [CARD]: sale },
  };
}
