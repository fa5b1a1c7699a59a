import { TaskDeed } from '#proxy/proto/task/TaskSubType';

/** Tasks whose progress is a rank. They are done when the rank is at most the target. */
export const RANKING_TASK: readonly number[] = [
  TaskDeed.ArenaChallengeRank,
  TaskDeed.TeamArenaChallengeRank,
  TaskDeed.HangUpSectionRank,
];

export const isRankTask = (kind: number): boolean => RANKING_TASK.includes(kind);

/** Rank 0 means that there is no rank yet. */
export function isTaskDone(kind: number, progress: number, target: number): boolean {
  return isRankTask(kind) ? progress >= 1 && progress <= target : progress >= target;
}
