/** One run of a tween. Steps check `on` after calling outside code, which may have stopped the tween. */
export interface Run {
  on: boolean;
}

/** One part of a tween's course. */
export interface Step {
  /** Starts from the values that the target has now. */
  begin(): void;
  /** Advances by some seconds. Returns those left over at its end, or `RUNNING`. */
  advance(seconds: number, run: Run): number;
}

export type StepMaker = () => Step;

export const RUNNING = -1;

/** Seconds by which a sum of frame times may miss the end of a step through rounding. */
export const TIME_TOLERANCE = 1e-9;
