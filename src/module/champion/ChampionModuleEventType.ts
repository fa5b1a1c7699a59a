export enum ChampionModuleEventType {
  /** The record or its tries have changed. */
  ChampionInfoUpdate = 1,
  /** The chest of a tower has been opened, and what it held has been seen. */
  ShowNextTower = 2,
  /** A fight has been asked for, or nobody waits for one any more. */
  FightingUpdate = 3,
}

export interface ChampionEvents {
  [ChampionModuleEventType.ChampionInfoUpdate]: [];
  [ChampionModuleEventType.ShowNextTower]: [];
  [ChampionModuleEventType.FightingUpdate]: [];
}
