import { REWARD_STATUS } from '#core/constant/gameCodes';
import type { EntityTriple } from '#framework/service/entity/EntityTypes';
import { TaskDeed } from '#proxy/proto/TaskProto';
import type { clubTask } from '#rules/activities/clubTasks';
import type { Read, Written } from '#rules/activities/reading';

/** Something to do outside of the game, in the host's club or on a live stream, as servers write it. */
export type ClubTask = Written<typeof clubTask>;

/** How far the player has come with one. */
export interface ClubRecord {
  readonly taskSubType: number;
  readonly key: number;
  readonly code?: number;
  /** Its gift is claimed. */
  readonly targeted?: unknown;
  /** The day's visit is counted. */
  readonly dt?: unknown;
}

/** A task as it stands for the player. */
export interface ClubGoal {
  readonly code: number;
  readonly deed: number;
  readonly target: number;
  readonly gifts: readonly EntityTriple[];
  readonly progress: number;
  readonly status: REWARD_STATUS;
}

export function readGoal(
  { code, goal: target, gifts, deed }: Read<typeof clubTask>,
  records: readonly ClubRecord[],
): ClubGoal {
  const own = records.filter(({ taskSubType }) => taskSubType === deed);
  const progress = own.at(-1)?.key ?? 0;
  const isClaimed = own.some((record) => record.code === code && record.targeted);
  const { RECEIVED, AVAILABLE, UNAVAILABLE } = REWARD_STATUS;
  const status = isClaimed ? RECEIVED : progress >= target ? AVAILABLE : UNAVAILABLE;
  return { code, deed, target, gifts, progress, status };
}

/** What the server doesn't know yet of what the host tells. A visit counts once a day. */
export function newsOf(
  records: readonly ClubRecord[],
  told: readonly (readonly [deed: number, value: number])[],
): [deed: number, value: number][] {
  return told.flatMap(([deed, value]) => {
    const record = records.find(({ taskSubType }) => taskSubType === deed);
    if (deed !== TaskDeed.ActivityGameCommunitySignIn) return record?.key === value ? [] : [[deed, value]];
    return record?.dt ? [] : [[deed, (record?.key ?? 0) + 1]];
  });
}
