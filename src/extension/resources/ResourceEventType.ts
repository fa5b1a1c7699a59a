export enum ResourceEventType {
  /** An asset didn't load: a message and its detail. */
  ResLoadError = 1,
}
