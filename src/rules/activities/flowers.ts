import { activityRule } from './activityRule';
import { columns, gifts, list, record, whole } from './reading';

/** Players send flowers to heroes, who are ranked by the flowers from all players. */
export const flowers = activityRule(
  columns({ flower: gifts }, { thanks: gifts } /* for each flower */),
  record({ ranks: list(columns({ hero: whole }, { flowers: whole })), sent: whole }),
);
