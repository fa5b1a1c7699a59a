export enum ResourceEventType {
  /** An asset didn't load. */
  ResLoadError = 1,
}

export interface ResourceEvents {
  [ResourceEventType.ResLoadError]: [message: string, detail: string];
}
