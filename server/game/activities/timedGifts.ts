import type { Triple } from '#config/column/columns';
import { timedGifts } from '#rules/activities/timedGifts';
import { DAY } from '../days';
import type { Act } from './Act';
import { goodsOf, type Sale } from './activity';
import { worthOf } from './passGifts';

/** Usual price of a gift, in yuan. */
export const worthOfGift = (gives: readonly Triple[]): number => worthOf([{ at: 0, paid: gives }]);

interface OfferState {
  /** Server seconds at which the player got each gift, by its place in the list. */
  since: Record<number, number>;
}

interface TimedGift {
  /** Day of the run from which players get the offer. */
  readonly day: number;
  /** Number of days for which the offer stands. */
  readonly days: number;
  readonly yuan: number;
  readonly gives: readonly Triple[];
  readonly picture: string;
  /** Text below the picture on the main screen. */
  readonly label?: string;
}

/** Gifts for sale that the client offers by itself: `activity({ code, shows, runs, ...handsOut(code, [{ … }]) })` */
export function handsOut(code: number, all: readonly TimedGift[]) {
  const endOf = ({ own, end }: Act<OfferState>, place: number) => {
    const since = own.since[place];
    return since ? Math.min(end, since + all[place].days * DAY) : 0;
  };
  const sells: Record<number, Sale<OfferState>> = {};
  all.forEach(({ yuan, gives }, place) => {
    sells[place + 1] = { yuan, gives, most: 1, mayBuy: (act) => act.now < endOf(act, place) };
  });
  return {
    rule: timedGifts,
    config: all.map(({ gives, yuan, picture, label = '' }, place) => {
      const worth = Math.floor(worthOfGift(gives) / yuan);
      return [
        place + 1,
        goodsOf(code, place + 1),
        0,
        gives,
        0,
        picture,
        label,
        worth > 1 ? worth : 0,
      ] as const;
    }),
    keeps: (): OfferState => ({ since: {} }),
    tell(act: Act<OfferState>) {
      all.forEach(({ day }, place) => {
        if (act.day >= day) act.own.since[place] ??= act.now;
      });
      return {
        giftL: all.flatMap((_, place) => {
          const end = endOf(act, place);
          return act.now < end ? [[place + 1, end] as const] : [];
        }),
        targeted: all.flatMap((_, place) => (act.bought(place + 1) ? [place + 1] : [])),
      };
    },
    sells,
  };
}
