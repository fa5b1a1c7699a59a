import { part } from '../part';
import { type Person, person, type Realm } from '../people/index';
import { shared } from '../world/index';
import type { Room } from './rooms';
import type { Said } from './talk';

/** Maximum number of messages in a room and in a private talk. The oldest are dropped. */
const [MAX_ROOM_LINES, MAX_PRIVATE_LINES] = [200, 100];
/** Maximum number of a player's private talks. The one with the oldest last message is dropped. */
const MAX_TALKS = 50;

const rooms = shared('Chat', () => ({
  count: 0,
  /** Messages by room. Old files hold all private talks together in the room `private`. */
  rooms: {} as Record<string, Said[]> & { private?: Said[] },
}));

/** A player's private talks by partner id. Both sides store all messages. */
const talks = part('PrivateTalks', () => ({ with: {} as Record<number, Said[]> }));

/** Returns the number of messages written in a room before this one, and counts it. */
export const countLine = ({ realm }: Room): number => rooms(realm).count++;

export function keep({ realm, name }: Room, line: Said): void {
  if (name === undefined) {
    movePrivateLines(realm);
    keepPrivate(realm, line);
    return;
  }
  const state = rooms(realm);
  state.rooms[name] = [...(state.rooms[name] ?? []), line].slice(-MAX_ROOM_LINES);
}

/** All stored messages of a room, or of all the reader's private talks. Each talk is in the order of time. */
export function keptLines({ realm, name }: Room, reader: Person): readonly Said[] {
  if (name !== undefined) return rooms(realm).rooms[name] ?? [];
  movePrivateLines(realm);
  return Object.values(talks(reader).with).flat();
}

function keepPrivate(realm: Realm, line: Said): void {
  const { from = 0, to = 0 } = line;
  for (const [id, partner] of [
    [from, to],
    [to, from],
  ]) {
    const owner = realm.world.accounts.role(id);
    // Neighbours have no account to store it in.
    if (!owner) continue;
    const state = talks(owner);
    state.with[partner] = [...(state.with[partner] ?? []), line].slice(-MAX_PRIVATE_LINES);
    const lastDt = ([, lines]: readonly [string, Said[]]) => lines.at(-1)?.dt ?? 0;
    const newest = Object.entries(state.with).sort((a, b) => lastDt(b) - lastDt(a));
    for (const [old] of newest.slice(MAX_TALKS)) delete state.with[Number(old)];
    owner.account.file.touch();
  }
}

/** Moves private messages of old files to their two players. Those of lost accounts stay, as these may be restored. */
function movePrivateLines(realm: Realm): void {
  const all = rooms(realm).rooms;
  const { private: lines = [] } = all;
  const isWhole = ({ from = 0, to = 0 }: Said) => [from, to].every((id) => person(realm.world, id));
  const ready = lines.filter(isWhole);
  if (!ready.length) return;
  all.private = lines.filter((line) => !ready.includes(line));
  for (const line of ready) keepPrivate(realm, line);
}
