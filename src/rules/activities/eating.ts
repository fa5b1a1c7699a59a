import { activityRule } from './activityRule';
import { gifts, list, record, row, whole } from './reading';

/** At once, at most. */
export const MOUTHFUL = 10;

/** What is asked for. */
export enum EatingDeed {
  Eat = 1,
  Claim = 2,
}

/** Festival food is eaten for points, and the points bring rewards one after the other. */
export const eating = activityRule(
  row(list(row(whole /* food */)), list(row(whole /* id */, whole /* points */, gifts))),
  record({ grade: whole /* points */, targeted: list(whole) }),
  ([, targets], { grade, targeted }) =>
    targets.filter(([id, need]) => grade >= need && !targeted.includes(id)).map(([id, , gift]) => [id, gift]),
);
