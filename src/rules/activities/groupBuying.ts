import { activityRule } from './activityRule';
import { any, columns, counts, gifts, list, type Read, record, text, whole } from './reading';

const WHOLE = 10_000;

const group = columns(
  { code: whole },
  { price: gifts } /* for the first buyer */,
  { gifts },
  { most: whole } /* how often a player may have it */,
  { steps: list(columns({ buyers: whole }, { ratio: whole } /* of the price, in ten-thousandths */)) },
);
const tier = columns(
  { code: whole },
  { goods: whole } /* 0: it has a price in things */,
  { gifts },
  { most: whole } /* how often */,
  { buyers: whole } /* that open it */,
  { price: gifts } /* in things */,
  { title: text },
);

export type GroupGift = Read<typeof group>;
export type TierGift = Read<typeof tier>;

/** What a player has paid too much comes back when all is over. */
export const REFUND = 99;

/** A gift whose price falls with each buyer, and others that open when enough have bought it. */
export const groupBuying = activityRule(
  columns({ group }, { tiers: list(tier) }),
  record({ buyCount: whole, baseInfos: list(any), targeted: counts, refund: gifts }),
  (_, { refund }) => (refund.length ? [[REFUND, refund] as const] : []),
);

/** Of the full price, in ten-thousandths. */
export const groupRatio = ({ steps }: GroupGift, buyers: number): number =>
  Math.max(0, Math.min(WHOLE, ...steps.filter((step) => step.buyers <= buyers).map(({ ratio }) => ratio)));

export function groupPrice(gift: GroupGift, buyers: number): number {
  const [[, , full] = [0, 0, 0]] = gift.price;
  return Math.ceil((full * groupRatio(gift, buyers)) / WHOLE);
}
