export enum HeroChallengeModuleEventType {
  NeighboursUpdate = 1,
}

export interface HeroChallengeEvents {
  [HeroChallengeModuleEventType.NeighboursUpdate]: [];
}
