/** How a defeated fighter disappears from the field. */
export enum BattleExpressionDyingType {
  /** Falls over and fades. */
  Normal = 0,
  /** Is thrown off the screen. */
  FlyExit = 1,
  /** A tower of crystal breaks down. */
  CrystalTower = 2,
  /** A crystal bursts. */
  Crystal = 3,
  CanyonTower = 4,
}
