export enum TrialBossModuleEventType {
  InfoUpdate = 1,
}

export interface TrialBossEvents {
  [TrialBossModuleEventType.InfoUpdate]: [];
}
