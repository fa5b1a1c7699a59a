import { part } from '../part';
import { type Person, person, type Realm } from '../people/index';
import { shared } from '../world/index';
import type { Room } from './rooms';
import type { Said } from './talk';

/** Of each room, and of each private talk. The oldest ones go first. */
const [MOST_KEPT, MOST_PRIVATE] = [200, 100];
/** The talk in which nobody has said anything for the longest time goes first. */
const MOST_TALKS = 50;

const rooms = shared('Chat', () => ({
  count: 0,
  /** Once all private talks lay in one of them, by this name. */
  rooms: {} as Record<string, Said[]> & { private?: Said[] },
}));

/** By partner. Both have all of it, so that nobody's words push out another one's. */
const talks = part('PrivateTalks', () => ({ with: {} as Record<number, Said[]> }));

/** Counts what is said there. */
export const countLine = ({ realm }: Room): number => rooms(realm).count++;

export function keep({ realm, name }: Room, line: Said): void {
  if (name === undefined) {
    handOut(realm);
    keepPrivate(realm, line);
    return;
  }
  const state = rooms(realm);
  state.rooms[name] = [...(state.rooms[name] ?? []), line].slice(-MOST_KEPT);
}

/** All that was written there, of private talks those of the reader, each in the order of time. */
export function keptLines({ realm, name }: Room, reader: Person): readonly Said[] {
  if (name !== undefined) return rooms(realm).rooms[name] ?? [];
  handOut(realm);
  return Object.values(talks(reader).with).flat();
}

function keepPrivate(realm: Realm, line: Said): void {
  const { from = 0, to = 0 } = line;
  for (const [id, partner] of [
    [from, to],
    [to, from],
  ]) {
    const owner = realm.world.accounts.role(id);
    // Neighbours remember nothing.
    if (!owner) continue;
    const own = talks(owner);
    own.with[partner] = [...(own.with[partner] ?? []), line].slice(-MOST_PRIVATE);
    const lastDt = ([, lines]: readonly [string, Said[]]) => lines.at(-1)?.dt ?? 0;
    const newest = Object.entries(own.with).sort((a, b) => lastDt(b) - lastDt(a));
    for (const [old] of newest.slice(MOST_TALKS)) delete own.with[Number(old)];
    owner.account.file.touch();
  }
}

/** Gives what still lies together to those who have said it. If one of them has lost his account, he may get it back. */
function handOut(realm: Realm): void {
  const all = rooms(realm).rooms;
  const { private: lines = [] } = all;
  const isWhole = ({ from = 0, to = 0 }: Said) => [from, to].every((id) => person(realm.world, id));
  const ready = lines.filter(isWhole);
  if (!ready.length) return;
  all.private = lines.filter((line) => !ready.includes(line));
  for (const line of ready) keepPrivate(realm, line);
}
