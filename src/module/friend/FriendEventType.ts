/** What the store of friends and cans tells. */
export enum FriendEventType {
  INFO_UPDATE = 1,
  REQUEST_UPDATE = 2,
  BLACK_UPDATE = 3,
  GIFT_UPDATE = 4,
  /** Cans, held or not. */
  CAN_UPDATE = 5,
  RECOMMEND_UPDATE = 6,
  PET_UPDATE = 7,
  /** Whom the player may catch. */
  S_PET_INFO_UPDATE = 8,
  CAN_RECORD_UPDATE = 9,
  POWER_INFO_UPDATE = 10,
}

export type FriendEvents = Record<FriendEventType, []>;
