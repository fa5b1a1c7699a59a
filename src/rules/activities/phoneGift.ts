import { activityRule } from './activityRule';
import { any, flag, gifts, list, record, row, whole } from './reading';

/** One gift for whoever has bound a phone. */
export const phoneGift = activityRule(
  row(row(whole /* code */, any, gifts)),
  record({ targeted: list(whole), isBound: flag }),
  ([[code, , gift]], { targeted, isBound }) => (isBound && !targeted.includes(code) ? [[code, gift]] : []),
);
