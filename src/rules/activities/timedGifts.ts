import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

const data = record({ giftL: list(columns({ code: whole }, { end: whole })), targeted: list(whole) });

/** Packs that the server offers one after the other. Each is sold once, and has an end of its own. */
export const timedGifts = activityRule(
  list(
    columns(
      { code: whole },
      { goods: whole },
      any,
      { gifts },
      any,
      { picture: text },
      { label: text } /* of its button on the main screen */,
      { worth: whole } /* value as a multiple of the price */,
    ),
  ),
  data,
);

/** The packs that the player can buy now, in the order of their offers. */
export const runningGifts = ({ giftL, targeted }: Read<typeof data>, now: number) =>
  giftL.filter(({ code, end }) => end > now && !targeted.includes(code));

const luck = record({ giftL: list(record({ dt: whole /* end of the offer */ })), targeted: list(any) });

/** One pack at a bargain price, offered once or several times. */
export const luckyGift = activityRule(
  columns({ pack: columns({ goods: whole }, { code: whole }, { gifts }) }),
  luck,
);

/** The ends of the offers that are left. A purchase uses up the first of them. */
export const luckyEnds = ({ giftL, targeted }: Read<typeof luck>, now: number) =>
  giftL.slice(targeted.length).flatMap(({ dt }) => (dt > now ? dt : []));

/** Packs that follow one another: each is sold once, after the one before it. */
export const giftChain = activityRule(
  list(columns({ code: whole }, { goods: whole }, { gifts })),
  record({ targeted: list(record({ code: whole })) }),
);
