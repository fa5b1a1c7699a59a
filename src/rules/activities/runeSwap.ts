import { activityRule } from './activityRule';
import { any, columns, gifts, list, type Read, whole } from './reading';

const config = columns({
  swap: columns(
    { type: whole } /* of the things to swap; 0: runes */,
    { prices: list(columns(any, { price: gifts })) },
  ),
});

/** Swaps a rune for another one of its level. The price depends on the colour. */
export const runeSwap = activityRule(config, any);

/** Price for a colour, from 1; by default that of the first. */
export const swapCost = ({ swap: { prices } }: Read<typeof config>, color = 1) =>
  prices[color - 1]?.price ?? [];
