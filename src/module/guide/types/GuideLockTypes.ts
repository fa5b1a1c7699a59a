/** Parts of screens that a step can lock, one bit each. */
export enum GuideLockTypes {
  /** Scrolling in the list of crystals. */
  CrystalViewRoll = 1,
}
