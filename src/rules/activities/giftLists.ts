import { activityRule, type Due } from './activityRule';
import { any, gifts, list, type Read, record, row, text, whole } from './reading';

const limited = row(
  whole /* gift */,
  whole /* goods; 0: it is free */,
  gifts,
  whole /* how often */,
  any,
  text /* title */,
  any /* what opens it */,
);
const taken = list(record({ code: whole, times: whole }));

/** How often something was taken, in a list of records. */
export const timesOf = (records: Read<typeof taken>, code: number): number =>
  records.find((one) => one.code === code)?.times ?? 0;

/** Packs that can be had so many times, paid and free ones. */
export const limitedGifts = activityRule(list(limited), record({ giftL: taken }), (packs, { giftL }): Due[] =>
  packs
    .filter(([code, goods, , most]) => !goods && timesOf(giftL, code) < most)
    .map(([code, , gift]) => [code, gift]),
);

/** Packs that are sold, and gifts for all that was paid while they were. */
export const wishGifts = activityRule(
  row(
    list(row(whole /* gift */, whole /* goods */, gifts, whole /* how often */)),
    list(row(whole /* yuan */, gifts)),
  ),
  record({
    giftTargeted: list(row(whole /* gift */, whole /* times */)),
    amount: whole,
    rechargeTargeted: list(whole),
  }),
  ([, goals], { amount, rechargeTargeted }): Due[] =>
    goals
      .filter(([yuan]) => yuan <= amount && !rechargeTargeted.includes(yuan))
      .map(([yuan, gift]) => [yuan, gift]),
);
