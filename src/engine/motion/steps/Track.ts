/** One property of a target on its way from where it is to its goal. */
export interface Track {
  begin(): void;
  /** Shows a part of the way, which an easing may lead beyond 0 and 1. */
  show(part: number): void;
}

/** What a tween moves, seen by the names of its properties. */
export type Fields = Record<string, unknown> & { isValid?: boolean };
