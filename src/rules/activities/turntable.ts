import { activityRule } from './activityRule';
import { any, gifts, list, row, whole } from './reading';

/** Twelve prizes around a race track. */
export const turntable = activityRule(
  row(gifts /* what a lap costs */, list(row(whole /* cell, from 1 */, whole /* chance in 1000 */, gifts))),
  any,
);
