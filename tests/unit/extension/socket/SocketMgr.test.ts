import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { RequestGate } from '#extension/socket/RequestGate';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { Protocol } from '#proxy/define/Protocol';
import * as HeroProto from '#proxy/proto/HeroProto';
import * as RuneProto from '#proxy/proto/RuneProto';
import { clock } from '#runtime/Clock';
import { QuickLZ } from '#runtime/codec/QuickLZ';
import { BufferUtils } from '#runtime/codec/wire/BufferUtils';
import { LogMgr } from '#runtime/LogMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { writeReply } from '#server/socket/frames';

const { GetHeroInfoR_Hero_S2C: Reply, GetHeroPutOnInfoR_Hero_S2C: OtherReply } = HeroProto;

let socket: SocketMgr;
/** How requests end, what the stores hear, and what has left. */
let ends: unknown[];
let heard: string[];
let sent: number;

beforeEach(() => {
  clock.takeOver();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  vi.spyOn(LogMgr, 'logWarning').mockReturnValue();
  vi.spyOn(LogMgr, 'logError').mockReturnValue();
  socket = new SocketMgr();
  [ends, heard, sent] = [[], [], 0];
  const line = { url: 'ws://here', readyState: 1, send: () => sent++, close() {} };
  socket.openSocket = () => line as unknown as WebSocket;
  const Launcher = class {
    init(): void {
      const { messages } = Protocol.of(HeroProto);
      for (const { module, cmd, name, type } of messages)
        socket.register(module, cmd, name, type, undefined, () => heard.push(name));
    }
  };
  socket.init('ws://here', Launcher);
  socket.connect();
  ask();
});
afterEach(() => socket.close());

function ask(type = HeroProto.GetHeroInfo_Hero_C2S): void {
  const { module, cmd } = Protocol.infoOf(type);
  const waiter = new RequestWaiter(
    () => ends.push('reply'),
    ({ reason }) => ends.push(reason),
  );
  socket.send(module, cmd, undefined, [waiter]);
}

const nothing = new Uint8Array();

/** A reply to the first request, whole unless it is cut somewhere. */
function receive(
  type: new () => object,
  payload: Uint8Array = nothing,
  compressed = false,
  cuts: number[] = [],
  ssid = 1,
): void {
  const { module, cmd } = Protocol.infoOf(type);
  for (const frame of writeReply({ module, cmd, ssid, payload, compressed }, cuts)) socket.receive(frame);
}

async function pass(seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second++) {
    await clock.advance(1000);
    TimeMgr.Ins.onUpdate(1);
  }
}

it('a request ends with its own reply, not with another one that bears its number', () => {
  const bytes = BufferUtils.encode(new Reply(), Reply).finish();
  receive(OtherReply, bytes);
  receive(OtherReply, new Uint8Array(8), false, [4]);
  expect([ends, socket.pendingCount]).toEqual([[], 1]);
  receive(Reply, bytes);
  expect([ends, socket.pendingCount]).toEqual([['reply'], 0]);
});

it.each([
  ['a length beyond all replies', new Uint8Array(8 << 20)],
  // An empty hero takes two bytes on the line, and some hundred times as many here.
  ['records without end', new Uint8Array(2 << 20).map((_, i) => (i % 2 ? 0 : 0x12))],
])('a small packed frame that holds %s is refused before it fills the memory', (_name, content) => {
  const packed = QuickLZ.compress(content);
  expect(packed.length).toBeLessThan(256 << 10);
  receive(Reply, packed, true);
  expect(LogMgr.logError).toHaveBeenCalledWith(expect.stringContaining('协议解析发生错误'));
  expect([ends, socket.pendingCount]).toEqual([[], 1]);
});

it.each<[string, () => unknown, heard: string[]]>([
  ['comes a second time', () => receive(Reply), ['GetHeroInfoR']],
  ['comes after its request was given up', () => pass(7), []],
  ['is one of the last line', () => [socket.close(), socket.connect()], []],
])('an answer that %s changes nothing', async (_name, meanwhile, known) => {
  await meanwhile();
  receive(Reply);
  expect(heard).toEqual(known);
});

it('a callback that throws keeps nobody else waiting when the line ends', () => {
  const gate = new RequestGate();
  const { module, cmd } = Protocol.infoOf(HeroProto.GetHeroInfo_Hero_C2S);
  const send = (args: unknown[]) => socket.send(module, cmd, undefined, args);
  gate.ask(send, () => {
    throw new Error('The screen is gone');
  });
  gate.ask(send, ({ reason } = { reason: 'timeout' }) => ends.push(reason), 'other');
  socket.close();
  expect([ends, gate.isBusy]).toEqual([['closed', 'closed'], false]);
});

it('a request that cannot be written leaves its gate open', () => {
  const gate = new RequestGate();
  const send = () => {
    throw new Error('No such field');
  };
  expect(() => gate.ask(send, ({ reason } = { reason: 'timeout' }) => ends.push(reason))).toThrow();
  expect([ends, gate.isBusy]).toEqual([['unsent'], false]);
});

it('what the server tells by itself always counts', () => {
  for (let twice = 0; twice < 2; twice++) receive(HeroProto.HeroInfoP_Hero_S2C, nothing, false, [], 0);
  expect(heard).toEqual(['HeroInfoP', 'HeroInfoP']);
});

it('tells of each request that nobody has answered in time, but not of those whose line has ended', async () => {
  const lost: string[] = [];
  socket.onLost = ({ module, cmd }) => lost.push(Protocol.find(module, cmd)?.name ?? '');
  await pass(7);
  ask();
  socket.close();
  expect([ends, lost]).toEqual([['timeout', 'closed'], ['GetHeroInfo']]);
});

it.each<[string, () => unknown, ends: string[], sent: number]>([
  ['leave in their order once he is in', () => socket.letIn(() => {}), [], 4],
  ['end when he never comes in', () => pass(7), ['timeout', 'timeout', 'unsent', 'unsent'], 2],
  ['end with the line', () => socket.close(), ['closed', 'closed', 'unsent', 'unsent'], 2],
])('requests made while the player comes in %s', async (_name, then, known, count) => {
  const { module, cmd } = Protocol.infoOf(Reply);
  socket.setIgnoreHook(module, cmd);
  socket.isEntering = true;
  // The way in itself never waits.
  ask();
  for (let twice = 0; twice < 2; twice++) ask(HeroProto.GetHeroCommonInfo_Hero_C2S);
  expect(sent).toBe(2);
  await then();
  expect([[...ends].sort(), sent]).toEqual([known, count]);
});

it('what the server says before the code that takes it is there waits for it, in its order, also when that was lost', async () => {
  const { id, messages } = Protocol.of(RuneProto);
  let tries = 0;
  socket.addLoader(id, async () => {
    if (++tries === 1) throw new Error('on purpose');
    for (const { module, cmd, name, type } of messages)
      socket.register(module, cmd, name, type, undefined, () => heard.push(name));
  });
  const push = (type: new () => object) => receive(type, nothing, false, [], 0);
  push(RuneProto.PushRuneListP_Rune_S2C);
  await pass(1);
  push(RuneProto.PutOnRuneR_Rune_S2C);
  push(HeroProto.HeroInfoP_Hero_S2C);
  expect(heard, 'what is for others goes past it').toEqual(['HeroInfoP']);
  await pass(5);
  expect(heard).toEqual(['HeroInfoP', 'PushRuneListP', 'PutOnRuneR']);
});
