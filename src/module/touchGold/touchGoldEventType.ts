export enum touchGoldEventType {
  /** The number of exchanges left has arrived from the server. */
  updateInfo = 0,
  /** An exchange has brought gold. */
  touchGold = 1,
}

/** Values of each event. */
export interface TouchGoldEvents {
  [touchGoldEventType.updateInfo]: [];
  [touchGoldEventType.touchGold]: [];
}
