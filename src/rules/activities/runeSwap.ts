import { activityRule } from './activityRule';
import { any, gifts, list, type Read, row, whole } from './reading';

const config = row(row(whole /* kind of thing; 0: runes */, list(row(any, gifts /* the price */))));

/** One rune for another of its level. Each colour has its price. */
export const runeSwap = activityRule(config, any);

/** Without a colour it is that of the first. */
export const swapCost = ([[, costs]]: Read<typeof config>, color = 1) => costs[color - 1]?.[1] ?? [];
