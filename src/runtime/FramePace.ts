/** A frame after a long gap counts as this many seconds, so that nothing leaps. */
const LONGEST_FRAME = 0.1;

/** Picks the frames to run from the beats of a display, which may beat faster than wanted. */
export class FramePace {
  /** Frames that are due, in parts of one. */
  private owed = 0;
  private lastBeat = Number.NaN;
  private lastFrame = Number.NaN;

  /** The seconds that the frame at this beat has to make up for, or 0 when the beat is left out. */
  beat(now: number, frameRate: number): number {
    const length = 1000 / frameRate;
    const beat = Number.isNaN(this.lastBeat) ? 1 : (now - this.lastBeat) / length;
    this.lastBeat = now;
    this.owed += beat;
    // Beats jitter: without some tolerance, a display of the wanted rate would lose frames.
    if (this.owed < 1 - Math.min(beat / 4, 0.1)) return 0;
    this.owed = Math.max(this.owed - 1, 0) % 1;
    const since = Number.isNaN(this.lastFrame) ? length : now - this.lastFrame;
    this.lastFrame = now;
    return Math.min(since / 1000, LONGEST_FRAME);
  }

  /** Starts afresh: the time since the last frame doesn't count. */
  reset(): void {
    this.owed = 0;
    this.lastBeat = Number.NaN;
    this.lastFrame = Number.NaN;
  }
}
