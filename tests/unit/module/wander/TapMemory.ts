import { placeOf, type Target } from './targets';

/** Weight of a tap that did nothing. The player rarely repeats it. */
const IDLE_WEIGHT = 4;
/** Weight of scrolling a list. Long lists show something new each time. */
const SCROLL_WEIGHT = 0.5;
/** Weight of each tap on the way to another place. */
const STEP_WEIGHT = 0.5;

/** What a player has tapped, and where that has led. It tells what to tap next. */
export class TapMemory {
  /** Sum of the weights of the taps on each target, by its key. */
  private readonly counts = new Map<string, number>();
  /** Number of taps on targets of each kind, and the places to which they led, without regard to what those show. */
  private readonly kinds = new Map<string, { taps: number; places: Set<string> }>();
  /** What could be tapped at each place when the player was last there. */
  private readonly targetsAt = new Map<string, readonly Target[]>();
  /** The place to which a tap on a target led last, by the target's key. */
  private readonly destinations = new Map<string, string>();

  constructor(private readonly random: () => number) {}

  /** Adds a tap, after which `reachable` could be tapped. */
  add({ key, kind, isList }: Target, reachable: readonly Target[], isIdle: boolean): void {
    this.destinations.set(key, placeOf(reachable));
    const { taps, places } = this.kinds.get(kind) ?? { taps: 0, places: new Set() };
    this.kinds.set(kind, { taps: taps + 1, places: places.add(placeOf(reachable, 'kind')) });
    this.counts.set(key, this.countOf(key) + (isList ? SCROLL_WEIGHT : isIdle ? IDLE_WEIGHT : 1));
  }

  /** Returns the thing with the fewest picks, and counts this pick. */
  pick<T extends { readonly key: string }>(things: readonly T[]): T {
    const [least] = [...things].sort((a, b) => this.countOf(a.key) - this.countOf(b.key));
    this.counts.set(least.key, this.countOf(least.key) + 1);
    return least;
  }

  /** Finds what was tapped least, here or at a known place, and returns it or the first tap on the way there. */
  choose(here: readonly Target[]): Target | undefined {
    const start = placeOf(here);
    this.targetsAt.set(start, here);
    let [choice, least] = [here[0], Number.POSITIVE_INFINITY];
    const routes = new Map<string, { steps: number; first?: Target }>([[start, { steps: 0 }]]);
    for (const [place, { steps, first }] of routes) {
      if (steps * STEP_WEIGHT > least) break;
      for (const target of this.targetsAt.get(place) ?? []) {
        const weight = this.weigh(target) + steps * STEP_WEIGHT;
        if (weight < least) [choice, least] = [first ?? target, weight];
        const next = this.destinations.get(target.key);
        if (next && !routes.has(next)) routes.set(next, { steps: steps + 1, first: first ?? target });
      }
    }
    return choice;
  }

  private weigh({ kind, key, isButton, isList }: Target): number {
    // New cells of a list matter less if all of them lead to the same place.
    const known = isList ? undefined : this.kinds.get(kind);
    const sameness = known ? Math.log2(known.taps / known.places.size) : 0;
    // Some screens close only by a tap beside their buttons.
    return this.countOf(key) + sameness + (isButton || isList ? 0 : 1);
  }

  /** Starts at a random fraction, so that each player prefers something else. */
  private countOf(key: string): number {
    const count = this.counts.get(key) ?? this.random() / 2;
    this.counts.set(key, count);
    return count;
  }
}
