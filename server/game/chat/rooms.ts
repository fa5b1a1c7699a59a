import { ChatChannel } from '#proxy/proto/ChatProto';
import { cardOf, everywhere, type Person, type Realm } from '../people/index';
import type { Said } from './talk';

/** Where a channel's messages are stored, and who can read them. */
export interface Room {
  readonly realm: Realm;
  /** Undefined for private messages, which are stored with their two players. */
  readonly name?: string;
  reads(person: Person, line: Said): boolean;
}

const guildOf = (person: Person): number => cardOf(person).guild?.id ?? 0;

const rooms: Partial<Record<ChatChannel, (person: Person) => Room | undefined>> = {
  [ChatChannel.EChatChannelTypeWorld]: ({ world }) => ({
    realm: everywhere(world),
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
    realm: everywhere(world),
    reads: ({ role }, { from, to }) => role.id === from || role.id === to,
  }),
};

/** All channels in which players can write. */
export const channels = Object.keys(rooms).map(Number) as ChatChannel[];

/** The room that a person uses in a channel; undefined without access, such as without a guild. */
export const roomOf = (person: Person, channel: ChatChannel): Room | undefined => rooms[channel]?.(person);
