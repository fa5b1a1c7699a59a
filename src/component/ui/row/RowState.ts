/** State of a task, an offer or a step for the player. */
export enum RowState {
  /** In progress, or for sale. */
  Open = 0,
  /** There is something to claim. */
  Ready = 1,
  /** Claimed, or sold out. */
  Done = 2,
  Locked = 3,
}
