import { activityRule } from './activityRule';
import { any, columns, list, record, whole } from './reading';

/** Who stands where today. Only those who are shown are told: the first ones, or those around the player. */
export const contest = activityRule(
  any,
  record({ ranks: list(record({ rank: whole, key: whole, playerBaseInfo: any })) }),
);

/** What a contest's players spend belongs to an activity of its own. */
export const contestThing = activityRule(columns({ item: whole }), any);
export const thingOfContest = (code: number): number => code + 2;
