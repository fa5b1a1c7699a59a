export enum HeroTransformModuleEventType {
  /** Another hero waits, the wait is shorter, or it is over. */
  InfoUpdate = 0,
}

export interface HeroTransformEvents {
  [HeroTransformModuleEventType.InfoUpdate]: [];
}
