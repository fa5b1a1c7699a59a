export enum CanyonEventType {
  StageInfoUpdate = 0,
  HeroListUpdate = 1,
  BuffInfoUpdate = 2,
}

export interface CanyonEvents {
  [CanyonEventType.StageInfoUpdate]: [];
  [CanyonEventType.HeroListUpdate]: [];
  [CanyonEventType.BuffInfoUpdate]: [];
}
