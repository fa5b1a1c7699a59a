/** One start of a tween. A step that has called outside code looks here whether to go on. */
export interface Run {
  on: boolean;
}

/** One part of a tween's course. */
export interface Step {
  /** Begins anew, from the values that the target has now. */
  begin(): void;
  /** Moves on by some seconds. Answers those left over at its end, or `RUNNING`. */
  advance(seconds: number, run: Run): number;
}

export type StepMaker = () => Step;

export const RUNNING = -1;

/** Sums of frame times miss round numbers by a hair, which must not cost a frame. */
export const HAIR = 1e-9;
