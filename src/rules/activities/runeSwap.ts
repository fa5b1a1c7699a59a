import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, whole } from './reading';

const config = columns({
  swap: columns(
    { type: whole } /* of the things; 0: runes */,
    { prices: list(columns(any, { price: gifts })) },
  ),
});

/** One rune for another of its level. Each colour has its price. */
export const runeSwap = activityRule(config, any);

/** Without a colour it is that of the first. */
export const swapCost = ({ swap: { prices } }: Read<typeof config>, color = 1) =>
  prices[color - 1]?.price ?? [];
