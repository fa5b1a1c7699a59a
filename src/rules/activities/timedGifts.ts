import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

const data = record({ giftL: list(columns({ code: whole }, { end: whole })), targeted: list(whole) });

/** Gifts that the server hands out one after the other. Each is sold once, until its own end. */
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
      { worth: whole } /* times its price */,
    ),
  ),
  data,
);

/** Those that the player can buy now, in the order in which they came. */
export const runningGifts = ({ giftL, targeted }: Read<typeof data>, now: number) =>
  giftL.filter(({ code, end }) => end > now && !targeted.includes(code));

const luck = record({ giftL: list(record({ dt: whole /* its end */ })), targeted: list(any) });

/** One gift at a bargain price, offered once or several times. */
export const luckyGift = activityRule(
  columns({ pack: columns({ goods: whole }, { code: whole }, { gifts }) }),
  luck,
);

/** The ends of the offers that are left. The player buys the first of them. */
export const luckyEnds = ({ giftL, targeted }: Read<typeof luck>, now: number) =>
  giftL.slice(targeted.length).flatMap(({ dt }) => (dt > now ? dt : []));

/** Gifts that follow one another: each is sold once, when the one before it was. */
export const giftChain = activityRule(
  list(columns({ code: whole }, { goods: whole }, { gifts })),
  record({ targeted: list(record({ code: whole })) }),
);
