import { activityRule } from './activityRule';
import { any, columns, gifts, list, whole } from './reading';

/** Twelve prizes around a race track. */
export const turntable = activityRule(
  columns(
    { price: gifts } /* of a lap */,
    { cells: list(columns({ cell: whole } /* from 1 */, { chance: whole } /* in thousandths */, { gifts })) },
  ),
  any,
);
