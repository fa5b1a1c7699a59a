/** Where somebody goes, or where on the field something happens. */
export enum MoveToBtType {
  /** Before the target. */
  Target = 0,
  /** Before all targets. */
  Front = 1,
  Behind = 2,
  /** Back to the own place. */
  Home = 3,
  /** The middle of the other side. */
  EnemyField = 4,
}
