import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';

/** What the fishing store tells. */
export enum FishingEventType {
  FishingInfoUpdate = 0,
  FishingListUpdate = 1,
  FishEquipInfoUpdate = 2,
  /** The price of a sale, which the scene may show before it counts. */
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
  /** Of the handbook's chapters, told through the store. */
  FishingHandBookChapterSelected = 16,
  GetHandbookTargetRewardRResponse = 17,
  FishLookOverFishUpdate = 18,
  FishingStatueUpdate = 19,
  /** The bag holds more or fewer of the bait in use. */
  FishBaitUpdate = 20,
}

/** Where a cast stands. */
export enum FishingStatusType {
  /** Nothing is under way. */
  Normal = 0,
  /** The float flies, and then something bites. */
  Start = 1,
  /** It is out of the water, or gone. */
  Result = 2,
}

/** What they carry. */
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
  /** First the entry. */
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
