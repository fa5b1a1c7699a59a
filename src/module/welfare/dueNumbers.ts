import type { ActivityPart } from '#module/activity/ActivityModule';
import type { ActivityRule } from '#rules/activities/activityRule';

/** What can be claimed now, by its numbers. Without data, as for a moment on a new day, that is nothing. */
export const dueNumbers = <C, D>(rule: ActivityRule<C, D>, part: ActivityPart<C, D> | undefined): number[] =>
  part ? Array.from(rule.ready?.(part.config, part.data) ?? [], ([id]) => id) : [];
