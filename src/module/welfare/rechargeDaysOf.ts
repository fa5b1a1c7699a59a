import { ActivityModule, type ActivityPart } from '#module/activity/ActivityModule';
import type { Read } from '#rules/activities/reading';
import { rechargeDays } from '#rules/activities/rechargeDays';

type Part = ActivityPart<Read<typeof rechargeDays.config>, Read<typeof rechargeDays.data>>;

/** Reads the activity's records. Its goals are in `content` instead of `config`. */
export function rechargeDaysOf(code: number): Part | undefined {
  const info = ActivityModule.Ins.lastInfo(code);
  const part = ActivityModule.Ins.read(code, rechargeDays);
  return info && part && { ...part, config: rechargeDays.config(info.content) };
}
