/** What a battle result came from. */
export enum BattleResTypes {
  /** A skill or a buff. */
  Normal = 0,
  /** A command of the player. */
  Cmd = 1,
}
