import { activityRule } from './activityRule';
import { any, columns, counts, gifts, list, type Read, record, text, whole } from './reading';

const WHOLE = 10_000;

const group = columns(
  { code: whole },
  { price: gifts } /* for the first buyer */,
  { gifts },
  { most: whole } /* maximum number of purchases for each player */,
  { steps: list(columns({ buyers: whole }, { ratio: whole } /* of the price, in ten-thousandths */)) },
);
const tier = columns(
  { code: whole },
  { goods: whole } /* 0: paid with things */,
  { gifts },
  { most: whole } /* maximum number of purchases */,
  { buyers: whole } /* number that opens it */,
  { price: gifts } /* in things */,
  { title: text },
);

export type GroupGift = Read<typeof group>;
export type TierGift = Read<typeof tier>;

/** Claim number of the refund: what a player has paid above the final price. */
export const REFUND = 99;

/** A pack that gets cheaper with each buyer, and others that open when enough players have bought it. */
export const groupBuying = activityRule(
  columns({ group }, { tiers: list(tier) }),
  record({ buyCount: whole, baseInfos: list(any), targeted: counts, refund: gifts }),
  (_, { refund }) => (refund.length ? [[REFUND, refund] as const] : []),
);

/** Present share of the full price, in ten-thousandths. */
export const groupRatio = ({ steps }: GroupGift, buyers: number): number =>
  Math.max(0, Math.min(WHOLE, ...steps.filter((step) => step.buyers <= buyers).map(({ ratio }) => ratio)));

export function groupPrice(gift: GroupGift, buyers: number): number {
  const [[, , full] = [0, 0, 0]] = gift.price;
  return Math.ceil((full * groupRatio(gift, buyers)) / WHOLE);
}
