import type { ActivityPart } from '#module/activity/ActivityModule';
import type { ActivityRule } from '#rules/activities/activityRule';

/** Returns the numbers of all gifts that can be claimed. Without data, as for a moment on a new day, there are none. */
export const dueNumbers = <C, D>(rule: ActivityRule<C, D>, part: ActivityPart<C, D> | undefined): number[] =>
  part ? Array.from(rule.ready?.(part.config, part.data) ?? [], ([id]) => id) : [];
