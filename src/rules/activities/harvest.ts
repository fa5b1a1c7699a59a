import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

const config = columns(
  any,
  {
    tiers: list(
      columns(
        { code: whole },
        { interval: whole } /* seconds from gift to gift */,
        { priceCode: whole } /* 0: it has none */,
        { yuan: whole } /* paid since the beginning; 0: doesn't matter */,
        { icon: text },
        { color: whole },
        { name: text },
        { description: text },
      ),
    ),
  },
  { prices: list(columns({ code: whole }, { price: gifts })) },
);

export type HarvestTiers = Read<typeof config>['tiers'];

const GIFT = 1;

/** Gifts grow by themselves, the faster the better the best tier is that the player has. One claim takes them all. */
export const harvest = activityRule(
  config,
  record({
    rewards: gifts,
    cdCodeL: list(whole) /* tiers that he has */,
    rechargeAmounts: whole,
    nextDt: whole /* when the next gift is there; 0: none grows */,
  }),
  (_, { rewards }) => (rewards.length ? [[GIFT, rewards]] : []),
);

/** The quickest of the player's tiers; the first of several. */
export const bestTier = (tiers: HarvestTiers, own: readonly number[]): HarvestTiers[number] | undefined =>
  tiers.filter(({ code }) => own.includes(code)).sort((a, b) => a.interval - b.interval)[0];
