import { constNumber } from '#config/constants';
import * as ChatProto from '#proxy/proto/ChatProto';
import { ChatChannel } from '#proxy/proto/ChatProto';
import { demand, ErrorCode } from '../ErrorCode';
import { answerAll, answerPrivately } from '../game/chat/neighbours';
import { lastPrivateWords, pageOf, say } from '../game/chat/talk';
import { answerMates } from '../game/guild/talk';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { part } from '../game/part';
import { person } from '../game/people/index';

const MAX_PARTNERS = 20;

/** Times at which the player added and removed chat partners, by the partner's id. */
const own = part('Chat', () => ({
  added: {} as Record<number, number>,
  removed: {} as Record<number, number>,
}));

/** The player's private chat partners, the latest first. Removed ones return with their next message. */
function partnersOf(player: Player) {
  const { added, removed } = own(player);
  const last = new Map(Object.entries(added).map(([id, dt]) => [Number(id), dt]));
  for (const [id, dt] of lastPrivateWords(player)) last.set(id, Math.max(dt, last.get(id) ?? 0));
  const partners = [...last].filter(([id, dt]) => dt > (removed[id] ?? 0) && person(player.world, id));
  return partners
    .sort(([, a], [, b]) => b - a)
    .slice(0, MAX_PARTNERS)
    .map(([playerId, dt]) => ({ playerId, dt }));
}

/** Maximum length of a message. The client limits its input by the same table row. */
const maxLength = () => constNumber('contentLengthLimit', 24);

export default handlers(ChatProto, {
  GetChatList(player, { channelType, msgId }) {
    const chatList = channelType === ChatChannel.EChatChannelTypePrivate ? partnersOf(player) : [];
    return { messageList: pageOf(player, channelType, msgId), chatList };
  },

  SendMessage(player, { channelType, playerId, content = '' }) {
    demand(content.trim() && content.length <= maxLength());
    const isPrivate = channelType === ChatChannel.EChatChannelTypePrivate;
    demand(!isPrivate || (playerId !== player.id && person(player.world, playerId)));
    // The request's `params` are ignored, since only the server may add links.
    const isSaid = say(player, channelType, content, isPrivate ? { to: playerId } : {});
    demand(isSaid, ErrorCode.NoGuild);
    if (isPrivate) answerPrivately(player, playerId, content);
    else if (channelType === ChatChannel.EChatChannelTypeWorld) answerAll(player, content);
    else if (channelType === ChatChannel.EChatChannelTypeGuild) answerMates(player, content);
    return {};
  },

  AddChatList(player, { tPlayerId }) {
    demand(tPlayerId !== player.id && person(player.world, tPlayerId));
    const state = own(player);
    const added = Object.entries({ ...state.added, [tPlayerId]: player.world.now });
    state.added = Object.fromEntries(added.sort(([, a], [, b]) => b - a).slice(0, MAX_PARTNERS));
    delete state.removed[tPlayerId];
    return { chatList: partnersOf(player) };
  },

  RemoveChatList(player, { tPlayerId }) {
    const state = own(player);
    delete state.added[tPlayerId];
    // Only partners with messages have to be remembered, since those would list them again.
    const messages = lastPrivateWords(player);
    const removed = { ...state.removed, [tPlayerId]: player.world.now };
    state.removed = Object.fromEntries(Object.entries(removed).filter(([id]) => messages.has(Number(id))));
    return { chatList: partnersOf(player) };
  },

  ReadMsg: () => ({}),
  // This server mutes no players.
  GetServerBlackList: () => ({}),
});
