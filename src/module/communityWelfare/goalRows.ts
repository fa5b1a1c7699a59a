import { REWARD_STATUS } from '#core/constant/gameCodes';
import type { ClubGoal } from '#module/activity/gameClub';

/** `activity`: the one that it belongs to. */
export type ClubGoalRecord = ClubGoal & { readonly activity: number };

const { AVAILABLE, UNAVAILABLE, RECEIVED } = REWARD_STATUS;
const order = [AVAILABLE, UNAVAILABLE, RECEIVED];

/** What can be claimed comes first, what is claimed last. */
export const goalRows = (goals: readonly ClubGoal[] = [], activity: number): ClubGoalRecord[] =>
  goals
    .map((goal) => ({ ...goal, activity }))
    .sort((a, b) => order.indexOf(a.status) - order.indexOf(b.status));
