import { SecondAchievementTaskLO } from '#config/table/tasks';
import { TaskType } from '#proxy/proto/TaskProto';
import { isRankTask, isTaskDone } from '#rules/growth/tasks';
import type { TaskVO } from './Vos/TaskVO';

type Row = SecondAchievementTaskLO;

const keyOf = (type: number, kind: number) => `${type}_${kind}`;

/** The goals that no toast has announced yet, in the order of their table. */
export class Thresholds {
  private readonly pending = new Map<string, Row[]>();

  clear(): void {
    this.pending.clear();
  }

  /** Goals that the player reached before count as announced. */
  rebuild(achievements: readonly TaskVO[]): void {
    this.clear();
    const progress = new Map<number, number>();
    for (const { config, key } of achievements) if (config) progress.set(config.subType, key);
    for (const row of SecondAchievementTaskLO.store.getValues()) {
      const task = achievements.find(
        ({ code }) => row.type === TaskType.SecondAchievement && code === row.code,
      );
      if (task ? task.isReady : isPast(row, progress.get(row.subType))) continue;
      const key = keyOf(row.type, row.subType);
      const list = this.pending.get(key);
      if (list) list.push(row);
      else this.pending.set(key, [row]);
    }
  }

  /** Returns the next goal of the task's kind if the task has reached it, and marks it as announced. */
  take({ type, key, config }: TaskVO): Row | undefined {
    const list = config && this.pending.get(keyOf(type, config.subType));
    const next = list?.[0];
    return next && isTaskDone(next.subType, key, next.target?.[0] ?? 0) ? list.shift() : undefined;
  }
}

function isPast({ subType, target: goals }: Row, progress: number | undefined): boolean {
  if (progress === undefined) return false;
  const target = goals?.[0] ?? 0;
  return isRankTask(subType) ? isTaskDone(subType, progress, target) : target < progress;
}
