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
let told: [ChatModuleEventType, unknown[]][] = [];
for (const event of [0, 2, 3, 6] as ChatModuleEventType[])
  chat.addListener(event, (_, values) => told.push([event, values]));
chat.onLoad();

beforeEach(() => {
  line = new FakeLine();
  SDKMgr.Ins.clearCache();
  vi.spyOn(SDKMgr.Ins, 'getPerformConfig').mockImplementation(((type: PerformType, usual: unknown) =>
    type === PerformType.CloseWorldChat ? 0 : usual) as never);
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: OWN } as never);
  chat.onEnterGame();
  told = [];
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
const held = (channel = World) => Array.from(chat.GetMessageList(channel) ?? [], ({ info }) => info.msgId);
/** Answers the last question with these messages. */
function answer(ids: readonly number[]): void {
  const [, , args] = line.sent.at(-1)!;
  const messageList = ids.map((id) => message(id));
  line.receive(new GetChatListR_Chat_S2C(), { messageList }, args);
  tellWaiters(args, (waiter) => waiter.reply({}));
}
const questions = () => line.sent.map(([, message]) => message as GetChatList_Chat_C2S);
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i);

it('asks for the newest pages as the game begins, and keeps messages in order, each once', () => {
  expect(questions().map(({ channelType, msgId }) => [channelType, msgId])).toEqual([
    [World, 0],
    [Guild, 0],
  ]);
  line.sent.length = 1;
  push(20);
  // The page lists the newest first, and was made when the push was on its way.
  answer([20, 19, 18]);
  push(21);
  push(21);
  chat.askOlder(World);
  answer([16, 17, 18, 15]);
  expect(held()).toEqual([15, 16, 17, 18, 19, 20, 21]);
  const pages = told.filter(([event]) => event === ChatModuleEventType.UpdateMessageList);
  expect(pages.map(([, [, entries]]) => (entries as unknown[]).length)).toEqual([2, 3]);
});

it('asks once for what came before, and again when the answer is lost', () => {
  push(50);
  const asked = () => questions().filter(({ msgId }) => msgId > 0).length;
  expect([chat.askOlder(World), chat.askOlder(World), asked()]).toEqual([
    OlderMessages.Asked,
    OlderMessages.Asked,
    1,
  ]);
  tellWaiters(line.sent.at(-1)![2], (waiter: RequestWaiter) => waiter.fail({ reason: 'timeout' }));
  expect([chat.askOlder(World), asked()]).toEqual([OlderMessages.Asked, 2]);
  answer([]);
  expect([chat.askOlder(World), asked()]).toEqual([OlderMessages.None, 2]);
});

it('keeps the newest few hundred, and everything while somebody reads back', () => {
  for (const id of range(1, 350)) push(id);
  expect([held().length, held()[0]]).toEqual([300, 51]);
  chat.reading = World;
  chat.askOlder(World);
  answer(range(21, 50));
  for (const id of range(351, 400)) push(id);
  expect([held().length, held()[0]]).toEqual([380, 21]);
  chat.reading = ChatChannel.Zero;
  expect([held().length, held()[0]]).toEqual([300, 101]);
  // What was cut can be read again.
  expect(chat.askOlder(World)).toBe(OlderMessages.Asked);
});

it('after a long silence begins anew with the newest page, so that nothing is missing in between', () => {
  for (const id of range(1, 5)) push(id);
  chat.ask(World);
  answer(range(5, 9));
  expect(held()).toEqual(range(1, 9));
  chat.ask(World);
  answer(range(40, 45));
  expect(held()).toEqual(range(40, 45));
});

it('shows a channel with the news that belong there, without those who are blocked', () => {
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

it('shows news on the home screen, unless they are for the chat alone', () => {
  push(1, { broadcastId: 2, fromPlayer: undefined });
  push(2, { broadcastId: 3, fromPlayer: undefined });
  const { ShowBroadcastMsg, NewMsg } = ChatModuleEventType;
  expect(told.map(([event]) => event)).toEqual([ShowBroadcastMsg, NewMsg, NewMsg]);
  expect(chat.broadcastPopInfoQueue.map(({ info }) => info.textFlow)).toEqual([
    '<color=e0bc66>news 2</color>',
  ]);
});

it('knows its partners, and forgets one whom the player puts away', () => {
  push(1, { channelType: Private, fromPlayer: { playerId: 5, name: 'Eve' }, toPlayer: { playerId: OWN } });
  push(2, { channelType: Private, fromPlayer: { playerId: OWN }, toPlayer: { playerId: 5, name: 'Eve' } });
  push(3, { channelType: Private, fromPlayer: { playerId: 6 }, toPlayer: { playerId: OWN } });
  expect(chat.getDataProvider(Private, 5).map(({ info }) => info.msgId)).toEqual([1, 2]);
  expect(chat.GetPrivatePlayerList().map(({ playerId }) => playerId)).toEqual([5, 6]);
  expect(chat.getPlayerBaseInfo(5)?.name).toBe('Eve');
  chat.removePartner(5);
  line.receive(new RemoveChatListR_Chat_S2C(), {}, line.sent.at(-1)![2]);
  expect(chat.GetPrivatePlayerList().map(({ playerId }) => playerId)).toEqual([6]);
  expect(told.at(-1)![0]).toBe(ChatModuleEventType.RemovePrivateTalk);
});

it('another guild has another channel', () => {
  push(1, { channelType: Guild });
  line.sent.length = 0;
  chat.changeGuild();
  expect([held(Guild), line.sent.length]).toEqual([[], 1]);
});
