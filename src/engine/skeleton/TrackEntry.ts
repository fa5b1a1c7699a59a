/** One play of an animation. Start, end and loop may be changed while it runs, to loop a part of it. */
export interface TrackEntry {
  readonly trackIndex: number;
  readonly animation: { readonly name: string; readonly duration: number } | null;
  /** Seconds since it began, over all its loops. */
  trackTime: number;
  animationStart: number;
  animationEnd: number;
  loop: boolean;
}

/** An event that is placed at a moment of an animation. */
export interface SkeletonEvent {
  readonly data: { readonly name: string };
  readonly stringValue: string | null;
}

/** The animations that play now, by track. */
export interface TrackState {
  readonly tracks: readonly (TrackEntry | null)[];
}
