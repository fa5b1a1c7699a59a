/** Events of `HangUpModule`. */
export enum HangUpModuleEventType {
  /** The buttons around the battle may have changed. */
  UpdateBtns = 0,
  /** The login's data has arrived. */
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
  /** The team has beaten a boss while the player was on another screen. */
  WonElsewhere = 13,
}

/** Arguments of the events. */
export interface HangUpEvents
  extends Record<
    Exclude<HangUpModuleEventType, HangUpModuleEventType.CollectCoin | HangUpModuleEventType.WonElsewhere>,
    []
  > {
  /** 1 and the number of new coins, or 0 to close the counter. */
  [HangUpModuleEventType.CollectCoin]: [kind: number, coins?: number];
  [HangUpModuleEventType.WonElsewhere]: [stage: number];
}
