/** Faults of the network that can be simulated. */
export const FAULTS = [
  /** A frame is lost. */
  'drop',
  /** A frame arrives some seconds late, and so do all that follow. */
  'delay',
  'duplicate',
  /** A frame arrives after the next one. */
  'reorder',
  /** A reply is split into parts at any bytes. */
  'split',
  /** Some bytes of a frame are wrong, or its end is missing. */
  'garble',
  /** A connection or a request is refused. */
  'refuse',
  /** The connection breaks. */
  'close',
  /** The connection stays open, but nothing arrives any more. */
  'silence',
] as const;

export type Fault = (typeof FAULTS)[number];

/** Decides which faults happen: random ones by their rates, and those that a test has planned. */
export class Faults {
  /** Number of times that each fault has happened. */
  readonly counts = Object.fromEntries(FAULTS.map((fault) => [fault, 0])) as Record<Fault, number>;
  private readonly planned: Fault[] = [];
  /** Limits faults to replies. A real connection doesn't lose a single pushed message and deliver later ones. */
  sparesNews = false;

  constructor(
    /** Probability of each fault at each occasion, from 0 to 1. May be changed at any time. */
    public rates: Partial<Record<Fault, number>> = {},
    /** Source of random numbers from 0 to below 1. */
    public random: () => number = Math.random,
  ) {}

  get total(): number {
    return FAULTS.reduce((sum, fault) => sum + this.counts[fault], 0);
  }

  /** Makes this fault happen to the next reply or request that it can affect. */
  plan(fault: Fault): void {
    this.planned.push(fault);
  }

  /** Chooses at most one of the faults that are possible now, planned ones first. */
  pick(...possible: Fault[]): Fault | undefined {
    return this.count(this.takePlanned(possible) ?? this.roll(possible));
  }

  /** Chooses a fault for a pushed message. Planned ones don't affect these. */
  pickForNews(...possible: Fault[]): Fault | undefined {
    return this.sparesNews ? undefined : this.count(this.roll(possible));
  }

  /** A random whole number below the limit. */
  below(limit: number): number {
    return Math.floor(this.random() * limit);
  }

  private count(fault: Fault | undefined): Fault | undefined {
    if (fault) this.counts[fault]++;
    return fault;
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
