export enum HotUpdateEventType {
  HotUpdateFail = 0,
  UpdateProgression = 1,
  HotUpdateSuccess = 2,
}

export interface HotUpdateEvents {
  [HotUpdateEventType.HotUpdateFail]: [message: string];
  /** `part` is 0 to 1, or NaN before the total size is known. */
  [HotUpdateEventType.UpdateProgression]: [part: number, size: string];
  [HotUpdateEventType.HotUpdateSuccess]: [message: string];
}
