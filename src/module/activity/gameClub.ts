import type { Triple } from '#config/column/columns';
import { REWARD_STATUS } from '#core/constant/gameCodes';
import { TaskDeed } from '#proxy/proto/TaskProto';
import type { clubTask } from '#rules/activities/clubTasks';
import type { Read, Written } from '#rules/activities/reading';

/** A task outside the game, in the host app's game club or on a live stream, as the server sends it. */
export type ClubTask = Written<typeof clubTask>;

/** The player's progress in a task. */
export interface ClubRecord {
  readonly taskSubType: number;
  readonly key: number;
  readonly code?: number;
  /** Set when the gift is claimed. */
  readonly targeted?: unknown;
  /** Set when the day's visit is counted. */
  readonly dt?: unknown;
}

/** A task together with the player's progress. */
export interface ClubGoal {
  readonly code: number;
  readonly deed: number;
  readonly target: number;
  readonly gifts: readonly Triple[];
  readonly progress: number;
  readonly status: REWARD_STATUS;
}

export function readGoal(
  { code, goal: target, gifts, deed }: Read<typeof clubTask>,
  records: readonly ClubRecord[],
): ClubGoal {
  const taskRecords = records.filter(({ taskSubType }) => taskSubType === deed);
  const progress = taskRecords.at(-1)?.key ?? 0;
  const isClaimed = taskRecords.some((record) => record.code === code && record.targeted);
  const { RECEIVED, AVAILABLE, UNAVAILABLE } = REWARD_STATUS;
  const status = isClaimed ? RECEIVED : progress >= target ? AVAILABLE : UNAVAILABLE;
  return { code, deed, target, gifts, progress, status };
}

/** Selects the progress that the server doesn't know yet from what the host app reports. A visit counts once a day. */
export function unreportedProgress(
  records: readonly ClubRecord[],
  reported: readonly (readonly [deed: number, value: number])[],
): [deed: number, value: number][] {
  return reported.flatMap(([deed, value]) => {
    const record = records.find(({ taskSubType }) => taskSubType === deed);
    if (deed !== TaskDeed.ActivityGameCommunitySignIn) return record?.key === value ? [] : [[deed, value]];
    return record?.dt ? [] : [[deed, (record?.key ?? 0) + 1]];
  });
}
