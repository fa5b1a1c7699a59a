import { activityRule } from './activityRule';
import { any, counts, gifts, list, type Read, record, row, text, whole } from './reading';

const WHOLE = 10_000;

const group = row(
  whole /* gift */,
  gifts /* its full price */,
  gifts,
  whole /* how often a player may have it */,
  list(row(whole /* buyers */, whole /* share of the price, in ten-thousandths */)),
);
const tier = row(
  whole /* gift */,
  whole /* goods; 0: it has a price in things */,
  gifts,
  whole /* how often */,
  whole /* buyers that open it */,
  gifts /* that price */,
  text /* title */,
);

export type GroupGift = Read<typeof group>;
export type TierGift = Read<typeof tier>;

/** What a player has paid too much comes back when all is over. */
export const REFUND = 99;

/** A gift whose price falls with each buyer, and others that open when enough have bought it. */
export const groupBuying = activityRule(
  row(group, list(tier)),
  record({ buyCount: whole, baseInfos: list(any), targeted: counts, refund: gifts }),
  (_, { refund }) => (refund.length ? [[REFUND, refund] as const] : []),
);

/** Of the full price, in ten-thousandths. */
export const groupRatio = ([, , , , steps]: GroupGift, buyers: number): number =>
  Math.max(0, Math.min(WHOLE, ...steps.filter(([least]) => least <= buyers).map(([, ratio]) => ratio)));

export const groupPrice = (gift: GroupGift, buyers: number): number =>
  Math.ceil(((gift[1][0]?.[2] ?? 0) * groupRatio(gift, buyers)) / WHOLE);
