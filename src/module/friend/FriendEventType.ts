/** Events of `FriendModule`. */
export enum FriendEventType {
  INFO_UPDATE = 1,
  REQUEST_UPDATE = 2,
  BLACK_UPDATE = 3,
  GIFT_UPDATE = 4,
  /** For all cans, held or not. */
  CAN_UPDATE = 5,
  RECOMMEND_UPDATE = 6,
  PET_UPDATE = 7,
  /** The players whom the player may catch as pets. */
  S_PET_INFO_UPDATE = 8,
  CAN_RECORD_UPDATE = 9,
  POWER_INFO_UPDATE = 10,
}

export type FriendEvents = Record<FriendEventType, []>;
