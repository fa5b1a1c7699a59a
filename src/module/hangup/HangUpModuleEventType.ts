/** What the hang-up store tells. */
export enum HangUpModuleEventType {
  /** The buttons around the battle may have changed. */
  UpdateBtns = 0,
  /** What the login brought is there. */
  Inited = 1,
  BattleRecived = 2,
  BattleStart = 3,
  BattleEnd = 4,
  InfoUpdate = 5,
  ChallengeInfoUpdate = 6,
  TurretInfoUpdate = 7,
  BossTips = 8,
  TipClickTimeout = 9,
  CollectCoin = 10,
  HangupTorchItemChanged = 11,
  HangupTorchCDChanged = 12,
}

/** What they carry. */
export interface HangUpEvents
  extends Record<Exclude<HangUpModuleEventType, HangUpModuleEventType.CollectCoin>, []> {
  /** 1 and the coins that have come in, or 0: the counter closes. */
  [HangUpModuleEventType.CollectCoin]: [kind: number, coins?: number];
}
