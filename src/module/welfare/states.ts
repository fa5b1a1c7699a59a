import { REWARD_STATUS } from '#core/constant/gameCodes';

/** The status of rows and cells for the states of a gift in the rules. */
export const statuses = {
  ready: REWARD_STATUS.AVAILABLE,
  open: REWARD_STATUS.UNAVAILABLE,
  claimed: REWARD_STATUS.RECEIVED,
} as const;
