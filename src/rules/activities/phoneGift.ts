import { activityRule } from './activityRule';
import { any, columns, flag, gifts, list, record, whole } from './reading';

/** One gift for binding a phone. */
export const phoneGift = activityRule(
  columns({ gift: columns({ code: whole }, any, { gifts }) }),
  record({ targeted: list(whole), isBound: flag }),
  ({ gift: { code, gifts } }, { targeted, isBound }) =>
    isBound && !targeted.includes(code) ? [[code, gifts]] : [],
);
