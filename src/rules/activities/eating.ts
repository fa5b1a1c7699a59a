import { activityRule } from './activityRule';
import { columns, gifts, list, record, whole } from './reading';

/** Maximum number of pieces eaten at once. */
export const MAX_EATEN_AT_ONCE = 10;

/** The action that a request asks for. */
export enum EatingDeed {
  Eat = 1,
  Claim = 2,
}

/** Festival food is eaten for points, and the points bring rewards one after the other. */
export const eating = activityRule(
  columns(
    { foods: list(columns({ code: whole })) },
    { targets: list(columns({ code: whole }, { points: whole }, { gifts })) },
  ),
  record({ grade: whole /* points */, targeted: list(whole) }),
  ({ targets }, { grade, targeted }) =>
    targets
      .filter(({ code, points }) => grade >= points && !targeted.includes(code))
      .map(({ code, gifts }) => [code, gifts]),
);
