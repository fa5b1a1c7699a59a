import type { TaskDeed } from '#proxy/proto/TaskProto';
import { dayOf, isCurrent } from '../days';
import { deeds, type Span } from '../deeds';
import type { Player } from '../Player';

/** How often in all, on which day last, and how often on that day. */
type Count = [all: number, day: number, today: number];
const sumOf = ([all]: Count = [0, 0, 0]): number => all;

/** What is kept of a player's part in a run. */
export interface Kept {
  /** The run. */
  readonly start: number;
  end: number;
  /** Days on which he has come, and the last of them. */
  visits: number;
  seenDay: number;
  /** What he has claimed or traded for, and what he has paid for, by their numbers. */
  taken: Record<string, Count>;
  bought: Record<string, Count>;
  /** What he had done before the run began, by the deed. */
  before: Record<string, number>;
  /** Of the activity's own. */
  own: object;
}

export const beginKeeping = (start: number, end: number, own: object): Kept => ({
  start,
  end,
  visits: 0,
  seenDay: 0,
  taken: {},
  bought: {},
  before: {},
  own,
});

/** A player's part in one run of an activity. All is counted since the run began. */
export class Act<S extends object = object> {
  /** The deeds that it has asked for: whoever does one hears at once what has become of it. */
  readonly watched = new Set<TaskDeed>();

  constructor(
    readonly player: Player,
    readonly code: number,
    /** Server seconds; never beyond the run's end. */
    readonly now: number,
    private readonly kept: Kept,
  ) {}

  /** What the activity keeps for itself: `keeps` gives its first values. */
  get own(): S {
    return this.kept.own as S;
  }

  get start(): number {
    return this.kept.start;
  }

  get end(): number {
    return this.kept.end;
  }

  /** What is ready now comes by mail: nothing can be claimed later. */
  get isOver(): boolean {
    return this.now >= this.end;
  }

  /** The same part, seen from another moment. */
  at(now: number): Act<S> {
    return new Act(this.player, this.code, now, this.kept);
  }

  /** The first is 1. */
  get day(): number {
    return dayOf(this.now) - dayOf(this.kept.start) + 1;
  }

  /** The days on which the player has come. */
  get visits(): number {
    return this.kept.visits;
  }

  /** For trying out: as if he had come before, on so many days. */
  comeBefore(days: number): void {
    this.kept.visits += days;
  }

  /** The same for what he has done. */
  didBefore(deed: TaskDeed, times: number): void {
    this.done(deed);
    this.kept.before[deed] -= times;
  }

  /** How often he has done something since the run began. */
  done(deed: TaskDeed, detail?: number): number {
    this.watched.add(deed);
    const key = detail === undefined ? `${deed}` : `${deed}_${detail}`;
    const all = deeds(this.player, deed, 'ever', detail);
    this.kept.before[key] ??= all;
    return all - this.kept.before[key];
  }

  /** Where he stands, such as his level or stage; with a span, how often he has done it today or this week. */
  reached(deed: TaskDeed, span: Span = 'ever', detail?: number): number {
    this.watched.add(deed);
    return deeds(this.player, deed, span, detail);
  }

  /** How often a gift was claimed or traded for. */
  taken(id: number): number {
    return sumOf(this.kept.taken[id]);
  }

  takenToday(id: number): number {
    return this.today(this.kept.taken[id]);
  }

  /** How often something was paid for with money. */
  bought(gift: number): number {
    return sumOf(this.kept.bought[gift]);
  }

  boughtToday(gift: number): number {
    return this.today(this.kept.bought[gift]);
  }

  /** Of all gifts of a list those that `taken` knows. */
  takenOf(ids: Iterable<number>): number[] {
    return [...ids].filter((id) => this.taken(id) > 0);
  }

  /** Marks something as claimed; claims, trades and purchases that the declaration names are marked by themselves. */
  take(id: number, times = 1): void {
    this.kept.taken[id] = this.more(this.kept.taken[id], times);
  }

  buy(gift: number): void {
    this.kept.bought[gift] = this.more(this.kept.bought[gift], 1);
  }

  private today(count: Count | undefined): number {
    return count && isCurrent(count, 1, dayOf(this.now)) ? count[2] : 0;
  }

  private more(count: Count | undefined, times: number): Count {
    const today = this.today(count) + times;
    const [all, day] = count ?? [0, 0];
    return [all + times, Math.max(day, dayOf(this.now)), today];
  }
}
