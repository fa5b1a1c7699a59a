import { bringBack, renew } from '../days';
import type { Player } from '../Player';
import type { Realm } from '../people/Person';
import { earlierPeriod, type Period, periodAt, type Timetable } from './periods';
import { shared } from './shared';

/** After a long silence only the last periods are made up for. */
const MOST_MADE_UP = 7;

type Hear = (player: Player, from: number, to: number) => unknown;
const hearers: Hear[] = [];

/**
 * Hears of each stretch of time once, for each player: what happened after `from` and up to `to`. It runs before each of
 * his requests, and after an absence before he has come in: then nobody hears what is told, he finds it.
 * Where an absence means much work a generator yields now and then, so that others are served.
 */
export function asTimePasses(hear: Hear): void {
  hearers.push(hear);
}

interface Ending {
  readonly name: string;
  readonly table: Timetable;
  readonly happen: (realm: Realm, ended: Period) => void;
  readonly isForAll: boolean;
}

const endings: Ending[] = [];
/** The number of the last period that was seen to its end, by the names of the endings. */
const seen = shared('Periods', () => ({ last: {} as Record<string, number> }));

/**
 * What happens once at the end of each period, such as sending rewards. What has ended while nobody played, or the server
 * was off, is made up for, up to 7 times. `isForAll`: once for all game servers together, not on each.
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
    const { last } = seen(realm);
    const current = periodAt(table, world.now);
    const ended = world.now >= current.end ? current.number : current.number - 1;
    const before = last[name] ?? ended;
    if (!renew(last, name, ended)) continue;
    for (let number = Math.max(before, ended - MOST_MADE_UP) + 1; number <= ended; number++) {
      const period = earlierPeriod(table, current, number);
      yield* guarded(realm, () => happen(realm, period));
    }
  }
}

const isIterable = (value: unknown): value is Iterable<void> =>
  typeof value === 'object' && value !== null && Symbol.iterator in value;

/** One feature's fault keeps nobody from playing. */
function* guarded({ world }: Realm, act: () => unknown): Generator<void, void> {
  try {
    const steps = act();
    if (isIterable(steps)) yield* steps;
  } catch (error) {
    world.log(`As time passed something failed: ${(error as Error).stack}`);
  }
  yield;
}

/** What was due since the player was last heard of happens now. */
export function letTimePass(player: Player): void {
  for (const _ of timePasses(player));
}

/** The same, step by step: somebody may have been away for long. */
export function* timePasses(player: Player): Generator<void, void> {
  const { world, role, account } = player;
  account.file.touch();
  // Most requests come in one second with others.
  if (player.timeDt === world.now) return;
  player.timeDt = world.now;
  yield* endPeriods(player);
  const to = world.now;
  bringBack(role, to, 'seenDt');
  const from = role.seenDt;
  // When the clock went back, all has happened until then.
  if (to <= from) return;
  role.seenDt = to;
  for (const hear of hearers) yield* guarded(player, () => hear(player, from, to));
}
