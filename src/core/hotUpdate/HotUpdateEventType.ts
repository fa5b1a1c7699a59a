export enum HotUpdateEventType {
  /** [message] */
  HotUpdateFail = 0,
  /** [downloaded part, size text]: the part is 0 to 1, or not a number before the total is known. */
  UpdateProgression = 1,
  /** [message] */
  HotUpdateSuccess = 2,
}
