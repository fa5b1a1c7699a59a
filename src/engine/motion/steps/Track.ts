/** The change of one property from its value at the start to its goal. */
export interface Track {
  begin(): void;
  /** Sets the property to a share of the way to its goal. Some easings go beyond 0 and 1. */
  show(part: number): void;
}

/** The target of a tween, with its properties by name. */
export type Fields = Record<string, unknown> & { isValid?: boolean };
