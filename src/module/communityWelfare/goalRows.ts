import { REWARD_STATUS } from '#core/constant/gameCodes';
import type { ClubGoal } from '#module/activity/gameClub';

/** `activity`: code of the activity to which the goal belongs. */
export type ClubGoalRecord = ClubGoal & { readonly activity: number };

const { AVAILABLE, UNAVAILABLE, RECEIVED } = REWARD_STATUS;
const order = [AVAILABLE, UNAVAILABLE, RECEIVED];

/** Sorts goals: first those that can be claimed, last those that have been claimed. */
export const goalRows = (goals: readonly ClubGoal[] = [], activity: number): ClubGoalRecord[] =>
  goals
    .map((goal) => ({ ...goal, activity }))
    .sort((a, b) => order.indexOf(a.status) - order.indexOf(b.status));
