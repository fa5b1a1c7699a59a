import type { Triple } from '#config/column/columns';
import { timedGifts } from '#rules/activities/timedGifts';
import { DAY } from '../days';
import type { Act } from './Act';
import { goodsOf, type Sale } from './activity';
import { worthOf } from './passGifts';

/** What a gift would cost otherwise, in yuan. */
export const worthOfGift = (gives: readonly Triple[]): number => worthOf([{ at: 0, paid: gives }]);

interface Handed {
  /** By the gifts' places: since when the player has had each. */
  since: Record<number, number>;
}

export interface TimedGift {
  /** Of the run, from 1. It stays for so many days from when the player comes. */
  readonly day: number;
  readonly days: number;
  readonly yuan: number;
  readonly gives: readonly Triple[];
  readonly picture: string;
  /** On the main screen, below its picture. */
  readonly label?: string;
}

/** Gifts that come to the player on some days of a run, whether he taps or not: `activity({ code, shows, runs, ...handsOut(code, [{ … }]) })` */
export function handsOut(code: number, all: readonly TimedGift[]) {
  const endOf = ({ own, end }: Act, place: number) => {
    const since = (own as Handed).since[place];
    return since ? Math.min(end, since + all[place].days * DAY) : 0;
  };
  const sells: Record<number, Sale> = {};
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
    keeps: (): Handed => ({ since: {} }),
    tell(act: Act<Handed>) {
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
