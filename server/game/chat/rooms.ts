import { ChatChannel } from '#proxy/proto/ChatProto';
import { cardOf, type Person, type Realm } from '../people/index';
import type { Said } from './talk';

/** Where what is said in a channel is kept, and who reads it there. */
export interface Room {
  readonly realm: Realm;
  /** Nothing: the two who talk with each other keep it themselves. */
  readonly name?: string;
  reads(person: Person, line: Said): boolean;
}

const guildOf = (person: Person): number => cardOf(person).guild?.id ?? 0;

const rooms: Partial<Record<ChatChannel, (person: Person) => Room | undefined>> = {
  [ChatChannel.EChatChannelTypeWorld]: ({ world }) => ({
    realm: { world, server: undefined },
    name: 'world',
    reads: () => true,
  }),
  [ChatChannel.SameServer]: ({ world, server }) => ({
    realm: { world, server },
    name: 'server',
    reads: (other) => other.server === server,
  }),
  [ChatChannel.EChatChannelTypeGuild]: (person) => {
    const id = guildOf(person);
    if (!id) return undefined;
    return { realm: person, name: `guild${id}`, reads: (other) => guildOf(other) === id };
  },
  [ChatChannel.EChatChannelTypePrivate]: ({ world }) => ({
    realm: { world, server: undefined },
    reads: ({ role }, { from, to }) => role.id === from || role.id === to,
  }),
};

/** The channels that anybody can speak in. */
export const channels = Object.keys(rooms).map(Number) as ChatChannel[];

/** Nothing where this person has no place, as without a guild in its channel. */
export const roomOf = (person: Person, channel: ChatChannel): Room | undefined => rooms[channel]?.(person);
