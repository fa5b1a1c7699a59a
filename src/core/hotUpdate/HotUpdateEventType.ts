export enum HotUpdateEventType {
  HotUpdateFail = 0,
  UpdateProgression = 1,
  HotUpdateSuccess = 2,
}

export interface HotUpdateEvents {
  [HotUpdateEventType.HotUpdateFail]: [message: string];
  /** The part is 0 to 1, or not a number before the total is known. */
  [HotUpdateEventType.UpdateProgression]: [part: number, size: string];
  [HotUpdateEventType.HotUpdateSuccess]: [message: string];
}
