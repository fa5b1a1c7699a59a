import { activityRule, type Due } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

const limited = columns(
  { code: whole },
  { goods: whole } /* 0: it is free */,
  { gifts },
  { most: whole } /* how often */,
  any,
  { title: text },
  { opens: any } /* the condition that opens it */,
);
const taken = list(record({ code: whole, times: whole }));

/** How often something was taken, in a list of records. */
export const timesOf = (records: Read<typeof taken>, code: number): number =>
  records.find((one) => one.code === code)?.times ?? 0;

/** Packs that can be had so many times, paid and free ones. */
export const limitedGifts = activityRule(list(limited), record({ giftL: taken }), (packs, { giftL }): Due[] =>
  packs
    .filter(({ code, goods, most }) => !goods && timesOf(giftL, code) < most)
    .map(({ code, gifts }) => [code, gifts]),
);

/** Packs that are sold, and gifts for all that was paid while they were. */
export const wishGifts = activityRule(
  columns(
    { packs: list(columns({ code: whole }, { goods: whole }, { gifts }, { most: whole })) },
    { goals: list(columns({ yuan: whole }, { gifts })) },
  ),
  record({
    giftTargeted: list(columns({ code: whole }, { times: whole })),
    amount: whole,
    rechargeTargeted: list(whole),
  }),
  ({ goals }, { amount, rechargeTargeted }): Due[] =>
    goals
      .filter(({ yuan }) => yuan <= amount && !rechargeTargeted.includes(yuan))
      .map(({ yuan, gifts }) => [yuan, gifts]),
);
