export enum EmailEventType {
  UpdateEmailList = 0,
  /** Letters were read or claimed; the list is up to date. */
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
