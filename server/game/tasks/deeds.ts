import type { TaskDeed } from '#proxy/proto/TaskProto';
import { dayOf, renew, weekOf } from '../days';
import type { Player } from '../Player';
import { part } from '../part';

/** Counts by deed, or by deed and detail: "217", "217_3". */
type Counts = Record<string, number>;

const own = part('Deeds', () => ({
  ever: {} as Counts,
  /** Day that `today` belongs to. */
  day: 0,
  today: {} as Counts,
  /** Week that `thisWeek` belongs to. */
  week: 0,
  thisWeek: {} as Counts,
  /** Counts of the last day and the last week before the current ones, with their numbers. */
  before: { today: [0, {}], thisWeek: [0, {}] } as Record<Passing, readonly [number: number, Counts]>,
}));

type Passing = 'today' | 'thisWeek';
export type Span = 'ever' | Passing;

const listeners: ((player: Player, kind: TaskDeed, detail?: number) => void)[] = [];

/** Registers a listener that is called after each counted deed. `deeds` returns the new count. */
export function onDeed(listener: (player: Player, kind: TaskDeed, detail?: number) => void): void {
  listeners.push(listener);
}

/**
 * Counts something that tasks and activities can ask for: `countDeed(player, TaskDeed.ShopBuyTimes, 1, shop)`. The
 * detail is the shop, hero or stage concerned, where tasks can name one.
 */
export function countDeed(player: Player, kind: TaskDeed, amount = 1, detail?: number): void {
  change(player, kind, detail, (before = 0) => before + amount);
}

/** Sets a value that isn't a sum, such as a level, a stage or a rank. */
export function setDeed(player: Player, kind: TaskDeed, value: number, detail?: number): void {
  change(player, kind, detail, () => value);
}

/** Sets a rank, from 1, if it is the player's best one. */
export function noteRank(player: Player, kind: TaskDeed, rank: number): void {
  const best = deeds(player, kind);
  if (rank && (!best || rank < best)) setDeed(player, kind, rank);
}

/** The count of a deed, ever or in the current day or week. */
export function deeds(player: Player, kind: TaskDeed, span: Span = 'ever', detail?: number): number {
  return current(player)[span][keyOf(kind, detail)] ?? 0;
}

/** The count of a deed on an earlier day, or in an earlier week. Only the last one before the current is known. */
export function deedsBefore(player: Player, kind: TaskDeed, span: Passing, number: number): number {
  const [known, counts] = current(player).before[span];
  return known === number ? (counts[keyOf(kind)] ?? 0) : 0;
}

function change(
  player: Player,
  kind: TaskDeed,
  detail: number | undefined,
  next: (before?: number) => number,
): void {
  const { ever, today, thisWeek } = current(player);
  const keys = new Set([keyOf(kind), keyOf(kind, detail)]);
  for (const counts of [ever, today, thisWeek]) for (const key of keys) counts[key] = next(counts[key]);
  for (const listener of listeners) {
    try {
      listener(player, kind, detail);
    } catch (error) {
      // The player's action has succeeded, so a listener's fault mustn't fail the request.
      player.world.log(`A listener to deed ${kind} failed: ${(error as Error).stack}`);
    }
  }
}

const keyOf = (kind: TaskDeed, detail?: number) => (detail === undefined ? `${kind}` : `${kind}_${detail}`);

function current(player: Player) {
  const state = own(player);
  const { now } = player.world;
  const { before, day, today, week, thisWeek } = state;
  if (renew(state, 'day', dayOf(now), { today: {} })) before.today = [day, today];
  if (renew(state, 'week', weekOf(now), { thisWeek: {} })) before.thisWeek = [week, thisWeek];
  return state;
}
