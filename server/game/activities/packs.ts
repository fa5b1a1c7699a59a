import type { Triple } from '#config/column/columns';
import { UnlockType } from '#proxy/proto/CommonProto';
import { limitedGifts } from '#rules/activities/giftLists';
import { adventureOf } from '../adventure/state';
import type { Act } from './Act';
import { goodsOf, type Sale } from './activity';

export interface Pack {
  readonly title: string;
  readonly gives: readonly Triple[];
  /** Maximum number per run or day. */
  readonly most: number;
  /** Price; free without one. */
  readonly yuan?: number;
  /** Stage after which the pack is shown. Free packs are always shown. */
  readonly stage?: number;
}

/**
 * Packs with a limit for each run, or for each day: `activity({ code, shows, runs, ...packs(code, [{ … }]) })`.
 * Daily free packs that weren't claimed are lost; they aren't mailed.
 */
export function packs(code: number, all: readonly Pack[], isDaily = false) {
  const sells: Record<number, Sale> = {};
  all.forEach(({ yuan, gives, most, stage = 0 }, place) => {
    if (!yuan) return;
    const gift = place + 1;
    const mayBuy: Sale['mayBuy'] = ({ player }) => adventureOf(player).record >= stage;
    sells[gift] = { yuan, gives, mayBuy, ...(isDaily ? { mostToday: most } : { most }) };
  });
  return {
    rule: limitedGifts,
    config: all.map(({ title, gives, most, yuan, stage }, place) => {
      const gift = place + 1;
      const opens = stage ? [UnlockType.HangUpSection, stage] : [];
      return [gift, yuan ? goodsOf(code, gift) : 0, gives, most, 0, title, opens] as const;
    }),
    tell: (act: Act) => ({
      giftL: all.flatMap((_, place) => {
        const gift = place + 1;
        const times = isDaily
          ? act.boughtToday(gift) + act.takenToday(gift)
          : act.bought(gift) + act.taken(gift);
        return times ? [{ code: gift, times }] : [];
      }),
    }),
    sells,
  };
}
