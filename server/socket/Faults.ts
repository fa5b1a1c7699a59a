/** What can be made to go wrong. */
export const FAULTS = [
  /** A frame is lost. */
  'drop',
  /** It comes some seconds late, and so does all that follows. */
  'delay',
  'duplicate',
  /** It comes after the next one. */
  'reorder',
  /** A reply comes in parts, cut at any byte. */
  'split',
  /** Some bytes of a frame are wrong, or its end is missing. */
  'garble',
  /** A connection, or a request, gets a no. */
  'refuse',
  /** The connection ends in the middle. */
  'close',
  /** The connection stays open, but nothing comes any more. */
  'silence',
] as const;

export type Fault = (typeof FAULTS)[number];

/** Decides what goes wrong: by chance, or because a test has asked for it. */
export class Faults {
  /** How often each has happened. */
  readonly counts = Object.fromEntries(FAULTS.map((fault) => [fault, 0])) as Record<Fault, number>;
  private readonly planned: Fault[] = [];
  /** Only answers go wrong, as on a line that is whole: there nothing else is ever lost alone. */
  sparesNews = false;

  constructor(
    /** How likely each is, from 0 to 1, whenever it could happen. May be changed at any time. */
    public rates: Partial<Record<Fault, number>> = {},
    /** From 0 to below 1. */
    public random: () => number = Math.random,
  ) {}

  get total(): number {
    return FAULTS.reduce((sum, fault) => sum + this.counts[fault], 0);
  }

  /** The next time that this could happen to something that was asked for, it does. */
  plan(fault: Fault): void {
    this.planned.push(fault);
  }

  /** What happens of the things that could now; at most one. */
  pick(...possible: Fault[]): Fault | undefined {
    if (!this.planned.length) return this.pickUnplanned(...possible);
    const fault = this.takePlanned(possible) ?? this.roll(possible);
    if (fault) this.counts[fault]++;
    return fault;
  }

  /** The same for what the server tells without being asked. */
  pickForNews(...possible: Fault[]): Fault | undefined {
    return this.sparesNews ? undefined : this.pickUnplanned(...possible);
  }

  /** By chance alone. */
  private pickUnplanned(...possible: Fault[]): Fault | undefined {
    if (!Object.keys(this.rates).length) return undefined;
    const fault = this.roll(possible);
    if (fault) this.counts[fault]++;
    return fault;
  }

  /** A whole number below the limit. */
  below(limit: number): number {
    return Math.floor(this.random() * limit);
  }

  private takePlanned(possible: Fault[]): Fault | undefined {
    const next = this.planned.findIndex((fault) => possible.includes(fault));
    return next < 0 ? undefined : this.planned.splice(next, 1)[0];
  }

  private roll(possible: Fault[]): Fault | undefined {
    if (!possible.some((fault) => this.rates[fault])) return undefined;
    let chance = this.random();
    return possible.find((fault) => {
      chance -= this.rates[fault] ?? 0;
      return chance < 0;
    });
  }
}
