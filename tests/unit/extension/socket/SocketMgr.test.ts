import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { EventTouch } from '#engine/input/EventTouch';
import { callWithin } from '#engine/input/TouchDispatcher';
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
/** Results of the requests: "reply", or the reason of the failure. */
let results: unknown[];
/** Names of the messages that were passed to the stores. */
let handled: string[];
/** Number of requests that were sent. */
let sentCount: number;

beforeEach(() => {
  clock.takeOver();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  vi.spyOn(LogMgr, 'logWarning').mockReturnValue();
  vi.spyOn(LogMgr, 'logError').mockReturnValue();
  socket = new SocketMgr();
  [results, handled, sentCount] = [[], [], 0];
  const line = { url: 'ws://here', readyState: 1, send: () => sentCount++, close() {} };
  socket.openSocket = () => line as unknown as WebSocket;
  const Launcher = class {
    init(): void {
      const { messages } = Protocol.of(HeroProto);
      for (const { module, cmd, name, type } of messages)
        socket.register(module, cmd, name, type, undefined, () => handled.push(name));
    }
  };
  socket.init('ws://here', Launcher);
  socket.connect();
  sendRequest();
});
afterEach(() => socket.close());

function sendRequest(type = HeroProto.GetHeroInfo_Hero_C2S): void {
  const { module, cmd } = Protocol.infoOf(type);
  const waiter = new RequestWaiter(
    () => results.push('reply'),
    ({ reason }) => results.push(reason),
  );
  socket.send(module, cmd, undefined, [waiter]);
}

function sendWithCallback(): void {
  const { module, cmd } = Protocol.infoOf(HeroProto.GetHeroInfo_Hero_C2S);
  socket.send(module, cmd, undefined, [() => {}]);
}

const NO_BYTES = new Uint8Array();

/** Receives a reply, by default to the first request. It arrives in parts if `cuts` has offsets in its payload. */
function receive(
  type: new () => object,
  payload: Uint8Array = NO_BYTES,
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

it('a request ends with its own reply, not with another one of the same number', () => {
  const bytes = BufferUtils.encode(new Reply(), Reply).finish();
  receive(OtherReply, bytes);
  receive(OtherReply, new Uint8Array(8), false, [4]);
  expect([results, socket.pendingCount]).toEqual([[], 1]);
  receive(Reply, bytes);
  expect([results, socket.pendingCount]).toEqual([['reply'], 0]);
});

it.each([
  ['more bytes than any reply has', new Uint8Array(8 << 20)],
  // An empty hero takes two bytes in the frame, and hundreds in memory.
  ['records without end', new Uint8Array(2 << 20).map((_, i) => (i % 2 ? 0 : 0x12))],
])('a small packed frame that holds %s is refused before it fills the memory', (_name, content) => {
  const packed = QuickLZ.compress(content);
  expect(packed.length).toBeLessThan(256 << 10);
  receive(Reply, packed, true);
  expect(LogMgr.logError).toHaveBeenCalledWith(expect.stringContaining('协议解析发生错误'));
  expect([results, socket.pendingCount]).toEqual([[], 1]);
});

it.each<[string, () => unknown, heard: string[]]>([
  ['comes a second time', () => receive(Reply), ['GetHeroInfoR']],
  ['comes after its request has timed out', () => pass(7), []],
  ['belongs to the previous connection', () => [socket.close(), socket.connect()], []],
])('an answer that %s changes nothing', async (_name, meanwhile, expected) => {
  await meanwhile();
  receive(Reply);
  expect(handled).toEqual(expected);
});

it('when the connection closes, a callback that throws keeps no other one from being called', () => {
  const gate = new RequestGate();
  const { module, cmd } = Protocol.infoOf(HeroProto.GetHeroInfo_Hero_C2S);
  const send = (args: unknown[]) => socket.send(module, cmd, undefined, args);
  gate.ask(
    send,
    () => {
      throw new Error('The screen is gone');
    },
    'screen',
  );
  gate.ask(send, ({ reason } = { reason: 'timeout' }) => results.push(reason), 'other');
  socket.close();
  expect([results, gate.asked.size]).toEqual([['closed', 'closed'], 0]);
});

it("a request that can't be encoded leaves its gate open", () => {
  const gate = new RequestGate();
  const send = () => {
    throw new Error('No such field');
  };
  expect(() => gate.ask(send, ({ reason } = { reason: 'timeout' }) => results.push(reason))).toThrow();
  expect([results, gate.asked.size]).toEqual([['unsent'], 0]);
});

it('messages that the server sends by itself are always handled', () => {
  for (let twice = 0; twice < 2; twice++) receive(HeroProto.HeroInfoP_Hero_S2C, NO_BYTES, false, [], 0);
  expect(handled).toEqual(['HeroInfoP', 'HeroInfoP']);
});

it('reports each request that has timed out, but not those whose connection was closed', async () => {
  const timedOut: string[] = [];
  socket.onLost = ({ module, cmd }) => timedOut.push(Protocol.find(module, cmd)?.name ?? '');
  await pass(7);
  sendRequest();
  socket.close();
  expect([results, timedOut]).toEqual([['timeout', 'closed'], ['GetHeroInfo']]);
});

it.each<[string, () => unknown]>([
  ['timeout', () => pass(7)],
  [
    'closed',
    () => {
      socket.close();
      socket.connect();
    },
  ],
])(
  'after a lost answer (%s), nothing can be paid again until all data has been loaded anew',
  async (_reason, lose) => {
    const buy = (type: new () => object, uuid: string) => {
      const { module, cmd } = Protocol.infoOf(type);
      const waiter = new RequestWaiter(undefined, (failure) => results.push(failure.reason));
      socket.send(module, cmd, { uuid }, [waiter]);
      return sentCount;
    };
    const { HeroUpStar_Hero_C2S: Star, HeroUpGrade_Hero_C2S: Level } = HeroProto;
    const blocked = vi.fn();
    socket.unknownResults.onBlocked = blocked;
    expect([buy(Star, 'a'), buy(Star, 'a'), buy(Star, 'b')], 'equal requests at the same time').toEqual([
      2, 2, 3,
    ]);
    await lose();
    results.length = 0;
    expect([buy(Star, 'a'), buy(Level, 'a')]).toEqual([3, 3]);
    expect([results, blocked.mock.calls.length]).toEqual([['unsent', 'unsent'], 2]);
    sendRequest();
    expect(sentCount, 'questions are still sent').toBe(4);
    socket.unknownResults.clear();
    expect(buy(Star, 'a')).toBe(5);
  },
);

it.each<[string, send: () => void, isTold: boolean]>([
  ['costs something', () => sendRequest(HeroProto.HeroUpStar_Hero_C2S), true],
  ['refreshes what shows', () => sendRequest(), false],
  ['opens something with the answer', () => sendWithCallback(), true],
])('without a connection, a player whose tap %s is told so: %o', (_effect, send, isTold) => {
  const blocked = vi.fn();
  socket.unknownResults.onBlocked = blocked;
  // Nothing repeats an order by itself, even if it may be repeated.
  const { module, cmd } = Protocol.infoOf(HeroProto.HeroUpStar_Hero_C2S);
  socket.setTraits(module, cmd, { isRepeatable: true, isRapid: false });
  socket.close();
  send();
  expect(blocked, 'without a tap').not.toHaveBeenCalled();
  callWithin({} as EventTouch, send);
  expect(blocked.mock.calls).toEqual(isTold ? [[true]] : []);
});

it.each<[string, () => unknown, ends: string[], sent: number]>([
  ['are sent in their order once that is done', () => socket.letIn(() => {}), [], 4],
  ['fail when that never ends', () => pass(7), ['timeout', 'timeout', 'unsent', 'unsent'], 2],
  ['fail when the connection closes', () => socket.close(), ['closed', 'closed', 'unsent', 'unsent'], 2],
])('requests made while the player enters the game %s', async (_name, then, expected, count) => {
  const { module, cmd } = Protocol.infoOf(Reply);
  socket.setIgnoreHook(module, cmd);
  socket.isEntering = true;
  let cutCount = 0;
  socket.onCut = () => cutCount++;
  // Requests of the login itself never wait.
  sendRequest();
  for (let twice = 0; twice < 2; twice++) sendRequest(HeroProto.GetHeroCommonInfo_Hero_C2S);
  expect(sentCount).toBe(2);
  await then();
  expect([[...results].sort(), sentCount]).toEqual([expected, count]);
  expect(cutCount, 'reported, to be asked again').toBe(expected.filter((end) => end !== 'timeout').length);
});

it('messages wait in their order until the code for them has loaded, also when its first download fails', async () => {
  const { id, messages } = Protocol.of(RuneProto);
  let tries = 0;
  socket.addLoader(id, async () => {
    if (++tries === 1) throw new Error('on purpose');
    for (const { module, cmd, name, type } of messages)
      socket.register(module, cmd, name, type, undefined, () => handled.push(name));
  });
  const push = (type: new () => object) => receive(type, NO_BYTES, false, [], 0);
  push(RuneProto.PushRuneListP_Rune_S2C);
  await pass(1);
  push(RuneProto.PutOnRuneR_Rune_S2C);
  push(HeroProto.HeroInfoP_Hero_S2C);
  expect(handled, 'other messages are not delayed').toEqual(['HeroInfoP']);
  await pass(5);
  expect(handled).toEqual(['HeroInfoP', 'PushRuneListP', 'PutOnRuneR']);
});
