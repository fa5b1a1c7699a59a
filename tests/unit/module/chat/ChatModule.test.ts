import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { BroadcastLO } from '#config/table/messages';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { type RequestWaiter, tellWaiters } from '#extension/socket/RequestWaiter';
import { ChatModule, ChatModuleEventType, OlderMessages } from '#module/chat/ChatModule';
import { chatTies } from '#module/chat/chatTies';
import { PlayerModule } from '#module/player/PlayerModule';
import {
  ChatChannel,
  type GetChatList_Chat_C2S,
  GetChatListR_Chat_S2C,
  NewMessageP_Chat_S2C,
  RemoveChatListR_Chat_S2C,
  SChatMsg_Chat_S2C,
} from '#proxy/proto/ChatProto';
import { fillTable } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const {
  EChatChannelTypeWorld: World,
  EChatChannelTypeGuild: Guild,
  EChatChannelTypePrivate: Private,
} = ChatChannel;
const { EChatChannelTypeSystem: System, SameServer } = ChatChannel;
const OWN = 7;

fillTable(ConstLO, [{ key: 'SystemMessageShowMax', constValue: '5' }]);
const row = (id: number, channel: readonly number[], show: number) => {
  return { id, content: `news ${id}`, param: '', colorOffect: '', channel: JSON.stringify(channel), show };
};
fillTable(BroadcastLO, [row(2, [World, System], 3), row(3, [Guild], 2)]);

const chat = ChatModule.Ins;
let line: FakeLine;
let events: [ChatModuleEventType, unknown[]][] = [];
for (const event of [0, 2, 3, 6] as ChatModuleEventType[])
  chat.addListener(event, (_, values) => events.push([event, values]));
chat.onLoad();

beforeEach(() => {
  line = new FakeLine();
  SDKMgr.Ins.clearCache();
  vi.spyOn(SDKMgr.Ins, 'getPerformConfig').mockImplementation(((type: PerformType, usual: unknown) =>
    type === PerformType.CloseWorldChat ? 0 : usual) as never);
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: OWN } as never);
  chat.onEnterGame();
  events = [];
});
afterEach(() => {
  chat.onExitGame();
  chatTies.isBlocked = () => false;
  vi.restoreAllMocks();
});

const message = (msgId: number, values: object = {}) =>
  Object.assign(new SChatMsg_Chat_S2C(), {
    msgId,
    sendDt: Math.floor(msgId / 10),
    channelType: World,
    content: `${msgId}`,
    fromPlayer: { playerId: 100 + (msgId % 3), name: 'x' },
    broadcastId: 0,
    ...values,
  });
const push = (msgId: number, values?: object) =>
  line.receive(new NewMessageP_Chat_S2C(), { message: message(msgId, values) });
const messageIds = (channel = World) =>
  Array.from(chat.GetMessageList(channel) ?? [], ({ info }) => info.msgId);
/** Answers the last request with these messages. */
function answer(ids: readonly number[]): void {
  const [, , args] = line.sent.at(-1)!;
  const messageList = ids.map((id) => message(id));
  line.receive(new GetChatListR_Chat_S2C(), { messageList }, args);
  tellWaiters(args, (waiter) => waiter.reply({}));
}
const requests = () => line.sent.map(([, message]) => message as GetChatList_Chat_C2S);
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i);

it('requests the newest messages at login, and keeps all in order and without duplicates', () => {
  expect(requests().map(({ channelType, msgId }) => [channelType, msgId])).toEqual([
    [World, 0],
    [Guild, 0],
  ]);
  line.sent.length = 1;
  push(20);
  // Pages list the newest message first. This one holds the pushed message, too.
  answer([20, 19, 18]);
  push(21);
  push(21);
  chat.askOlder(World);
  answer([16, 17, 18, 15]);
  expect(messageIds()).toEqual([15, 16, 17, 18, 19, 20, 21]);
  const pages = events.filter(([event]) => event === ChatModuleEventType.UpdateMessageList);
  expect(pages.map(([, [, entries]]) => (entries as unknown[]).length)).toEqual([2, 3]);
});

it('requests older messages once, and again when the answer is lost', () => {
  push(50);
  const olderRequests = () => requests().filter(({ msgId }) => msgId > 0).length;
  expect([chat.askOlder(World), chat.askOlder(World), olderRequests()]).toEqual([
    OlderMessages.Asked,
    OlderMessages.Asked,
    1,
  ]);
  tellWaiters(line.sent.at(-1)![2], (waiter: RequestWaiter) => waiter.fail({ reason: 'timeout' }));
  expect([chat.askOlder(World), olderRequests()]).toEqual([OlderMessages.Asked, 2]);
  answer([]);
  expect([chat.askOlder(World), olderRequests()]).toEqual([OlderMessages.None, 2]);
});

it('keeps the newest 300 messages, and all while the player reads older ones', () => {
  for (const id of range(1, 350)) push(id);
  expect([messageIds().length, messageIds()[0]]).toEqual([300, 51]);
  chat.reading = World;
  chat.askOlder(World);
  answer(range(21, 50));
  for (const id of range(351, 400)) push(id);
  expect([messageIds().length, messageIds()[0]]).toEqual([380, 21]);
  chat.reading = ChatChannel.Zero;
  expect([messageIds().length, messageIds()[0]]).toEqual([300, 101]);
  // Dropped messages can be requested again.
  expect(chat.askOlder(World)).toBe(OlderMessages.Asked);
});

it('starts over with the newest page if messages are missing before it', () => {
  for (const id of range(1, 5)) push(id);
  chat.ask(World);
  answer(range(5, 9));
  expect(messageIds()).toEqual(range(1, 9));
  chat.ask(World);
  answer(range(40, 45));
  expect(messageIds()).toEqual(range(40, 45));
});

it('a channel shows its messages and announcements, without those of blocked players', () => {
  for (const id of range(1, 4)) push(id);
  push(11, { channelType: System, broadcastId: 2, fromPlayer: undefined });
  push(12, { channelType: System, broadcastId: 3, fromPlayer: undefined });
  push(13, { channelType: System, fromPlayer: undefined });
  push(25, { channelType: SameServer });
  const shown = (channel: ChatChannel) => chat.getDataProvider(channel).map(({ info }) => info.msgId);
  chatTies.isBlocked = (id) => id === 101;
  expect(shown(World)).toEqual([2, 3, 11]);
  expect(shown(SameServer)).toEqual([11, 13]);
  expect(shown(System)).toEqual([11, 12, 13]);
  chatTies.isBlocked = () => false;
  for (const id of range(5, 9)) push(id);
  expect(shown(World)).toEqual([6, 7, 8, 9, 11]);
});

it('announcements show on the home screen, too, unless they are for the chat alone', () => {
  push(1, { broadcastId: 2, fromPlayer: undefined });
  push(2, { broadcastId: 3, fromPlayer: undefined });
  const { ShowBroadcastMsg, NewMsg } = ChatModuleEventType;
  expect(events.map(([event]) => event)).toEqual([ShowBroadcastMsg, NewMsg, NewMsg]);
  expect(chat.broadcastPopInfoQueue.map(({ info }) => info.textFlow)).toEqual([
    '<color=e0bc66>news 2</color>',
  ]);
});

it('lists private chat partners, and drops one whom the player removes', () => {
  push(1, { channelType: Private, fromPlayer: { playerId: 5, name: 'Eve' }, toPlayer: { playerId: OWN } });
  push(2, { channelType: Private, fromPlayer: { playerId: OWN }, toPlayer: { playerId: 5, name: 'Eve' } });
  push(3, { channelType: Private, fromPlayer: { playerId: 6 }, toPlayer: { playerId: OWN } });
  expect(chat.getDataProvider(Private, 5).map(({ info }) => info.msgId)).toEqual([1, 2]);
  expect(chat.GetPrivatePlayerList().map(({ playerId }) => playerId)).toEqual([5, 6]);
  expect(chat.getPlayerBaseInfo(5)?.name).toBe('Eve');
  chat.removePartner(5);
  line.receive(new RemoveChatListR_Chat_S2C(), {}, line.sent.at(-1)![2]);
  expect(chat.GetPrivatePlayerList().map(({ playerId }) => playerId)).toEqual([6]);
  expect(events.at(-1)![0]).toBe(ChatModuleEventType.RemovePrivateTalk);
});

it('a change of guild empties the guild channel and requests the new one', () => {
  push(1, { channelType: Guild });
  line.sent.length = 0;
  chat.changeGuild();
  expect([messageIds(Guild), line.sent.length]).toEqual([[], 1]);
});
