/** Where a task, an offer or a step stands for the player. */
export enum RowState {
  /** Under way, or for sale. */
  Open = 0,
  /** There is something to claim. */
  Ready = 1,
  /** Claimed, or sold out. */
  Done = 2,
  Locked = 3,
}
