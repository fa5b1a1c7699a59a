import type { Triple } from '#config/column/columns';
import { UnlockType } from '#proxy/proto/CommonProto';
import { limitedGifts } from '#rules/activities/giftLists';
import { adventureOf } from '../adventure/state';
import type { Act } from './Act';
import { goodsOf, type Sale } from './activity';

export interface Pack {
  readonly title: string;
  readonly gives: readonly Triple[];
  readonly most: number;
  /** Without a price it is free. */
  readonly yuan?: number;
  /** It shows after this stage. Free ones always do. */
  readonly stage?: number;
}

/**
 * Packs that can be had so many times in a run, or on a day: `activity({ code, shows, runs, ...packs(code, [{ … }]) })`.
 * What is free each day waits for nobody: no letter brings it afterwards.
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
