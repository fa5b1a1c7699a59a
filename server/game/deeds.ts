import type { TaskDeed } from '#proxy/proto/TaskProto';
import { dayOf, renew, weekOf } from './days';
import type { Player } from './Player';
import { part } from './part';

/** By the deed, or by the deed and what it was done to: "217", "217_3". */
type Counts = Record<string, number>;

const own = part('Deeds', () => ({
  ever: {} as Counts,
  /** The day and the week that the other counts belong to. */
  day: 0,
  today: {} as Counts,
  week: 0,
  thisWeek: {} as Counts,
  /** The same of the last day before, and of the last week. */
  before: { today: [0, {}], thisWeek: [0, {}] } as Record<Passing, readonly [number: number, Counts]>,
}));

type Passing = 'today' | 'thisWeek';
export type Span = 'ever' | Passing;

const hearers: ((player: Player, kind: TaskDeed, detail?: number) => void)[] = [];

/** Hears of every deed once it is counted; `deeds` tells how far the player has come. */
export function onDeed(hear: (player: Player, kind: TaskDeed, detail?: number) => void): void {
  hearers.push(hear);
}

/**
 * The player has done what tasks and activities may ask for: `countDeed(player, TaskDeed.ShopBuyTimes, 1, shop)`. The detail
 * says what it was done to, where a task can name that.
 */
export function countDeed(player: Player, kind: TaskDeed, amount = 1, detail?: number): void {
  change(player, kind, detail, (before = 0) => before + amount);
}

/** For what is no sum but stands somewhere now, such as a level, a stage or a rank. */
export function setDeed(player: Player, kind: TaskDeed, value: number, detail?: number): void {
  change(player, kind, detail, () => value);
}

/** How often, or how much, until now. */
export function deeds(player: Player, kind: TaskDeed, span: Span = 'ever', detail?: number): number {
  return current(player)[span][keyOf(kind, detail)] ?? 0;
}

/** The same on a day, or in a week, that is over. Only the last one is known. */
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
  for (const hear of hearers) {
    try {
      hear(player, kind, detail);
    } catch (error) {
      // The deed is done, whatever others make of it.
      player.world.log(`Somebody who hears of deeds failed: ${(error as Error).stack}`);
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
