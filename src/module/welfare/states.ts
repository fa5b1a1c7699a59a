import { REWARD_STATUS } from '#core/constant/gameCodes';

/** What the rules call the state of a gift, as rows and cells know it. */
export const statuses = {
  ready: REWARD_STATUS.AVAILABLE,
  open: REWARD_STATUS.UNAVAILABLE,
  claimed: REWARD_STATUS.RECEIVED,
} as const;
