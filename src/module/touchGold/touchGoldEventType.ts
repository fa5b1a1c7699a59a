export enum touchGoldEventType {
  /** The server has told how many exchanges are left. */
  updateInfo = 0,
  /** An exchange has brought gold. */
  touchGold = 1,
}

/** What they carry. */
export interface TouchGoldEvents {
  [touchGoldEventType.updateInfo]: [];
  [touchGoldEventType.touchGold]: [];
}
