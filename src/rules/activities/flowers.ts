import { activityRule } from './activityRule';
import { columns, gifts, list, record, whole } from './reading';

/** Flowers for heroes, who stand in the order in which all players love them. */
export const flowers = activityRule(
  columns({ flower: gifts }, { thanks: gifts } /* of a hero, for one */),
  record({ ranks: list(columns({ hero: whole }, { flowers: whole })), sent: whole }),
);
