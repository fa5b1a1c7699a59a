import { activityRule } from './activityRule';
import { any, gifts, list, type Read, record, row, text, whole } from './reading';

const data = record({ giftL: list(row(whole /* gift */, whole /* its end */)), targeted: list(whole) });

/** Gifts that the server hands out one after the other. Each is sold once, until its own end. */
export const timedGifts = activityRule(
  list(
    row(
      whole /* gift */,
      whole /* goods */,
      any,
      gifts,
      any,
      text /* picture */,
      text /* what its button on the main screen says */,
      whole /* so many times its price it is worth */,
    ),
  ),
  data,
);

/** Those that the player can buy now, in the order in which they came. */
export const runningGifts = ({ giftL, targeted }: Read<typeof data>, now: number) =>
  giftL.filter(([gift, end]) => end > now && !targeted.includes(gift));

const luck = record({ giftL: list(record({ dt: whole /* its end */ })), targeted: list(any) });

/** One gift at a bargain price, offered once or several times. */
export const luckyGift = activityRule(row(row(whole /* goods */, whole /* gift */, gifts)), luck);

/** The ends of the offers that are left. The player buys the first of them. */
export const luckyEnds = ({ giftL, targeted }: Read<typeof luck>, now: number) =>
  giftL.slice(targeted.length).flatMap(({ dt }) => (dt > now ? dt : []));

/** Gifts that follow one another: each is sold once, when the one before it was. */
export const giftChain = activityRule(
  list(row(whole /* gift */, whole /* goods */, gifts)),
  record({ targeted: list(record({ code: whole })) }),
);
