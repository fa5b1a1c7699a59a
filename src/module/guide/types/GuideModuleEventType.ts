/** What the tutorial tells. */
export enum GuideModuleEventType {
  /** What the server knows of finished flows has changed. */
  Update = 1,
  /** What must stand still for the step that shows has changed. */
  LockUpdate = 2,
}

/** What they carry. */
export type GuideEvents = Record<GuideModuleEventType, []>;
