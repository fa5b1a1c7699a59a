import { SecondAchievementTaskLO, TaskLO } from '#config/table/tasks';
import { type Task_Task_S2C, TaskType } from '#proxy/proto/TaskProto';
import { isTaskDone } from '#rules/growth/tasks';
import { LogMgr } from '#runtime/LogMgr';

/** A task with its progress. */
export class TaskVO {
  code = 0;
  type: TaskType = TaskType.Zero;
  /** The progress: a count or a rank. */
  key = 0;
  /** Whether the reward has been claimed. */
  isTarget = false;
  isDone = false;
  target = 0;

  /** Key of its row in a list, so that a double tap doesn't reach the task that replaces it. */
  get alterOptiId(): number {
    return this.code;
  }

  /** Whether the task is done and its reward can be claimed. */
  get isReady(): boolean {
    return this.isDone && !this.isTarget;
  }

  get config(): TaskLO | SecondAchievementTaskLO | undefined {
    const { code, type } = this;
    const row = type === TaskType.SecondAchievement ? SecondAchievementTaskLO.get(code) : TaskLO.get(code);
    if (!row) LogMgr.logError(`找不到任务配置 type=${type} code=${code}`);
    return row;
  }

  update(record: Task_Task_S2C, type: TaskType): void {
    this.code = record.code;
    this.key = record.key;
    this.isTarget = Boolean(record.isTarget);
    this.type = type;
    const row = this.config;
    this.target = row?.target?.[0] ?? 0;
    this.isDone = row !== undefined && isTaskDone(row.subType, this.key, this.target);
  }
}
