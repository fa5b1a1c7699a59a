/** Events of the tutorial. */
export enum GuideModuleEventType {
  /** The list of finished lessons has changed. */
  Update = 1,
  /** The parts of screens that the current step locks have changed. */
  LockUpdate = 2,
}

/** None of the events has values. */
export type GuideEvents = Record<GuideModuleEventType, []>;
