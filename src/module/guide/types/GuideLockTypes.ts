/** What stands still while a step shows, one bit each. */
export enum GuideLockTypes {
  /** The list of crystals. */
  CrystalViewRoll = 1,
}
