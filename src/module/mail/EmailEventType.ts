export enum EmailEventType {
  UpdateEmailList = 0,
  /** What was read or claimed stands in the list. */
  ReadMailSuccess = 1,
  DelMailSuccess = 2,
  BlackListUpdate = 3,
}

export interface EmailEvents {
  [EmailEventType.UpdateEmailList]: [];
  [EmailEventType.ReadMailSuccess]: [];
  [EmailEventType.DelMailSuccess]: [];
  [EmailEventType.BlackListUpdate]: [];
}
