import { activityRule } from './activityRule';
import { any, gifts, list, type Read, record, row, text, whole } from './reading';

const config = row(
  any,
  list(
    row(
      whole /* id */,
      whole /* seconds from gift to gift */,
      whole /* the price's number; 0: none */,
      whole /* paid in money since the beginning; 0: doesn't matter */,
      text /* icon */,
      whole /* colour */,
      text /* name */,
      text /* description */,
    ),
  ),
  list(row(whole, gifts)) /* prices */,
);

export type HarvestTiers = Read<typeof config>[1];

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
  tiers.filter(([id]) => own.includes(id)).sort(([, a], [, b]) => a - b)[0];
