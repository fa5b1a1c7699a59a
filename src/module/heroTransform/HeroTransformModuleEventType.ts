export enum HeroTransformModuleEventType {
  /** A transformation was started, stopped, shortened or finished, or its time is over. */
  InfoUpdate = 0,
}

export interface HeroTransformEvents {
  [HeroTransformModuleEventType.InfoUpdate]: [];
}
