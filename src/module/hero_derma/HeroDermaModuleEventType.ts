/** What the store of hero skins tells. */
export enum HeroDermaModuleEventType {
  /** Skins have come or gone, or somebody else wears them. */
  DermaInfoUpdate = 1,
  DermaHistoryInfoUpdate = 2,
  /** A skin's point in the handbook is claimed; carries the arguments of the request, the skin's code first. */
  SkinStarHandBookPoint = 3,
}

/** What they carry. */
export interface HeroDermaEvents {
  [HeroDermaModuleEventType.DermaInfoUpdate]: [];
  [HeroDermaModuleEventType.DermaHistoryInfoUpdate]: [];
  [HeroDermaModuleEventType.SkinStarHandBookPoint]: [args: readonly unknown[]];
}
