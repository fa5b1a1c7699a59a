import { ConstLO } from '#config/table/ConstLO';
import { BroadcastLO } from '#config/table/messages';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import type { HttpCallback } from '#extension/http/HttpMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { PopMgr } from '#framework/view/PopMgr';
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
import { holds, insert, isApart, trim } from './messageLists';

export { ChatModuleEventType };

/** An announcement that the home screen has still to show. */
export interface ChatBroadcastPopInfoVo {
  readonly info: ChatEntry;
}

interface Partner extends Pick<ChatListInfo_Chat_S2C, 'playerId' | 'dt'> {
  /** As he was when he last said something. */
  readonly baseInfo?: BaseInfo_GameDef_S2C;
}

const CHANNELS = 10;
/** So many messages of a channel are kept, in private of each partner. Older ones come when somebody reads back. */
const MOST_KEPT = 300;
/** Announcements that wait for their turn on the home screen. Older ones are no news by then. */
const MOST_WAITING = 10;

/** What a reader hears when he asks for older messages. */
export enum OlderMessages {
  /** They are on their way. */
  Asked = 1,
  None = 2,
}

/** What is said in the channels, and by whom. */
@MVCRegister
export class ChatModule extends BaseModule<ChatEvents> {
  static get Ins(): ChatModule {
    return single(ChatModule);
  }

  readonly maxPrivatePlayerNum = 20;
  /** By channel, each in the order of time. */
  readonly m_MessageList = new List<List<ChatEntry>>();
  readonly m_PrivatePlayerList = new List<Partner>();
  m_serverBlackList = new List<number>();
  readonly broadcastPopInfoQueue = new List<ChatBroadcastPopInfoVo>();
  /** The oldest message that was asked from, by channel; its page may still be on its way. */
  private readonly askedFrom = new Map<ChatChannel, { msgId: number; isPending: boolean }>();
  /** The channel in which somebody reads what is long past. Nothing is taken from him. */
  private readChannel = ChatChannel.Zero;

  override onLoad(): void {
    hearChatServer(this);
  }

  override onEnterGame(): void {
    for (let channel = 0; channel < CHANNELS; channel++) this.m_MessageList.add(new List<ChatEntry>());
    if (!SDKMgr.Ins.getPerformConfig(PerformType.CloseWorldChat, 1))
      this.ask(ChatChannel.EChatChannelTypeWorld);
    this.ask(ChatChannel.EChatChannelTypeGuild);
  }

  override onExitGame(): void {
    this.m_MessageList.clear();
    this.m_PrivatePlayerList.clear();
    this.m_serverBlackList = new List<number>();
    this.broadcastPopInfoQueue.clear();
    this.askedFrom.clear();
    this.readChannel = ChatChannel.Zero;
  }

  // --- what the server tells ---

  /** A page of a channel, newer or older than what is held. */
  SetMessageList(request: GetChatList_Chat_C2S | undefined, messages: Iterable<SChatMsg_Chat_S2C>): void {
    const list = request && this.GetMessageList(request.channelType);
    if (!list) return;
    const page = Array.from(messages, toEntry);
    // The line was down for so long that something between them would be missing for ever.
    if (isApart(list, page)) list.clear();
    const fresh: ChatEntry[] = [];
    for (const entry of page) {
      if (holds(list, entry)) continue;
      insert(list, entry);
      fresh.push(entry);
    }
    this.dispatchEvent(ChatModuleEventType.UpdateMessageList, request, fresh);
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
      if (this.broadcastPopInfoQueue.length > MOST_WAITING) this.broadcastPopInfoQueue.removeAt(0);
      this.showBroadcastMsg();
    }
    this.dispatchEvent(ChatModuleEventType.NewMsg, entry);
  }

  /** The player has joined or left a guild: its channel is another one now. */
  changeGuild(): void {
    const channel = ChatChannel.EChatChannelTypeGuild;
    this.GetMessageList(channel)?.clear();
    this.askedFrom.delete(channel);
    this.ask(channel);
  }

  // --- messages ---

  /** Nothing outside the game. Callers only read it. */
  GetMessageList(channel: ChatChannel): List<ChatEntry> | undefined {
    return this.m_MessageList.get(channel);
  }

  /** What was said in a channel, but for those whom nobody hears. */
  heardIn(channel: ChatChannel): ChatEntry[] {
    return [...(this.GetMessageList(channel) ?? [])].filter((entry) => this.isShown(entry));
  }

  /** What a list of a channel shows, or of the talk with one partner, with the announcements that belong there. */
  getDataProvider(channel: ChatChannel, partner = 0): ChatEntry[] {
    const own = [...(this.GetMessageList(channel) ?? [])];
    const entries =
      channel === ChatChannel.EChatChannelTypePrivate
        ? own.filter((entry) => isWith(entry, partner))
        : [...this.announcementsIn(channel), ...own];
    const most = Math.trunc(Number(ConstLO.get('SystemMessageShowMax')?.constValue)) || 1;
    return entries
      .filter((entry) => this.isShown(entry))
      .sort((a, b) => dtOf(a) - dtOf(b))
      .slice(-most);
  }

  /** Whether the player and the server let its sender speak. */
  isShown({ info: { fromPlayer } }: ChatEntry): boolean {
    if (!fromPlayer) return true;
    return !chatTies.isBlocked(fromPlayer.playerId) && !this.isInServerBlackList(fromPlayer.playerId);
  }

  isInServerBlackList(playerId: number): boolean {
    return this.m_serverBlackList.contains(playerId);
  }

  /** Asks for the messages before the oldest one that is held. */
  askOlder(channel: ChatChannel): OlderMessages {
    const msgId = Number(this.GetMessageList(channel)?.[0]?.info.msgId) || 0;
    const asked = this.askedFrom.get(channel);
    if (asked?.msgId === msgId) return asked.isPending ? OlderMessages.Asked : OlderMessages.None;
    const asking = { msgId, isPending: true };
    this.askedFrom.set(channel, asking);
    const forget = () => {
      if (this.askedFrom.get(channel) === asking) this.askedFrom.delete(channel);
    };
    const settle = () => {
      asking.isPending = false;
      // An empty channel has no end that one could come to.
      if (!msgId) forget();
    };
    this.ask(channel, msgId, new RequestWaiter(settle, forget));
    return OlderMessages.Asked;
  }

  /** Somebody reads what is long past in a channel: it keeps all that it has until he comes back, or with `Zero`. */
  set reading(channel: ChatChannel) {
    const before = this.readChannel;
    if (channel === before) return;
    this.readChannel = channel;
    if (before) this.trimChannel(before);
  }

  /** The latest messages of a channel, or those before one. */
  ask(channelType: ChatChannel, msgId = 0, ...args: unknown[]): void {
    const request = Object.assign(new GetChatList_Chat_C2S(), { channelType, msgId });
    ChatProxy.Ins.GetChatListRequest(request, [request, ...args]);
  }

  /** The message comes back with the others. `onUnsent`: there was no line, which the player has been told. */
  send(message: Partial<SendMessage_Chat_C2S>, onUnsent?: () => void): void {
    const waiter = new RequestWaiter(undefined, ({ reason }) => {
      if (reason !== 'unsent') return;
      PopMgr.Ins.show(i18n('请求失败，请重试'));
      onUnsent?.();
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

  /** Puts a partner away; he comes back with his next word. */
  removePartner(tPlayerId: number): void {
    ChatProxy.Ins.RemoveChatListRequest({ tPlayerId }, [tPlayerId]);
  }

  /** The card of somebody whom the client knows. */
  getPlayerBaseInfo(playerId: number): BaseInfo_GameDef_S2C | undefined {
    const players = PlayerModule.Ins;
    const card = players.publicPlayerData.get(players.getPlayerDataKey(playerId))?.info;
    return card?.baseInfo ?? this.m_PrivatePlayerList.find((each) => each.playerId === playerId)?.baseInfo;
  }

  /** Follows a link in a message. */
  chatLinkJump(link: readonly unknown[]): void {
    try {
      followLink(link);
    } catch (error) {
      this.logError('A link in the chat leads nowhere', error);
    }
  }

  // --- announcements on the home screen ---

  showBroadcastMsg(): void {
    if (this.broadcastPopInfoQueue.length) this.dispatchEvent(ChatModuleEventType.ShowBroadcastMsg);
  }

  /** Asks the platform's service about a text that others will read. */
  sensitiveCheck(content: string, done: HttpCallback, args: unknown[] = []): void {
    sensitiveCheck(content, done, args);
  }

  /** Those of the system's channel are shown in others, too, as their rows tell. */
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
    const isCut = trim(list, MOST_KEPT, partner ? (entry) => isWith(entry, partner) : undefined);
    if (isCut) this.askedFrom.delete(channel);
  }

  private notePartner({ fromPlayer, toPlayer, sendDt }: SChatMsg_Chat_S2C): void {
    const isOwn = fromPlayer?.playerId === PlayerModule.Ins.playerInfo?.playerId;
    const baseInfo = isOwn ? toPlayer : fromPlayer;
    const playerId = baseInfo?.playerId;
    if (!playerId) return;
    const partner = { playerId, dt: sendDt, baseInfo };
    const partners = this.m_PrivatePlayerList;
    const place = partners.findIndex((each) => each.playerId === playerId);
    if (place < 0) partners.add(partner);
    else partners[place] = partner;
    if (partners.length <= this.maxPrivatePlayerNum) return;
    // Whoever has only been heard in the world makes way first.
    const talks = this.GetMessageList(ChatChannel.EChatChannelTypePrivate);
    const stranger = partners.findIndex(({ playerId }) => !talks?.some((entry) => isWith(entry, playerId)));
    partners.removeAt(Math.max(0, stranger));
  }
}

const toEntry = (info: SChatMsg_Chat_S2C): ChatEntry => ({ info, textFlow: getTextFlow(info), type: 0 });

/** With whom the player talks there. */
function partnerOf({ info: { fromPlayer, toPlayer } }: ChatEntry): number {
  const own = PlayerModule.Ins.playerInfo?.playerId;
  return (fromPlayer?.playerId === own ? toPlayer : fromPlayer)?.playerId ?? 0;
}

/** Whether a private message is from or to this player. */
export const isWith = ({ info: { fromPlayer, toPlayer } }: ChatEntry, partner: number): boolean =>
  fromPlayer?.playerId === partner || toPlayer?.playerId === partner;
