export enum CommonEffectViewArgTyep {
  spine = 1,
  prefab = 2,
}

/** An effect over the whole screen. */
export interface CommonEffectEntry {
  type: CommonEffectViewArgTyep;
  /** Path of the skeleton or prefab. */
  source: string;
  showDarkMask?: boolean;
  /** Passed to the prefab's component. */
  param?: unknown;
}
