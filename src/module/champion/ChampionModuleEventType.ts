export enum ChampionModuleEventType {
  /** The record or its tries have changed. */
  ChampionInfoUpdate = 1,
  /** The chest of a tower has been opened, and its reward screen has closed. */
  ShowNextTower = 2,
  /** `isBusy` has changed. */
  BusyUpdate = 3,
}

export interface ChampionEvents {
  [ChampionModuleEventType.ChampionInfoUpdate]: [];
  [ChampionModuleEventType.ShowNextTower]: [];
  [ChampionModuleEventType.BusyUpdate]: [];
}
