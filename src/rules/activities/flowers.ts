import { activityRule } from './activityRule';
import { gifts, list, record, row, whole } from './reading';

/** Flowers for heroes, who stand in the order in which all players love them. */
export const flowers = activityRule(
  row(gifts /* the flower */, gifts /* what a hero gives for one */),
  record({ ranks: list(row(whole /* hero */, whole /* flowers */)), sent: whole }),
);
