/** The kinds of task lists. */
export enum TaskType_Task_Enum {
  Zero = 0,
  Daily = 2,
  Week = 3,
  FishingDaily = 4,
  FisherBreakthrough = 6,
  FishingGearBreakthrough = 7,
  TransformHero = 8,
  SecondAchievement = 11,
}
export { TaskType_Task_Enum as TaskType };

export enum TaskUpdateType_Task_Enum {
  cover = 0,
  Add = 1,
}

export enum TaskResetType_Task_Enum {
  None = 1,
  Daily = 2,
}

export enum BranchTaskUnlockType_Task_Enum {
  Level = 1,
}

export enum BranchTaskTriggerType_Task_Enum {
  Empty = 0,
  FinishEvent = 1,
  ReachPos = 2,
  ManualFinishTask = 3,
  MultiTaskDone = 4,
}

export enum BranchTaskLinkStatus_Task_Enum {
  Inited = 0,
  Unlocked = 1,
  Started = 2,
  Done = 3,
}

export enum WeChatTargetType_Task_Enum {
  Share2Friend = 3,
  Regular = 0,
  Champion = 2,
  Arena = 5,
  ObtainFiveStarHero = 9,
  RiskAxe = 10,
  RiskClear = 12,
}
