/** State of a skin or a title. Lists are sorted by these values. */
export enum SummonerSkinState {
  /** Not activated yet, but the player can pay for it. */
  canActive = 0,
  weared = 1,
  actived = 2,
  unActive = 3,
}
