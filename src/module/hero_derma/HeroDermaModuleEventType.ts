/** Events of the store of hero skins. */
export enum HeroDermaModuleEventType {
  /** Skins were added, removed, put on or taken off. */
  DermaInfoUpdate = 1,
  DermaHistoryInfoUpdate = 2,
  /** A skin's point in the handbook is claimed; carries the arguments of the request, the skin's code first. */
  SkinStarHandBookPoint = 3,
}

/** Arguments of each event. */
export interface HeroDermaEvents {
  [HeroDermaModuleEventType.DermaInfoUpdate]: [];
  [HeroDermaModuleEventType.DermaHistoryInfoUpdate]: [];
  [HeroDermaModuleEventType.SkinStarHandBookPoint]: [args: readonly unknown[]];
}
