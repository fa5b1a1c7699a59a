/** Successive attempts at the same thing. Callbacks of an earlier one, such as late replies, do nothing. */
export class Attempts {
  private count = 0;

  /** Begins the next attempt, which ends the present one. */
  begin(): void {
    this.count++;
  }

  /** Wraps a callback so that it does nothing once the present attempt has ended. */
  bind<A extends unknown[]>(action: (...values: A) => void): (...values: A) => void {
    const { count } = this;
    return (...values) => {
      if (count === this.count) action(...values);
    };
  }
}
