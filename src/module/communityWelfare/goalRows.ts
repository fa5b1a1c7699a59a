import { REWARD_STATUS } from '#core/constant/gameCodes';
import type { ClubGoal } from '#module/activity/gameClub';

export type ClubGoalRecord = ClubGoal & {
  /** Code of the activity to which the goal belongs. */
  readonly activity: number;
  /** The goal's code, by which its row keeps its cell. */
  readonly alterOptiId: number;
};

const { AVAILABLE, UNAVAILABLE, RECEIVED } = REWARD_STATUS;
const order = [AVAILABLE, UNAVAILABLE, RECEIVED];

/** Sorts goals: first those that can be claimed, last those that have been claimed. */
export const goalRows = (goals: readonly ClubGoal[] = [], activity: number): ClubGoalRecord[] =>
  goals
    .map((goal) => ({ ...goal, activity, alterOptiId: goal.code }))
    .sort((a, b) => order.indexOf(a.status) - order.indexOf(b.status));
