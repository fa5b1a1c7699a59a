/** State of a can for the player; cans of one level are listed in this order. */
export enum FriendCanType {
  /** Free to take. */
  OCCUPABLE = 1,
  /** Another player holds it. */
  SNATCH = 2,
  OCCUPIED = 3,
  /** Still being made, until its `refreshDt`. */
  NEXT_TIME = 4,
}

export enum SortCanType {
  NORMAL = 1,
  /** Still being made: listed last. */
  SPECIAL = 2,
}
