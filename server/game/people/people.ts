import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { gameServers, serverOf } from '../../channel';
import type { World } from '../World';
import { answerTime, habitsOf, isThere, lastVisit, leavesAt, visitsBetween } from './lives';
import { luckOf } from './luck';
import { homeOf, NEIGHBOURS, NeighbourRole } from './neighbours';
import type { Person, Realm } from './Person';

const isNeighbour = ({ role }: Person) => role.id <= LAST_NEIGHBOUR;

const homesIn = (server: number | undefined) =>
  server === undefined ? gameServers.map(({ id }) => id) : [server];

/** Those who were looked at, as they are since their last visits. */
const known = new WeakMap<World, Map<number, NeighbourRole>>();

function neighbour(world: World, id: number, at: number): Person | undefined {
  const server = homeOf(id);
  if (!Number.isInteger(id) || !gameServers.some((each) => each.id === server)) return undefined;
  const visit = lastVisit(id, at);
  const isOnline = at < leavesAt(visit);
  const seenDt = Math.min(at, leavesAt(visit));
  const make = () => new NeighbourRole(id, world.accounts.beganDt ?? at, visit, seenDt);
  if (at !== world.now) return { world, server, role: make(), isOnline };
  const all = known.get(world) ?? new Map<number, NeighbourRole>();
  known.set(world, all);
  const before = all.get(id);
  const role = before?.visit === visit ? before : make();
  role.seenDt = seenDt;
  all.set(id, role);
  return { world, server, role, isOnline };
}

/** Anybody, whoever plays him: as he is now, or for neighbours as they were or will be at another moment. */
export function person(world: World, id: number, at = world.now): Person | undefined {
  if (id <= LAST_NEIGHBOUR) return neighbour(world, id, at);
  const player = world.playerOf(id);
  if (player) return player;
  const found = world.accounts.role(id);
  return (
    found && { world, server: serverOf(found.account, found.role)?.id, role: found.role, isOnline: false }
  );
}

/** The neighbours of whole servers, as they are in this second. */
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

/** All who live there, players first. */
export function peopleOn({ world, server }: Realm): Person[] {
  const players = world.accounts.allRoles().flatMap(({ role }) => person(world, role.id) ?? []);
  const neighbours = homesIn(server).flatMap((home) => neighboursOn(world, home));
  return [...players.filter((each) => server === undefined || each.server === server), ...neighbours];
}

/** How strong neighbours are is worked out when somebody looks, and then known until they come again: for `inTurns`. */
export function* weigh(people: readonly Person[]): Generator<void, void> {
  for (const { role } of people) if (role.fightCap) yield;
}

/** How eagerly he plays, from 0 to 1: whoever builds a guild of neighbours takes those above 0.8, who keep up. */
export const zealOf = (who: Person): number => (isNeighbour(who) ? habitsOf(who.role.id).zeal : 1);

/** When he has answered what he was asked at `dt`. Players answer by themselves: never. */
export function answersAt(who: Person, dt: number): number {
  return isNeighbour(who) ? answerTime(who.role.id, dt) : Number.POSITIVE_INFINITY;
}

/** When a neighbour comes, after `from` and up to `to`: then he signs in, hits the boss and the like. Players: none. */
export function visitsOf(who: Person, from: number, to: number): number[] {
  return isNeighbour(who) ? visitsBetween(who.role.id, from, to) : [];
}

/** Whether he was there at that moment. Players who have gone tell nobody when they came. */
const wasThere = (who: Person, dt: number): boolean =>
  isNeighbour(who) ? isThere(who.role.id, dt) : who.isOnline;

/** Those who were there at that moment; all of them if nobody was. */
export function whoWasThere(people: readonly Person[], dt: number): readonly Person[] {
  const there = people.filter((who) => wasThere(who, dt));
  return there.length ? there : people;
}

/** A neighbour who was there at that moment, such as one who has spoken; `luck` chooses him. */
export function somebodyThere({ world, server }: Realm, dt: number, luck: number): Person {
  const homes = homesIn(server);
  const start = luck * homes.length;
  const first = (homes[Math.floor(start)] - 1) * NEIGHBOURS + 1;
  const turn = Math.floor((start % 1) * NEIGHBOURS);
  let id = first + turn;
  for (let i = 1; i < NEIGHBOURS && !isThere(id, dt); i++) id = first + ((turn + i) % NEIGHBOURS);
  return neighbour(world, id, dt) as Person;
}

/**
 * Moments after `from` and up to `to`: one in each stretch of `every` seconds, the same each time. Each has a number, and
 * luck of its own: from 0 to below 1.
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
