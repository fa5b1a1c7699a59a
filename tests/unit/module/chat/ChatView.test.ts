import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TouchType } from '#engine/input/EventTouch';
import { Node } from '#engine/scene/Node';
import { EditBox } from '#engine/text/edit/EditBox';
import { HttpMgr } from '#extension/http/HttpMgr';
import { failAll, type RequestFailure } from '#extension/socket/RequestWaiter';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ChatEntry } from '#module/chat/ChatEntry';
import { ChatModule, ChatModuleEventType } from '#module/chat/ChatModule';
import { chatTies } from '#module/chat/chatTies';
import { GuildChatItemComp } from '#module/chat/items/GuildChatItemComp';
import { TalkList } from '#module/chat/items/TalkList';
import { ChatMinMsgView } from '#module/chat/view/ChatMinMsgView';
import { ChatView } from '#module/chat/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { ChatChannel, GetChatList_Chat_C2S, SChatMsg_Chat_S2C } from '#proxy/proto/ChatProto';
import { clock } from '#runtime/Clock';
import type { Dictionary } from '#runtime/Dictionary';
import { fillTable, find, openStage, show, tap, tapAt } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const { EChatChannelTypeWorld: World } = ChatChannel;
const OWN = 7;
fillTable(ConstLO, [{ key: 'contentLengthLimit', constValue: '36' }]);

const chat = ChatModule.Ins;
let line: FakeLine;
let toasts: string[];
let switches: Partial<Record<PerformType, unknown>>;
let checks: { text: string; answer: (isFine?: boolean) => void }[];

beforeEach(() => {
  openStage();
  line = new FakeLine();
  toasts = [];
  checks = [];
  switches = { [PerformType.CloseWorldChat]: 0 };
  for (const method of ['show', 'addMidMsg'] as const)
    vi.spyOn(PopMgr.Ins, method).mockImplementation((text) => void toasts.push(text));
  vi.spyOn(SDKMgr.Ins, 'getPerformConfig').mockImplementation(
    ((type: PerformType, usual: unknown) => switches[type] ?? usual) as never,
  );
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: OWN } as never);
  vi.spyOn(HttpMgr.Ins, 'get').mockImplementation((_address, done, params) => {
    const evil_type = (isFine: boolean) => (isFine ? 100 : 1);
    const answer = (isFine = true) =>
      done?.(undefined, JSON.stringify({ code: 200, data: { evil_type: evil_type(isFine) } }));
    checks.push({ text: String((params as Dictionary<string, string>).get('content')), answer });
  });
  chat.onEnterGame();
});
afterEach(async () => {
  UIMgr.Ins.close(ChatView, false);
  chat.onExitGame();
  await clock.advance(0);
  vi.restoreAllMocks();
});

const message = (msgId: number, from = 8) =>
  Object.assign(new SChatMsg_Chat_S2C(), {
    msgId,
    sendDt: msgId,
    channelType: World,
    // Every third message needs a second line.
    content: msgId % 3 ? `message ${msgId}` : `${msgId} is a message that needs more than a line`,
    fromPlayer: { playerId: from, name: 'Bob' },
    broadcastId: 0,
  }) as SChatMsg_Chat_S2C;
/** A message whose text is a link. */
const guildMessage = (msgId: number): ChatEntry => ({
  info: Object.assign(message(msgId, 100 + msgId), { channelType: ChatChannel.EChatChannelTypeGuild }),
  textFlow: `<on click="onLinkJump" param="[${msgId}]">message ${msgId}</on>`,
  type: 0,
});
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i);
async function push(...ids: readonly number[]): Promise<void> {
  for (const id of ids) chat.AddNewMsg(message(id));
  await clock.advance(50);
}
async function open(): Promise<void> {
  await show(ChatView);
  await clock.advance(500);
}

const list = () => find('chat_scr').getComponent(TalkList)!;
const rowId = (row: Node) => Number(row.getComponent(GuildChatItemComp)?.data.chatData.info.msgId);
/** Visible messages by id, with the distance from the list's upper edge to each. */
function visibleRows(): Map<number, number> {
  const { node, view } = list();
  const rows = view.content.children.filter((row) => row.active && row.getComponent(GuildChatItemComp));
  const top = (row: Node) => Math.round(node.height / 2 - (view.content.y + row.y));
  const seen = rows.map((row) => [rowId(row), top(row)] as const);
  return new Map(seen.filter(([, y]) => y > -80 && y < node.height).sort(([a], [b]) => a - b));
}
const newest = () => [...visibleRows().keys()].at(-1);

it('visible messages stay in place while a thousand older ones load and new ones arrive', async () => {
  await push(...range(2000, 2059));
  await open();
  expect(newest()).toBe(2059);
  let next = 2060;
  for (let oldest = 2000; oldest > 1000; oldest -= 50) {
    list().view.scrollToTop();
    await clock.advance(50);
    list().view.contentPosition = { x: 0, y: -40 };
    list().node.emit(TouchType.TOUCH_END, {} as never);
    await clock.advance(10);
    const before = visibleRows();
    const [, request, args] = line.sent.at(-1)! as [string, { msgId: number }, unknown[]];
    expect(request.msgId).toBe(oldest);
    await push(next++);
    chat.SetMessageList(
      request as never,
      range(oldest - 50, oldest).map((id) => message(id)),
    );
    for (const arg of args) (arg as { reply?: (m: object) => void }).reply?.({});
    await clock.advance(10);
    const after = visibleRows();
    for (const [id, y] of before) expect([id, Math.abs((after.get(id) ?? 1e9) - y) < 2]).toEqual([id, true]);
    expect(find('new_msg_tip').active).toBe(true);
  }
  expect(chat.GetMessageList(World)?.length).toBe(1080);
  const rows = list().view.content.children.length;
  expect(rows).toBeLessThan(40);
  tap('new_msg_tip');
  await clock.advance(400);
  expect([newest(), find('new_msg_tip').active]).toEqual([next - 1, false]);
  // Old messages are dropped once the player is back at the end of the list.
  await push(next);
  expect([chat.GetMessageList(World)?.length, newest()]).toEqual([300, next]);
});

it('scrolls to a new message if the list is at its end, and always to the player’s own', async () => {
  await push(...range(1, 30));
  await open();
  await push(31);
  await clock.advance(300);
  expect([newest(), find('new_msg_tip').active]).toEqual([31, false]);
  list().view.scrollToTop();
  await push(32);
  expect([newest() !== 32, find('new_msg_tip').active]).toEqual([true, true]);
  chat.AddNewMsg(message(33, OWN));
  await clock.advance(400);
  expect(newest()).toBe(33);
});

it.each([
  ['while the list still moves', 50],
  ['after it has moved', 250],
])(
  'a tap on a head or a link counts for the message that was there before another one arrived: %s',
  async (_, delay) => {
    vi.spyOn(chatTies.guild, 'isMember').mockReturnValue(true);
    const entries = range(1, 30).map(guildMessage);
    vi.spyOn(chat, 'visibleMessages').mockImplementation(() => [...entries]);
    const tapped: unknown[] = [];
    vi.spyOn(chat, 'chatLinkJump').mockImplementation(([id]) => tapped.push(`link ${id}`) > 0);
    await open();
    find('tabbar').getComponent(TabBarComponent)!.setIndex(1);
    await clock.advance(500);
    vi.spyOn(UIMgr.Ins, 'open').mockImplementation((_name, _layer, data) => void tapped.push(data));
    const row = list().view.content.children.find((row) => row.active && rowId(row) === 28)!;
    for (const part of ['playerHead_node', 'content_lb']) {
      const node = row.find(part)!;
      const place = node.toWorld({
        x: (0.5 - node.anchorX) * node.width,
        y: (0.5 - node.anchorY) * node.height,
      });
      const next = guildMessage(entries.length + 1);
      entries.push(next);
      chat.dispatchEvent(ChatModuleEventType.NewMsg, next);
      await clock.advance(delay);
      tapAt(place, clock.now() / 1000);
      await clock.advance(1000);
      const { view } = list();
      expect(view.getScrollOffset().y).toBe(view.getMaxScrollOffset().y);
    }
    expect(tapped).toEqual([expect.objectContaining({ playerId: 128 }), 'link 28']);
  },
);

it('shows messages that arrived while it was closed', async () => {
  await push(...range(1, 30));
  await open();
  UIMgr.Ins.close(ChatView, false);
  await push(31, 32);
  await open();
  expect(newest()).toBe(32);
});

const type = (text: string) => {
  find('input_edt').getComponent(EditBox)!.string = text;
};
const typed = () => find('input_edt').getComponent(EditBox)!.string;
const sent = () =>
  line.requests('SendMessage').map(([, message]) => (message as { content: string }).content);

it('messages of a blocked player disappear at once', async () => {
  chat.AddNewMsg(message(1, 8));
  chat.AddNewMsg(message(2, 9));
  await open();
  const { isBlocked } = chatTies;
  chatTies.isBlocked = (id) => id === 8;
  PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.TiesUpdate);
  await push(4);
  expect([...visibleRows().keys()]).toEqual([2]);
  chatTies.isBlocked = isBlocked;
});

it('sends at most one message every five seconds', async () => {
  await open();
  tap('send_btn');
  expect(toasts.splice(0)).toEqual(['不能发送空消息']);
  type('one');
  tap('send_btn');
  expect([sent(), typed()]).toEqual([['one'], '']);
  await clock.advance(2000);
  type('two');
  tap('send_btn');
  expect([sent(), typed(), toasts]).toEqual([['one'], 'two', ['口舌干燥的，请休息3秒']]);
  await clock.advance(3000);
  tap('send_btn');
  expect(sent()).toEqual(['one', 'two']);
});

it.each<[string, RequestFailure, boolean, string]>([
  ['is refused', { reason: 'refused', err: 1 }, false, ''],
  ['gets lost with the connection', { reason: 'closed' }, false, 'hello'],
  ['arrives although its answer gets lost', { reason: 'timeout' }, true, ''],
])('when a message %s, the input holds what has to be sent again', async (_, failure, isThere, left) => {
  // The same words were sent before.
  chat.AddNewMsg(Object.assign(message(1, OWN), { content: 'hello' }));
  await clock.advance(5000);
  await open();
  type('hello');
  tap('send_btn');
  failAll(line.sent.at(-1)![2], failure);
  if (isThere) chat.AddNewMsg(Object.assign(message(2, OWN), { content: 'hello' }));
  LostAnswers.Ins.onReloaded();
  expect(typed()).toBe(left);
  type('');
});

it('has the platform check one message at a time, and keeps refused text and text typed meanwhile', async () => {
  switches[PerformType.ChatDetect] = 1;
  await clock.advance(5000);
  await open();
  type('rude');
  tap('send_btn');
  tap('send_btn');
  expect(checks.map(({ text }) => text)).toEqual(['rude']);
  checks[0].answer(false);
  expect([sent(), typed(), toasts]).toEqual([[], 'rude', ['存在敏感词汇，发送失败']]);
  type('kind');
  tap('send_btn');
  type('kind, and more');
  checks[1].answer();
  expect([sent(), typed()]).toEqual([['kind'], 'kind, and more']);
});

it('only guild members can open the guild channel', async () => {
  await push(1);
  await open();
  const tabs = find('tabbar').getComponent(TabBarComponent)!;
  tabs.setIndex(1);
  expect([tabs.currentIndex, newest(), toasts]).toEqual([0, 1, ['您尚未加入联盟']]);
  chatTies.guild = { ...chatTies.guild, isMember: () => true };
  tabs.setIndex(1);
  await clock.advance(50);
  expect([tabs.currentIndex, newest()]).toEqual([1, undefined]);
  const page = new GetChatList_Chat_C2S();
  page.channelType = ChatChannel.EChatChannelTypeGuild;
  chat.SetMessageList(page, []);
  expect([UIMgr.Ins.isOpen(ChatView), toasts.splice(0)]).toEqual([true, ['您尚未加入联盟']]);
  // The guild expels the player, which makes the store request the channel again.
  chatTies.guild = { ...chatTies.guild, isMember: () => false };
  chat.SetMessageList(page, []);
  await clock.advance(500);
  expect([UIMgr.Ins.isOpen(ChatView), toasts]).toEqual([false, ['您已不是联盟成员']]);
});

it('a tap on the home screen’s line opens the chat, also on the name of a hero, which leads nowhere', async () => {
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true } as never);
  const words = '<u><on click="onLinkJump" param="[2,41000601,4]">A hero with a very long name</on></u>';
  vi.spyOn(chat, 'visibleMessages').mockReturnValue([{ info: message(1), textFlow: words, type: 0 }]);
  const place = new Node('home line');
  UIMgr.Ins.getLayer(UILayerType.View)?.addChild(place);
  const home = new ChatMinMsgView();
  home.init(place);
  home.show();
  await vi.waitFor(async () => {
    await clock.advance(50);
    find('rich_txt');
  });
  await clock.advance(50);
  // Its place is that of its upper left corner.
  const middle = find('rich_txt').toWorld({ x: 60, y: -14 });
  tapAt(middle);
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(ChatView)).toBe(true);
  home.dispose();
  place.destroy();
});
