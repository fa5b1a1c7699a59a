/** How a can stands for the player; those of one level are listed in this order. */
export enum FriendCanType {
  /** It is there, and nobody holds it. */
  OCCUPABLE = 1,
  /** Another player holds it. */
  SNATCH = 2,
  OCCUPIED = 3,
  /** It is still being made. */
  NEXT_TIME = 4,
}

export enum SortCanType {
  NORMAL = 1,
  /** Nothing can be done about it yet. */
  SPECIAL = 2,
}
