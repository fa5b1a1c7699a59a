/** Maximum time of a frame in seconds, so that nothing jumps after a long gap. */
const MAX_FRAME_TIME = 0.1;

/** Decides at which refreshes of the display a frame runs, as the display may be faster than the frame rate. */
export class FramePace {
  /** Number of frames due, with its fraction. */
  private framesDue = 0;
  private lastBeat = Number.NaN;
  private lastFrame = Number.NaN;

  /** Called at each refresh of the display. Returns the seconds since the last frame, or 0 if no frame is due. */
  beat(now: number, frameRate: number): number {
    const length = 1000 / frameRate;
    const beat = Number.isNaN(this.lastBeat) ? 1 : (now - this.lastBeat) / length;
    this.lastBeat = now;
    this.framesDue += beat;
    // Refreshes jitter: without some tolerance, a display with the same rate would lose frames.
    if (this.framesDue < 1 - Math.min(beat / 4, 0.1)) return 0;
    this.framesDue = Math.max(this.framesDue - 1, 0) % 1;
    const since = Number.isNaN(this.lastFrame) ? length : now - this.lastFrame;
    this.lastFrame = now;
    return Math.min(since / 1000, MAX_FRAME_TIME);
  }

  /** Starts anew, so that the time since the last frame doesn't count. */
  reset(): void {
    this.framesDue = 0;
    this.lastBeat = Number.NaN;
    this.lastFrame = Number.NaN;
  }
}
