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
  /** A boss has fallen while the player was elsewhere. */
  WonElsewhere = 13,
}

/** What they carry. */
export interface HangUpEvents
  extends Record<
    Exclude<HangUpModuleEventType, HangUpModuleEventType.CollectCoin | HangUpModuleEventType.WonElsewhere>,
    []
  > {
  /** 1 and the coins that have come in, or 0: the counter closes. */
  [HangUpModuleEventType.CollectCoin]: [kind: number, coins?: number];
  [HangUpModuleEventType.WonElsewhere]: [stage: number];
}
