import { activityRule } from './activityRule';
import { any, columns, list, record, whole } from './reading';

/** Today's ranking. The server only sends the rows that are shown: the first ones, or those around the player. */
export const contest = activityRule(
  any,
  record({ ranks: list(record({ rank: whole, key: whole, playerBaseInfo: any })) }),
);

/** The item that players spend in a contest belongs to an activity of its own. */
export const contestThing = activityRule(columns({ item: whole }), any);
export const thingOfContest = (code: number): number => code + 2;
