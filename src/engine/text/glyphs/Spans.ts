interface Span {
  start: number;
  length: number;
}

/** The free parts of a length. A part that is given back merges with its free neighbours. */
export class Spans {
  private readonly free: Span[];

  constructor(private readonly length: number) {
    this.free = [{ start: 0, length }];
  }

  get isUnused(): boolean {
    return this.free[0]?.length === this.length;
  }

  /** Takes a part from the first free one that is long enough. Returns its start, or -1. */
  take(length: number): number {
    const place = this.free.findIndex((span) => span.length >= length);
    if (place < 0) return -1;
    const span = this.free[place];
    const { start } = span;
    span.start += length;
    span.length -= length;
    if (!span.length) this.free.splice(place, 1);
    return start;
  }

  giveBack(start: number, length: number): void {
    const { free } = this;
    let place = free.findIndex((span) => span.start > start);
    if (place < 0) place = free.length;
    const before = free[place - 1];
    const after = free[place];
    const joinsBefore = before && before.start + before.length === start;
    const joinsAfter = after && start + length === after.start;
    if (joinsBefore) {
      before.length += length + (joinsAfter ? after.length : 0);
      if (joinsAfter) free.splice(place, 1);
    } else if (joinsAfter) {
      after.start = start;
      after.length += length;
    } else free.splice(place, 0, { start, length });
  }
}
