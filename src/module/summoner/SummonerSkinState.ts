/** How the player stands with a skin or a title. Also the order of their lists. */
export enum SummonerSkinState {
  /** He can pay for it. */
  canActive = 0,
  weared = 1,
  actived = 2,
  unActive = 3,
}
