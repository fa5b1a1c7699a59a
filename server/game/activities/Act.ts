import type { TaskDeed } from '#proxy/proto/TaskProto';
import { dayOf, isCurrent } from '../days';
import type { Player } from '../Player';
import { deeds, type Span } from '../tasks/deeds';

/** Total count, the last day on which something was counted, and the count of that day. */
type Count = [total: number, day: number, today: number];
const totalOf = ([total]: Count = [0, 0, 0]): number => total;

/** The saved record of a player's part in one run of an activity. */
export interface RunRecord {
  /** First and last second of the run. */
  readonly start: number;
  end: number;
  /** Number of days of the run on which the player has come, and the last of them. */
  visits: number;
  seenDay: number;
  /** Counts of gifts claimed or traded for, and of gifts bought with money, by gift id. */
  taken: Record<string, Count>;
  bought: Record<string, Count>;
  /** Lifetime count of each deed at the run's start. `done` counts from there. */
  before: Record<string, number>;
  /** State that only this activity knows; `keeps` gives its first values. */
  own: object;
}

export const newRunRecord = (start: number, end: number, own: object): RunRecord => ({
  start,
  end,
  visits: 0,
  seenDay: 0,
  taken: {},
  bought: {},
  before: {},
  own,
});

/** A player's part in one run of an activity. Counts begin with the run. */
export class Act<S extends object = object> {
  /** Deeds that the activity's data depend on. When the player does one, the client gets the new data. */
  readonly watched = new Set<TaskDeed>();

  constructor(
    readonly player: Player,
    readonly code: number,
    /** Server seconds, at most the run's end. */
    readonly now: number,
    private readonly record: RunRecord,
  ) {}

  /** Saved state of the activity itself; `keeps` gives its first values. */
  get own(): S {
    return this.record.own as S;
  }

  get start(): number {
    return this.record.start;
  }

  get end(): number {
    return this.record.end;
  }

  /** True while the run is being closed: gifts that are ready now are sent by mail. */
  get isOver(): boolean {
    return this.now >= this.end;
  }

  /** The same record at another moment. */
  at(now: number): Act<S> {
    return new Act(this.player, this.code, now, this.record);
  }

  /** Day of the run, from 1. */
  get day(): number {
    return dayOf(this.now) - dayOf(this.record.start) + 1;
  }

  /** Number of days of the run on which the player has come. */
  get visits(): number {
    return this.record.visits;
  }

  /** Adds earlier visits, for players that start with everything. */
  comeBefore(days: number): void {
    this.record.visits += days;
  }

  /** Adds deeds that the run hasn't counted, such as for players that start with everything. */
  didBefore(deed: TaskDeed, times: number): void {
    this.done(deed);
    this.record.before[deed] -= times;
  }

  /** How often the player has done the deed since the run began. */
  done(deed: TaskDeed, detail?: number): number {
    this.watched.add(deed);
    const key = detail === undefined ? `${deed}` : `${deed}_${detail}`;
    const total = deeds(this.player, deed, 'ever', detail);
    this.record.before[key] ??= total;
    return total - this.record.before[key];
  }

  /** The player's level, stage or other progress; with a span, how often the deed was done today or this week. */
  reached(deed: TaskDeed, span: Span = 'ever', detail?: number): number {
    this.watched.add(deed);
    return deeds(this.player, deed, span, detail);
  }

  /** How often a gift was claimed or traded for. */
  taken(id: number): number {
    return totalOf(this.record.taken[id]);
  }

  takenToday(id: number): number {
    return this.today(this.record.taken[id]);
  }

  /** How often something was paid for with money. */
  bought(gift: number): number {
    return totalOf(this.record.bought[gift]);
  }

  boughtToday(gift: number): number {
    return this.today(this.record.bought[gift]);
  }

  /** The ids of the gifts that were claimed or traded for. */
  takenOf(ids: Iterable<number>): number[] {
    return [...ids].filter((id) => this.taken(id) > 0);
  }

  /** Counts a gift as claimed. Claims, trades and purchases that the declaration names are counted automatically. */
  take(id: number, times = 1): void {
    this.record.taken[id] = this.increased(this.record.taken[id], times);
  }

  buy(gift: number): void {
    this.record.bought[gift] = this.increased(this.record.bought[gift], 1);
  }

  private today(count: Count | undefined): number {
    return count && isCurrent(count, 1, dayOf(this.now)) ? count[2] : 0;
  }

  private increased(count: Count | undefined, times: number): Count {
    const today = this.today(count) + times;
    const [total, day] = count ?? [0, 0];
    return [total + times, Math.max(day, dayOf(this.now)), today];
  }
}
