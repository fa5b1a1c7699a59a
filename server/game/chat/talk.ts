import {
  type BroadcastType,
  ChatChannel,
  ChatSource,
  NewMessageP_Chat_S2C,
  type SChatMsg_Chat_S2C,
} from '#proxy/proto/ChatProto';
import { isNeighbour } from '../../accounts/Accounts';
import { DAY } from '../days';
import type { Plain } from '../handlers';
import { cardOf, type Person, person } from '../people/index';
import type { World } from '../World';
import { asTimePasses } from '../world/index';
import { countLine, keep, keptLines } from './kept';
import { channels, type Room, roomOf } from './rooms';

/** Messages in a page of a channel's history. */
const PAGE_SIZE = 30;
const HOUR = 60 * 60;
/** Seconds back to which neighbours' messages can be read. */
const HISTORY_LENGTH = 48 * HOUR;
/** Only neighbours' messages of the last seconds are pushed after an absence; older ones are read as history. */
const MAX_PUSHED_AGE = 60;

/** Message ids grow with time. This is their number per second. */
const IDS_PER_SECOND = 1000;
/** The first ids of each second belong to messages that neighbours write by the clock. */
const CLOCK_IDS = 300;

/** Value for a placeholder in a message ("%s") or in an announcement. */
type Gap = readonly (string | number)[];

interface Line {
  /** The sender's id; undefined for the system. */
  readonly from?: number;
  /** The receiver's id of a private message. */
  readonly to?: number;
  readonly content?: string;
  /** Type of an announcement, whose text is in the table `BroadcastLO`. */
  readonly news?: BroadcastType;
  readonly gaps?: readonly Gap[];
}

export interface Said extends Line {
  /** Unique within a channel. */
  readonly id: number;
  /** Server time in seconds. */
  readonly dt: number;
}

/** Neighbours' messages after `from` and up to `to`. Repeated calls must return the same ones. */
type Talk = (
  listener: Person,
  from: number,
  to: number,
) => Iterable<Line & { readonly dt: number; readonly place: number }>;

const talks: [ChatChannel, Talk][] = [];

/**
 * Adds messages that neighbours write by the clock:
 * `addTalk(ChatChannel.EChatChannelTypeGuild, function* (mate, from, to) { for (const { place, dt } of momentsOf(…)) yield { place, dt, from: 7, content: '…' }; })`
 */
export function addTalk(channel: ChatChannel, talk: Talk): void {
  talks.push([channel, talk]);
}

/**
 * Writes a message in a channel and sends it to its online readers. `later`: seconds until a neighbour's answer
 * appears. Returns false if the speaker has no access to the channel.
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
 * Writes a system message about a person:
 * `announce(player, BroadcastType.HighGashaponFiveHero, [named(player), thing(hero)])`
 * The text is in the table `BroadcastLO`.
 */
export function announce(
  who: Person,
  news: BroadcastType,
  gaps: readonly Gap[],
  channel = ChatChannel.EChatChannelTypeWorld,
): void {
  write(who, channel, { news, gaps }, 0);
}

/** Values for an announcement's placeholders: a person, and an item or a hero by code. */
export const named = ({ role }: Person): Gap => [role.name, role.id];
export const thing = (code: number): Gap => ['', code];

function write(who: Person, channel: ChatChannel, line: Line, later: number): boolean {
  const room = roomOf(who, channel);
  if (!room) return false;
  const { world } = who;
  const dt = world.now + later;
  const id = dt * IDS_PER_SECOND + CLOCK_IDS + (countLine(room) % (IDS_PER_SECOND - CLOCK_IDS));
  const said = { id, dt, ...line };
  keep(room, said);
  if (later) return true;
  const message = messageOf(world, channel, said);
  for (const other of world.players.values()) {
    if (room.reads(other, said)) other.push(new NewMessageP_Chat_S2C(), { message });
  }
  return true;
}

/** The last messages before the one with the id `before`, or up to now without it. The oldest comes first. */
export function pageOf(reader: Person, channel: ChatChannel, before = 0): Plain<SChatMsg_Chat_S2C>[] {
  const room = roomOf(reader, channel);
  if (!room) return [];
  const { world } = reader;
  const end = before ? Math.min(world.now, Math.floor(before / IDS_PER_SECOND)) : world.now;
  const lines = writtenLines(reader, room, 0, end);
  // Neighbours' messages are generated hour by hour, until there are enough.
  for (let to = end; to > world.now - HISTORY_LENGTH && lines.length < 2 * PAGE_SIZE; to -= HOUR) {
    lines.push(...clockLines(reader, channel, to - HOUR, to));
  }
  return inOrder(lines.filter(({ id }) => !before || id < before))
    .slice(-PAGE_SIZE)
    .map((line) => messageOf(world, channel, line));
}

/** Time of the last private message by partner id. */
export function lastPrivateWords(reader: Person): Map<number, number> {
  const room = roomOf(reader, ChatChannel.EChatChannelTypePrivate);
  const lines = room ? writtenLines(reader, room, 0, reader.world.now) : [];
  return new Map(lines.map(({ from = 0, to = 0, dt }) => [from === reader.role.id ? to : from, dt]));
}

/** Whether a neighbour's private answer to the reader is already scheduled. */
export function willAnswer({ role }: Person, reader: Person): boolean {
  const room = roomOf(reader, ChatChannel.EChatChannelTypePrivate);
  const { now } = reader.world;
  const lines = room ? keptLines(room, reader) : [];
  return lines.some(({ from, dt }) => from === role.id && dt > now && dt <= now + DAY);
}

const inOrder = (lines: Said[]) => lines.sort((a, b) => a.id - b.id);

/** Stored messages in a span of time that the reader may see, without those of lost accounts. */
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
    .map(({ place, ...line }) => ({ id: line.dt * IDS_PER_SECOND + (place % CLOCK_IDS), ...line }));

/** Pushes neighbours' messages when they are due. Players' messages are pushed as they are written. */
asTimePasses((player, from, to) => {
  const since = Math.max(from, to - MAX_PUSHED_AGE);
  for (const channel of channels) {
    const room = roomOf(player, channel);
    if (!room) continue;
    const answers = writtenLines(player, room, since, to).filter(({ from = to }) => isNeighbour(from));
    for (const line of inOrder([...answers, ...clockLines(player, channel, since, to)])) {
      const message = messageOf(player.world, channel, line);
      player.world.tell(player.id, new NewMessageP_Chat_S2C(), { message });
    }
  }
});

function messageOf(world: World, channel: ChatChannel, line: Said): Plain<SChatMsg_Chat_S2C> {
  const { id, dt, from, to, content = '', news = 0, gaps = [] } = line;
  const cardOfId = (who: number | undefined) => {
    const found = who === undefined ? undefined : person(world, who);
    return found && cardOf(found);
  };
  return {
    msgId: id,
    channelType: channel,
    sendDt: dt,
    content,
    fromPlayer: cardOfId(from),
    toPlayer: cardOfId(to),
    sourceType: from === undefined ? ChatSource.System : ChatSource.Player,
    broadcastId: news,
    params: gaps.length ? JSON.stringify(gaps) : '',
  };
}
