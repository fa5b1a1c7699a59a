/** What a battle result came from. */
export enum BattleResTypes {
  /** A skill or a buff. */
  Normal = 0,
  /** The player's own hand. */
  Cmd = 1,
}
