import { constNumber } from '#config/constants';
import { BroadcastLO } from '#config/table/messages';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import type { HttpCallback } from '#extension/http/HttpMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { PopMgr } from '#framework/view/PopMgr';
import { LostAnswers } from '#module/net/LostAnswers';
import { isMe } from '#module/player/isMe';
import { PlayerModule } from '#module/player/PlayerModule';
import { sensitiveCheck } from '#module/player/sensitiveCheck';
import {
  ChatChannel,
  type ChatListInfo_Chat_S2C,
  GetChatList_Chat_C2S,
  type SChatMsg_Chat_S2C,
  type SendMessage_Chat_C2S,
} from '#proxy/proto/ChatProto';
import { SystemMessageShow } from '#proxy/proto/CommonProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { ChatProxy } from '#proxy/proxy/ChatProxy';
import { PlayerInfoProxy } from '#proxy/proxy/PlayerInfoProxy';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { MVCRegister } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { type ChatEntry, dtOf } from './ChatEntry';
import { type ChatEvents, ChatModuleEventType } from './ChatModuleEventType';
import { followLink } from './chatLinks';
import { getTextFlow } from './chatText';
import { chatTies } from './chatTies';
import { hearChatServer } from './hearChatServer';
import { hasGap, holds, insert, trim } from './messageLists';

export { ChatModuleEventType };

/** An announcement that the home screen has still to show. */
export interface ChatBroadcastPopInfoVo {
  readonly info: ChatEntry;
}

interface Partner extends Pick<ChatListInfo_Chat_S2C, 'playerId' | 'dt'> {
  /** The partner's player data at the time of the last message. */
  readonly baseInfo?: BaseInfo_GameDef_S2C;
}

const CHANNEL_COUNT = 10;
/** Messages kept per channel, or per partner in the private channel. The player can ask for older ones. */
const MAX_MESSAGES = 300;
/** Announcements queued for the home screen; the oldest ones are dropped. */
const MAX_WAITING_ANNOUNCEMENTS = 10;

/** Result of `askOlder`. */
export enum OlderMessages {
  /** Older messages are requested. */
  Asked = 1,
  None = 2,
}

/** Stores the messages of all chat channels and the partners of private talks. */
@MVCRegister
export class ChatModule extends BaseModule<ChatEvents> {
  static get Ins(): ChatModule {
    return single(ChatModule);
  }

  readonly maxPrivatePlayerNum = 20;
  /** Messages by channel, the oldest first. */
  readonly m_MessageList = new List<List<ChatEntry>>();
  readonly m_PrivatePlayerList = new List<Partner>();
  m_serverBlackList = new List<number>();
  readonly broadcastPopInfoQueue = new List<ChatBroadcastPopInfoVo>();
  /** By channel, the last request for older messages: its starting point, and whether the reply is pending. */
  private readonly olderRequests = new Map<ChatChannel, { msgId: number; isPending: boolean }>();
  /** Channel in which the player reads old messages; it isn't trimmed meanwhile. */
  private readChannel = ChatChannel.Zero;

  override onLoad(): void {
    hearChatServer(this);
  }

  override onEnterGame(): void {
    for (let channel = 0; channel < CHANNEL_COUNT; channel++) this.m_MessageList.add(new List<ChatEntry>());
    if (!SDKMgr.Ins.getPerformConfig(PerformType.CloseWorldChat, 1))
      this.ask(ChatChannel.EChatChannelTypeWorld);
    this.ask(ChatChannel.EChatChannelTypeGuild);
  }

  override onExitGame(): void {
    this.m_MessageList.clear();
    this.m_PrivatePlayerList.clear();
    this.m_serverBlackList = new List<number>();
    this.broadcastPopInfoQueue.clear();
    this.olderRequests.clear();
    this.readChannel = ChatChannel.Zero;
  }

  // --- updates from the server ---

  /** Adds a page of messages, newer or older than those in the list. */
  SetMessageList(request: GetChatList_Chat_C2S | undefined, messages: Iterable<SChatMsg_Chat_S2C>): void {
    const list = request && this.GetMessageList(request.channelType);
    if (!list) return;
    const page = Array.from(messages, toEntry);
    // After a long disconnection, the messages between the list and this page are unknown.
    if (hasGap(list, page)) list.clear();
    const added: ChatEntry[] = [];
    for (const entry of page) {
      if (holds(list, entry)) continue;
      insert(list, entry);
      added.push(entry);
    }
    this.dispatchEvent(ChatModuleEventType.UpdateMessageList, request, added);
  }

  AddNewMsg(info: SChatMsg_Chat_S2C): void {
    const list = info.channelType ? this.GetMessageList(info.channelType) : undefined;
    if (!list) return;
    const entry = toEntry(info);
    if (holds(list, entry)) return;
    list.add(entry);
    this.trimChannel(info.channelType, entry);
    this.notePartner(info);
    const show = info.broadcastId ? BroadcastLO.get(info.broadcastId)?.show : undefined;
    if (show !== undefined && show !== SystemMessageShow.ChatChannel) {
      this.broadcastPopInfoQueue.add({ info: entry });
      if (this.broadcastPopInfoQueue.length > MAX_WAITING_ANNOUNCEMENTS)
        this.broadcastPopInfoQueue.removeAt(0);
      this.showBroadcastMsg();
    }
    this.dispatchEvent(ChatModuleEventType.NewMsg, entry);
  }

  /** To be called when the player has joined or left a guild: replaces the guild's messages. */
  changeGuild(): void {
    const channel = ChatChannel.EChatChannelTypeGuild;
    this.GetMessageList(channel)?.clear();
    this.olderRequests.delete(channel);
    this.ask(channel);
  }

  // --- messages ---

  /** Messages of a channel, read-only for callers; undefined while no player is in the game. */
  GetMessageList(channel: ChatChannel): List<ChatEntry> | undefined {
    return this.m_MessageList.get(channel);
  }

  /** Messages of a channel, without those of blocked players. */
  visibleMessages(channel: ChatChannel): ChatEntry[] {
    return [...(this.GetMessageList(channel) ?? [])].filter((entry) => this.isShown(entry));
  }

  /** Latest messages of a channel and its announcements; in the private channel, those with one partner. */
  getDataProvider(channel: ChatChannel, partner = 0): ChatEntry[] {
    const messages = [...(this.GetMessageList(channel) ?? [])];
    const entries =
      channel === ChatChannel.EChatChannelTypePrivate
        ? messages.filter((entry) => isWith(entry, partner))
        : [...this.announcementsIn(channel), ...messages];
    const maxMessages = constNumber('SystemMessageShowMax', 1);
    return entries
      .filter((entry) => this.isShown(entry))
      .sort((a, b) => dtOf(a) - dtOf(b))
      .slice(-maxMessages);
  }

  /** Whether the sender is blocked neither by the player nor by the server. */
  isShown({ info: { fromPlayer } }: ChatEntry): boolean {
    if (!fromPlayer) return true;
    return !chatTies.isBlocked(fromPlayer.playerId) && !this.isInServerBlackList(fromPlayer.playerId);
  }

  isInServerBlackList(playerId: number): boolean {
    return this.m_serverBlackList.contains(playerId);
  }

  /** Requests the messages before the oldest one in the list, once for each of them. */
  askOlder(channel: ChatChannel): OlderMessages {
    const msgId = this.GetMessageList(channel)?.[0]?.info.msgId ?? 0;
    const asked = this.olderRequests.get(channel);
    if (asked?.msgId === msgId) return asked.isPending ? OlderMessages.Asked : OlderMessages.None;
    const asking = { msgId, isPending: true };
    this.olderRequests.set(channel, asking);
    const forget = () => {
      if (this.olderRequests.get(channel) === asking) this.olderRequests.delete(channel);
    };
    const settle = () => {
      asking.isPending = false;
      // An empty channel may get messages later, so the next call asks again.
      if (!msgId) forget();
    };
    this.ask(channel, msgId, new RequestWaiter(settle, forget));
    return OlderMessages.Asked;
  }

  /** Channel in which the player reads old messages: it isn't trimmed until another one, or `Zero`, is set. */
  set reading(channel: ChatChannel) {
    const before = this.readChannel;
    if (channel === before) return;
    this.readChannel = channel;
    if (before) this.trimChannel(before);
  }

  /** Requests the latest messages of a channel, or those before the message `msgId`. */
  ask(channelType: ChatChannel, msgId = 0, ...args: unknown[]): void {
    const request = Object.assign(new GetChatList_Chat_C2S(), { channelType, msgId });
    ChatProxy.Ins.GetChatListRequest(request, [request, ...args]);
  }

  /** The server sends the message back like those of others. `onUnsent` is called if it doesn't arrive. */
  send(message: Partial<SendMessage_Chat_C2S>, onUnsent?: () => void): void {
    const { channelType = ChatChannel.Zero, content } = message;
    const lastId = this.GetMessageList(channelType)?.at(-1)?.info.msgId ?? 0;
    const isSent = () =>
      this.GetMessageList(channelType)?.some(
        ({ info }) => info.msgId > lastId && info.content === content && isMe(info.fromPlayer?.playerId),
      );
    const onReloaded = () => {
      if (isSent()) return;
      PopMgr.Ins.show(i18n('请求失败，请重试'));
      onUnsent?.();
    };
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason === 'unsent') onUnsent?.();
      else if (reason !== 'refused') LostAnswers.Ins.whenReloaded(onReloaded);
    });
    ChatProxy.Ins.SendMessageRequest({ params: '', playerId: 0, teamId: 0, ...message }, [waiter]);
  }

  // --- private talks ---

  GetPrivatePlayerList(): List<Partner> {
    return this.m_PrivatePlayerList;
  }

  SetPrivateChatList(partners: Iterable<Partner> | undefined): void {
    if (!partners) return;
    const known = new Map<number, Partner>();
    for (const partner of partners) {
      if (partner.playerId && !known.has(partner.playerId)) known.set(partner.playerId, partner);
    }
    const newestFirst = [...known.values()].sort((a, b) => (a.dt && b.dt ? b.dt - a.dt : 0));
    this.m_PrivatePlayerList.clear();
    this.m_PrivatePlayerList.addAll(newestFirst.slice(0, this.maxPrivatePlayerNum));
    const playerIds = this.m_PrivatePlayerList.map(({ playerId }) => playerId);
    const strangers = playerIds.filter((id) => !this.getPlayerBaseInfo(id));
    if (strangers.length) PlayerInfoProxy.Ins.GetMultiBasePlayerInfosRequest({ playerIds: strangers }, []);
    this.dispatchEvent(ChatModuleEventType.UpdateChatList);
  }

  deletePrivateChatPlayer(playerId: number): void {
    const place = this.m_PrivatePlayerList.findIndex((partner) => partner.playerId === playerId);
    this.m_PrivatePlayerList.removeAt(place);
  }

  /** Removes a partner from the list; the next message from or to them adds them again. */
  removePartner(tPlayerId: number): void {
    ChatProxy.Ins.RemoveChatListRequest({ tPlayerId }, [tPlayerId]);
  }

  /** Name, level and picture of a player, if the client has them. */
  getPlayerBaseInfo(playerId: number): BaseInfo_GameDef_S2C | undefined {
    const players = PlayerModule.Ins;
    const card = players.publicPlayerData.get(players.getPlayerDataKey(playerId))?.info;
    return card?.baseInfo ?? this.m_PrivatePlayerList.find((each) => each.playerId === playerId)?.baseInfo;
  }

  /** Follows a link in a message. Returns false if nothing stands behind it. */
  chatLinkJump(link: readonly unknown[]): boolean {
    try {
      return followLink(link);
    } catch (error) {
      this.logError('Following a link in the chat failed', error);
      return true;
    }
  }

  // --- announcements on the home screen ---

  showBroadcastMsg(): void {
    if (this.broadcastPopInfoQueue.length) this.dispatchEvent(ChatModuleEventType.ShowBroadcastMsg);
  }

  /** Asks the platform's service whether a text may be shown to other players. */
  sensitiveCheck(content: string, done: HttpCallback, args: unknown[] = []): void {
    sensitiveCheck(content, done, args);
  }

  /** Announcements of the system channel whose table rows name `channel`, too. */
  private announcementsIn(channel: ChatChannel): ChatEntry[] {
    if (channel === ChatChannel.EChatChannelTypeSystem) return [];
    const where = channel === ChatChannel.SameServer ? ChatChannel.EChatChannelTypeSystem : channel;
    const isEverywhere = channel === ChatChannel.SameServer;
    return [...(this.GetMessageList(ChatChannel.EChatChannelTypeSystem) ?? [])].filter(({ info }) => {
      const row = BroadcastLO.get(info.broadcastId);
      return row ? readJson(row.channel).includes(where) : isEverywhere;
    });
  }

  private trimChannel(channel: ChatChannel, newest?: ChatEntry): void {
    const list = this.GetMessageList(channel);
    if (!list || channel === this.readChannel) return;
    const partner = newest && channel === ChatChannel.EChatChannelTypePrivate ? partnerOf(newest) : 0;
    const isCut = trim(list, MAX_MESSAGES, partner ? (entry) => isWith(entry, partner) : undefined);
    if (isCut) this.olderRequests.delete(channel);
  }

  private notePartner({ fromPlayer, toPlayer, sendDt }: SChatMsg_Chat_S2C): void {
    const isOwn = isMe(fromPlayer?.playerId);
    const baseInfo = isOwn ? toPlayer : fromPlayer;
    const playerId = baseInfo?.playerId;
    if (!playerId) return;
    const partner = { playerId, dt: sendDt, baseInfo };
    const partners = this.m_PrivatePlayerList;
    const place = partners.findIndex((each) => each.playerId === playerId);
    if (place < 0) partners.add(partner);
    else partners[place] = partner;
    if (partners.length <= this.maxPrivatePlayerNum) return;
    // Players without private messages are removed first.
    const talks = this.GetMessageList(ChatChannel.EChatChannelTypePrivate);
    const stranger = partners.findIndex(({ playerId }) => !talks?.some((entry) => isWith(entry, playerId)));
    partners.removeAt(Math.max(0, stranger));
  }
}

const toEntry = (info: SChatMsg_Chat_S2C): ChatEntry => ({ info, textFlow: getTextFlow(info), type: 0 });

/** The other player of a private message. */
function partnerOf({ info: { fromPlayer, toPlayer } }: ChatEntry): number {
  return (isMe(fromPlayer?.playerId) ? toPlayer : fromPlayer)?.playerId ?? 0;
}

/** Whether a private message is from or to this player. */
export const isWith = ({ info: { fromPlayer, toPlayer } }: ChatEntry, partner: number): boolean =>
  fromPlayer?.playerId === partner || toPlayer?.playerId === partner;
