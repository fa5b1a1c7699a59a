/** One play of an animation. Start, end and loop may be changed while it runs, to loop a stretch of it. */
export interface TrackEntry {
  readonly trackIndex: number;
  readonly animation: { readonly name: string; readonly duration: number } | null;
  /** Seconds since it began, over all its loops. */
  trackTime: number;
  animationStart: number;
  animationEnd: number;
  loop: boolean;
}

/** What a moment of an animation tells the code. */
export interface SkeletonEvent {
  readonly data: { readonly name: string };
  readonly stringValue: string | null;
}

/** What plays now, by track. */
export interface TrackState {
  readonly tracks: readonly (TrackEntry | null)[];
}
