export enum SeasonArenaType {
  InfoUpdate = 1,
  ChalListUpdate = 2,
  RecordsUpdate = 3,
}

export interface SeasonArenaEvents {
  [SeasonArenaType.InfoUpdate]: [];
  [SeasonArenaType.ChalListUpdate]: [];
  [SeasonArenaType.RecordsUpdate]: [];
}
