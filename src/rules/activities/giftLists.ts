import { activityRule, type Due } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

const limited = columns(
  { code: whole },
  { goods: whole } /* 0: free */,
  { gifts },
  { most: whole } /* maximum number of purchases */,
  any,
  { title: text },
  { opens: any } /* the condition that opens it */,
);
const taken = list(record({ code: whole, times: whole }));

/** Number of times that a reward was taken, according to a list of records. */
export const timesOf = (records: Read<typeof taken>, code: number): number =>
  records.find((one) => one.code === code)?.times ?? 0;

/** Whether a pack can't be taken again. A pack without a maximum can be taken once. */
export const isSoldOut = (records: Read<typeof taken>, { code, most }: Read<typeof limited>): boolean =>
  timesOf(records, code) >= Math.max(1, most);

/** Packs with a maximum number of purchases. Some of them are free. */
export const limitedGifts = activityRule(list(limited), record({ giftL: taken }), (packs, { giftL }): Due[] =>
  packs.filter((pack) => !pack.goods && !isSoldOut(giftL, pack)).map(({ code, gifts }) => [code, gifts]),
);

/** Packs for sale, and rewards for the total that a player pays for them. */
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
