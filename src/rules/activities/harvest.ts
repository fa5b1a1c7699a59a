import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, record, text, whole } from './reading';

const config = columns(
  any,
  {
    tiers: list(
      columns(
        { code: whole },
        { interval: whole } /* seconds from gift to gift */,
        { priceCode: whole } /* 0: none */,
        { yuan: whole } /* total that must be paid; 0: none */,
        { icon: text },
        { color: whole },
        { name: text },
        { description: text },
      ),
    ),
  },
  { prices: list(columns({ code: whole }, { price: gifts })) },
);

type HarvestTiers = Read<typeof config>['tiers'];

/** Claim number of all gifts together. */
const ALL_GIFTS = 1;

/** Gifts pile up by themselves, at the speed of the player's best tier. One claim takes them all. */
export const harvest = activityRule(
  config,
  record({
    rewards: gifts,
    cdCodeL: list(whole) /* tiers that the player has */,
    rechargeAmounts: whole,
    nextDt: whole /* time of the next gift; 0: there will be none */,
  }),
  (_, { rewards }) => (rewards.length ? [[ALL_GIFTS, rewards]] : []),
);

/** The fastest of the player's tiers. */
export const bestTier = (tiers: HarvestTiers, owned: readonly number[]): HarvestTiers[number] | undefined =>
  tiers.filter(({ code }) => owned.includes(code)).sort((a, b) => a.interval - b.interval)[0];
