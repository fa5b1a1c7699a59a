import {
  type BroadcastType,
  ChatChannel,
  ChatSource,
  NewMessageP_Chat_S2C,
  type SChatMsg_Chat_S2C,
} from '#proxy/proto/ChatProto';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { DAY } from '../days';
import type { Plain } from '../handlers';
import { cardOf, type Person, person } from '../people/index';
import type { World } from '../World';
import { asTimePasses } from '../world/index';
import { countLine, keep, keptLines } from './kept';
import { channels, type Room, roomOf } from './rooms';

const PAGE = 30;
const HOUR = 60 * 60;
/** What neighbours have said can be read so far back. */
const MEMORY = 48 * HOUR;
/** Whoever was away longer doesn't hear all of it at once; he finds it when he reads back. */
const FRESH = 60;

/** Ids grow with the time. In each second the first ones are for what follows from the clock. */
const IDS = 1000;
const CLOCK_IDS = 300;

/** What stands in place of one "%s": a link, or in an announcement what its row leaves open. */
export type Gap = readonly (string | number)[];

interface Line {
  /** Nobody: the system speaks. */
  readonly from?: number;
  /** In private. */
  readonly to?: number;
  readonly content?: string;
  /** An announcement: its words stand in `BroadcastLO`. */
  readonly news?: BroadcastType;
  readonly gaps?: readonly Gap[];
}

export interface Said extends Line {
  /** No other line has it. */
  readonly id: number;
  /** Server time in seconds. */
  readonly dt: number;
}

/** What neighbours say after `from` and up to `to`, the same each time that it is asked for. */
type Talk = (
  listener: Person,
  from: number,
  to: number,
) => Iterable<Line & { readonly dt: number; readonly place: number }>;

const talks: [ChatChannel, Talk][] = [];

/**
 * Lets neighbours speak by the clock:
 * `addTalk(ChatChannel.EChatChannelTypeGuild, function* (mate, from, to) { for (const { place, dt } of momentsOf(…)) yield { place, dt, from: 7, content: '…' }; })`
 */
export function addTalk(channel: ChatChannel, talk: Talk): void {
  talks.push([channel, talk]);
}

/**
 * Somebody says something, and all who read there now hear it. `later`: a neighbour, who needs so many seconds for his
 * answer. Answers whether he has a place there.
 */
export function say(
  speaker: Person,
  channel: ChatChannel,
  content: string,
  { to, gaps, later = 0 }: { to?: number; gaps?: readonly Gap[]; later?: number } = {},
): boolean {
  return write(speaker, channel, { from: speaker.role.id, to, content, gaps }, later);
}

/**
 * The system tells everybody of somebody: `announce(player, BroadcastType.HighGashaponFiveHero, [named(player), thing(hero)])`.
 * The words stand in the sample tables, `BroadcastLO`.
 */
export function announce(
  who: Person,
  news: BroadcastType,
  gaps: readonly Gap[],
  channel = ChatChannel.EChatChannelTypeWorld,
): void {
  write(who, channel, { news, gaps }, 0);
}

/** What fills the gaps of announcements: a person, and a thing or a hero by its code. */
export const named = ({ role }: Person): Gap => [role.name, role.id];
export const thing = (code: number): Gap => ['', code];

function write(who: Person, channel: ChatChannel, line: Line, later: number): boolean {
  const room = roomOf(who, channel);
  if (!room) return false;
  const { world } = who;
  const dt = world.now + later;
  const id = dt * IDS + CLOCK_IDS + (countLine(room) % (IDS - CLOCK_IDS));
  const said = { id, dt, ...line };
  keep(room, said);
  if (later) return true;
  const message = messageOf(world, channel, said);
  for (const other of world.players.values()) {
    if (room.reads(other, said)) other.push(new NewMessageP_Chat_S2C(), { message });
  }
  return true;
}

/** What was said last before a line, or until now, the oldest first. */
export function pageOf(reader: Person, channel: ChatChannel, before = 0): Plain<SChatMsg_Chat_S2C>[] {
  const room = roomOf(reader, channel);
  if (!room) return [];
  const { world } = reader;
  const end = before ? Math.min(world.now, Math.floor(before / IDS)) : world.now;
  const lines = writtenLines(reader, room, 0, end);
  // Neighbours may have spoken at any time: hour by hour, until there are enough.
  for (let to = end; to > world.now - MEMORY && lines.length < 2 * PAGE; to -= HOUR) {
    lines.push(...clockLines(reader, channel, to - HOUR, to));
  }
  return inOrder(lines.filter(({ id }) => !before || id < before))
    .slice(-PAGE)
    .map((line) => messageOf(world, channel, line));
}

/** With whom somebody has talked in private, and when they last did. */
export function lastPrivateWords(reader: Person): Map<number, number> {
  const room = roomOf(reader, ChatChannel.EChatChannelTypePrivate);
  const lines = room ? writtenLines(reader, room, 0, reader.world.now) : [];
  return new Map(lines.map(({ from = 0, to = 0, dt }) => [from === reader.role.id ? to : from, dt]));
}

/** Whether private words of a neighbour are on their way to somebody. */
export function willAnswer({ role }: Person, reader: Person): boolean {
  const room = roomOf(reader, ChatChannel.EChatChannelTypePrivate);
  const { now } = reader.world;
  const lines = room ? keptLines(room, reader) : [];
  return lines.some(({ from, dt }) => from === role.id && dt > now && dt <= now + DAY);
}

const inOrder = (lines: Said[]) => lines.sort((a, b) => a.id - b.id);

/** Without those of whom the world has lost a side. */
const writtenLines = (reader: Person, room: Room, from: number, to: number): Said[] =>
  keptLines(room, reader).filter(
    (line) =>
      line.dt > from &&
      line.dt <= to &&
      room.reads(reader, line) &&
      [line.from, line.to].every((id) => id === undefined || person(reader.world, id)),
  );

const clockLines = (reader: Person, channel: ChatChannel, from: number, to: number): Said[] =>
  talks
    .filter(([where]) => where === channel)
    .flatMap(([, talk]) => [...talk(reader, from, to)])
    .map(({ place, ...line }) => ({ id: line.dt * IDS + (place % CLOCK_IDS), ...line }));

/** Players are heard at once, neighbours when it is their time. */
asTimePasses((player, from, to) => {
  const since = Math.max(from, to - FRESH);
  for (const channel of channels) {
    const room = roomOf(player, channel);
    if (!room) continue;
    const answers = writtenLines(player, room, since, to).filter(({ from = to }) => from <= LAST_NEIGHBOUR);
    for (const line of inOrder([...answers, ...clockLines(player, channel, since, to)])) {
      const message = messageOf(player.world, channel, line);
      player.world.tell(player.id, new NewMessageP_Chat_S2C(), { message });
    }
  }
});

function messageOf(world: World, channel: ChatChannel, line: Said): Plain<SChatMsg_Chat_S2C> {
  const { id, dt, from, to, content = '', news = 0, gaps = [] } = line;
  const card = (who: number | undefined) => {
    const found = who === undefined ? undefined : person(world, who);
    return found && cardOf(found);
  };
  return {
    msgId: id,
    channelType: channel,
    sendDt: dt,
    content,
    fromPlayer: card(from),
    toPlayer: card(to),
    sourceType: from === undefined ? ChatSource.System : ChatSource.Player,
    broadcastId: news,
    params: gaps.length ? JSON.stringify(gaps) : '',
  };
}
