import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** Events of the fishing store. */
export enum FishingEventType {
  FishingInfoUpdate = 0,
  FishingListUpdate = 1,
  FishEquipInfoUpdate = 2,
  /** A catch was sold. Its price is credited after the scene's coin animation. */
  FishingSellResultUpdate = 3,
  FishingHistoryUpdate = 4,
  FishingBoxLevelUpdate = 5,
  FishingBoxLevelWaiting = 6,
  FishingBoxProgressUpdate = 7,
  FishingBaitUpdate = 8,
  FishingHandBookUpdate = 9,
  FishingDebugInfoUpdate = 10,
  FishingExpInfoUpdate = 11,
  FishingLevelInfoUpdate = 12,
  FishingChangeResultUpdate = 13,
  FishingCommitOrderSuccess = 14,
  FishingHostChange = 15,
  /** The player has picked a chapter in the handbook's list. */
  FishingHandBookChapterSelected = 16,
  GetHandbookTargetRewardRResponse = 17,
  FishLookOverFishUpdate = 18,
  FishingStatueUpdate = 19,
  /** The amount of the bait in use has changed. */
  FishBaitUpdate = 20,
}

/** Phase of a cast. */
export enum FishingStatusType {
  /** No cast is under way. */
  Normal = 0,
  /** From the cast until the bite is over. */
  Start = 1,
  /** The fish is caught, or has got away. */
  Result = 2,
}

/** Arguments of each event. */
export interface FishingEvents {
  [FishingEventType.FishingInfoUpdate]: [];
  [FishingEventType.FishingListUpdate]: [];
  [FishingEventType.FishEquipInfoUpdate]: [];
  [FishingEventType.FishingSellResultUpdate]: [reward: SClientReward_GameDef_S2C];
  [FishingEventType.FishingHistoryUpdate]: [];
  [FishingEventType.FishingBoxLevelUpdate]: [];
  [FishingEventType.FishingBoxLevelWaiting]: [];
  [FishingEventType.FishingBoxProgressUpdate]: [];
  [FishingEventType.FishingBaitUpdate]: [];
  /** The first argument is the entry's code. */
  [FishingEventType.FishingHandBookUpdate]: [args: readonly unknown[]];
  [FishingEventType.FishingDebugInfoUpdate]: [];
  [FishingEventType.FishingExpInfoUpdate]: [];
  [FishingEventType.FishingLevelInfoUpdate]: [];
  [FishingEventType.FishingChangeResultUpdate]: [];
  [FishingEventType.FishingCommitOrderSuccess]: [];
  [FishingEventType.FishingHostChange]: [];
  [FishingEventType.FishingHandBookChapterSelected]: [chapter: unknown];
  [FishingEventType.GetHandbookTargetRewardRResponse]: [];
  [FishingEventType.FishLookOverFishUpdate]: [];
  [FishingEventType.FishingStatueUpdate]: [status: FishingStatusType];
  [FishingEventType.FishBaitUpdate]: [code: number];
}
