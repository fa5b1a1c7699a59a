import type { Player } from '../Player';
import type { Realm } from '../people/Person';
import { earlierPeriod, type Period, periodAt, type Timetable } from './periods';
import { shared } from './shared';

/**
 * Maximum number of missed period ends that are made up for after a pause: the first, which brings the rewards for what
 * players did before it, and the last ones.
 */
const MAX_MISSED_ENDS = 7;

type TimeListener = (player: Player, from: number, to: number) => unknown;
const listeners: TimeListener[] = [];

/**
 * Registers what happens to a player by the clock. The listener is called once for each span of time, after `from` and
 * up to `to`: before each request, and before the player is let in after an absence, when pushed messages don't arrive.
 * A listener with much to do after an absence is a generator that yields now and then, so that requests are served.
 */
export function asTimePasses(listener: TimeListener): void {
  listeners.push(listener);
}

interface Ending {
  readonly name: string;
  readonly table: Timetable;
  readonly happen: (realm: Realm, ended: Period) => void;
  readonly isForAll: boolean;
}

const endings: Ending[] = [];
/** The last period whose end was handled, by the ending's name. */
export const endedPeriods = shared('Periods', () => ({ last: {} as Record<string, number> }));

/**
 * Registers what happens at the end of each period, such as sending rewards. Up to 7 ends missed while no player was
 * online are made up for. `isForAll`: once for all game servers together instead of once for each.
 *
 * Midnight can overtake a request, which then sees the new period before this happens. So what a new period resets isn't
 * settled here, but where it is reset, as `climber` does.
 */
export function atEnd(
  name: string,
  table: Timetable,
  happen: (realm: Realm, ended: Period) => void,
  isForAll = false,
): void {
  endings.push({ name, table, happen, isForAll });
}

function* endPeriods({ world, server }: Realm): Generator<void, void> {
  for (const { name, table, happen, isForAll } of endings) {
    const realm = { world, server: isForAll ? undefined : server };
    const current = periodAt(table, world.now);
    const ended = world.now >= current.end ? current.number : current.number - 1;
    for (let isFirst = true; ; isFirst = false) {
      // Read anew after each step, since requests that came meanwhile have gone on with the missed periods.
      const { last } = endedPeriods(realm);
      last[name] ??= ended;
      if (last[name] >= ended) break;
      // Negative numbers, of the time before the first season, may lie far apart. They bring nothing.
      const earliest = isFirst ? Math.min(ended, 0) : ended - MAX_MISSED_ENDS + 2;
      const number = Math.max(last[name] + 1, earliest);
      // Saved together with what happens, so a stop of the server skips none of the others.
      last[name] = number;
      yield* guarded(realm, () => happen(realm, earlierPeriod(table, current, number)));
    }
  }
}

const isIterable = (value: unknown): value is Iterable<void> =>
  typeof value === 'object' && value !== null && Symbol.iterator in value;

/** Runs one feature's function. Its errors are only logged, so that they don't keep the player from playing. */
function* guarded({ world }: Realm, act: () => unknown): Generator<void, void> {
  try {
    const steps = act();
    if (isIterable(steps)) yield* steps;
  } catch (error) {
    world.log(`An event due by the clock failed: ${(error as Error).stack}`);
  }
  yield;
}

/** Runs everything that was due for a player by the clock. */
export function letTimePass(player: Player): void {
  for (const _ of timePasses(player));
}

/** Runs everything that was due for a player by the clock, in steps for `inTurns`. */
export function* timePasses(player: Player): Generator<void, void> {
  const { world, role, account } = player;
  account.file.touch();
  // Most requests come within the same second as the one before.
  if (player.timeDt === world.now) return;
  player.timeDt = world.now;
  yield* endPeriods(player);
  const to = world.now;
  const from = role.seenDt;
  if (to === from) return;
  role.seenDt = to;
  for (const listener of listeners) yield* guarded(player, () => listener(player, from, to));
}
