/** Destination of a fighter, or position of an effect. */
export enum MoveToBtType {
  /** In front of the target. */
  Target = 0,
  /** In front of all targets. */
  Front = 1,
  Behind = 2,
  /** The fighter's own place. */
  Home = 3,
  /** The middle of the other side. */
  EnemyField = 4,
}
