export enum ActivityModuleEventType {
  DATA_UPDATE = 2,
}

export interface ActivityEvents {
  [ActivityModuleEventType.DATA_UPDATE]: [code: number, before: unknown];
}
