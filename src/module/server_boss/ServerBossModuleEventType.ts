export enum ServerBossModuleEventType {
  InfoUpdate = 1,
}

export interface ServerBossEvents {
  [ServerBossModuleEventType.InfoUpdate]: [];
}
