import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { Task_Task_S2C } from '#proxy/proto/TaskProto';
import type { List } from '#runtime/List';
import type { TaskVO } from './Vos/TaskVO';

/** Events of the task store. */
export enum TaskModuleEventType {
  UpdateOneTaskInfo = 1,
  UpdateTaskViewByTaskRefresh = 2,
  WeekTaskListInfoUpdate = 3,
  UpdateAchievementViewByTaskRefresh = 4,
  FishingDailyTaskInfoUpdate = 5,
  FishingEquipTaskInfoUpdate = 6,
  FishingLevelTaskInfoUpdate = 7,
  DailyTaskInfoUpdate = 8,
  WeekTaskBaseInfoUpdate = 9,
  GetSecondAchievementLevelRewardRResponse = 10,
  UpdateAchievementInfo = 11,
  /** Sent by a toast, not by the store, when it has left the screen. */
  TaskAchievePopComplete = 12,
}

type Records = [records: List<Task_Task_S2C>];

/** Arguments of the events. */
export interface TaskEvents {
  [TaskModuleEventType.UpdateOneTaskInfo]: [task: TaskVO];
  [TaskModuleEventType.UpdateTaskViewByTaskRefresh]: Records;
  [TaskModuleEventType.WeekTaskListInfoUpdate]: Records;
  [TaskModuleEventType.UpdateAchievementViewByTaskRefresh]: Records;
  [TaskModuleEventType.FishingDailyTaskInfoUpdate]: Records;
  [TaskModuleEventType.FishingEquipTaskInfoUpdate]: Records;
  [TaskModuleEventType.FishingLevelTaskInfoUpdate]: Records;
  [TaskModuleEventType.DailyTaskInfoUpdate]: [];
  [TaskModuleEventType.WeekTaskBaseInfoUpdate]: [];
  [TaskModuleEventType.GetSecondAchievementLevelRewardRResponse]: [reward?: SClientReward_GameDef_S2C];
  [TaskModuleEventType.UpdateAchievementInfo]: [];
  [TaskModuleEventType.TaskAchievePopComplete]: [];
}

/** The pages of the task panel. */
export enum TaskViewType {
  None = 0,
  DailyTask = 1,
  WeeklyTask = 2,
  Achievement = 3,
}

/** What a tap on a toast opens. */
export enum TaskPopType {
  None = 0,
  Task = 1,
  Activity = 2,
}
