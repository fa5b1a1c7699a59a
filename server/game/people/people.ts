import { isNeighbour } from '../../accounts/Accounts';
import { gameServers, serverOf } from '../../channel';
import type { World } from '../World';
import { answerTime, habitsOf, isThere, lastVisit, leavesAt, visitsBetween } from './lives';
import { luckOf } from './luck';
import { homeOf, NEIGHBOURS, NeighbourRole } from './neighbours';
import type { Person, Realm } from './Person';

const homesIn = (server: number | undefined) =>
  server === undefined ? gameServers.map(({ id }) => id) : [server];

/** Cached roles of neighbours by id. Each is valid until the neighbour's next visit. */
const roleCache = new WeakMap<World, Map<number, NeighbourRole>>();

function neighbour(world: World, id: number, at: number): Person | undefined {
  const server = homeOf(id);
  if (!Number.isInteger(id) || !gameServers.some((each) => each.id === server)) return undefined;
  const visit = lastVisit(id, at);
  const isOnline = at < leavesAt(visit);
  const seenDt = Math.min(at, leavesAt(visit));
  const make = () => new NeighbourRole(id, world.accounts.beganDt ?? at, visit, seenDt);
  if (at !== world.now) return { world, server, role: make(), isOnline };
  const roles = roleCache.get(world) ?? new Map<number, NeighbourRole>();
  roleCache.set(world, roles);
  const cached = roles.get(id);
  const role = cached?.visit === visit ? cached : make();
  role.seenDt = seenDt;
  roles.set(id, role);
  return { world, server, role, isOnline };
}

/** The player or neighbour with this id. For neighbours `at` may be any moment; players are as they are now. */
export function person(world: World, id: number, at = world.now): Person | undefined {
  if (isNeighbour(id)) return neighbour(world, id, at);
  const player = world.playerOf(id);
  if (player) return player;
  const found = world.accounts.role(id);
  return (
    found && { world, server: serverOf(found.account, found.role)?.id, role: found.role, isOnline: false }
  );
}

/** Cached neighbours of whole servers, valid for one second. */
const crowds = new WeakMap<World, { now: number; byServer: Map<number, readonly Person[]> }>();

function neighboursOn(world: World, server: number): readonly Person[] {
  const { now } = world;
  const known = crowds.get(world);
  const crowd = known?.now === now ? known : { now, byServer: new Map() };
  crowds.set(world, crowd);
  const people =
    crowd.byServer.get(server) ??
    Array.from({ length: NEIGHBOURS }, (_, i) => (server - 1) * NEIGHBOURS + i + 1).flatMap(
      (id) => neighbour(world, id, now) ?? [],
    );
  crowd.byServer.set(server, people);
  return people;
}

/** All players and neighbours of a server, players first. */
export function peopleOn({ world, server }: Realm): Person[] {
  const players = world.accounts.allRoles().flatMap(({ role }) => person(world, role.id) ?? []);
  const neighbours = homesIn(server).flatMap((home) => neighboursOn(world, home));
  return [...players.filter((each) => server === undefined || each.server === server), ...neighbours];
}

/** Works out and caches the strength of many neighbours, in steps for `inTurns`. */
export function* prepareStrengths(people: readonly Person[]): Generator<void, void> {
  for (const { role } of people) if (role.fightCap) yield;
}

/** How eagerly a neighbour plays, from 0 to 1; 1 for players. Above 0.8, neighbours keep up with players. */
export const zealOf = (who: Person): number => (isNeighbour(who.role.id) ? habitsOf(who.role.id).zeal : 1);

/** When a neighbour answers a message sent at `dt`; infinity for players, who answer themselves. */
export function answersAt(who: Person, dt: number): number {
  return isNeighbour(who.role.id) ? answerTime(who.role.id, dt) : Number.POSITIVE_INFINITY;
}

/** When a neighbour comes online after `from` and up to `to`, to use the daily features. Empty for players. */
export function visitsOf(who: Person, from: number, to: number): number[] {
  return isNeighbour(who.role.id) ? visitsBetween(who.role.id, from, to) : [];
}

/** Whether a person was online at a moment. For players only the present is known. */
const wasThere = (who: Person, dt: number): boolean =>
  isNeighbour(who.role.id) ? isThere(who.role.id, dt) : who.isOnline;

/** Those of some people who were online at a moment, or all of them if none was. */
export function peopleOnlineAt(people: readonly Person[], dt: number): readonly Person[] {
  const there = people.filter((who) => wasThere(who, dt));
  return there.length ? there : people;
}

/** A random neighbour who was online at a moment, chosen by `luck` from 0 to below 1. */
export function neighbourOnlineAt({ world, server }: Realm, dt: number, luck: number): Person {
  const homes = homesIn(server);
  const start = luck * homes.length;
  const first = (homes[Math.floor(start)] - 1) * NEIGHBOURS + 1;
  const turn = Math.floor((start % 1) * NEIGHBOURS);
  let id = first + turn;
  for (let i = 1; i < NEIGHBOURS && !isThere(id, dt); i++) id = first + ((turn + i) % NEIGHBOURS);
  return neighbour(world, id, dt) as Person;
}

/**
 * Random moments after `from` and up to `to`, one in each interval of `every` seconds. Repeated calls return the same
 * ones. `place` is the interval's number, and `luck` a random number from 0 to below 1.
 */
export function* momentsOf(
  what: string,
  every: number,
  from: number,
  to: number,
): Generator<{ place: number; dt: number; luck: number }> {
  for (let place = Math.floor(from / every); place * every <= to; place++) {
    const dt = place * every + Math.floor(luckOf(what, place, 'when') * every);
    if (dt > from && dt <= to) yield { place, dt, luck: luckOf(what, place) };
  }
}
