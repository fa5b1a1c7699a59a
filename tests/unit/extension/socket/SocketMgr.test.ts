import { beforeEach, expect, it, vi } from 'vitest';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { QuickLZ } from '#framework/runtime/codec/QuickLZ';
import { BufferUtils } from '#framework/runtime/codec/wire/BufferUtils';
import { LogMgr } from '#framework/runtime/LogMgr';
import { Protocol } from '#proxy/define/Protocol';
import * as HeroProto from '#proxy/proto/HeroProto';
import { writeReply } from '#server/socket/frames';

const { GetHeroInfoR_Hero_S2C: Reply, GetHeroPutOnInfoR_Hero_S2C: OtherReply } = HeroProto;

let socket: SocketMgr;
let ends: unknown[];

beforeEach(() => {
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  vi.spyOn(LogMgr, 'logError').mockReturnValue();
  socket = new SocketMgr();
  const line = { url: 'ws://here', readyState: 1, send() {}, close() {} };
  socket.openSocket = () => line as unknown as WebSocket;
  const Launcher = class {
    init(): void {
      const { messages } = Protocol.of(HeroProto);
      for (const { module, cmd, name, type } of messages) socket.register(module, cmd, name, type);
    }
  };
  socket.init('ws://here', Launcher);
  socket.connect();
  ends = [];
  const { module, cmd } = Protocol.infoOf(HeroProto.GetHeroInfo_Hero_C2S);
  const waiter = new RequestWaiter(
    () => ends.push('reply'),
    ({ reason }) => ends.push(reason),
  );
  socket.send(module, cmd, undefined, [waiter]);
});

/** A reply to the first request, whole unless it is cut somewhere. */
function receive(type: typeof Reply, payload: Uint8Array, compressed = false, cuts: number[] = []): void {
  const { module, cmd } = Protocol.infoOf(type);
  for (const frame of writeReply({ module, cmd, ssid: 1, payload, compressed }, cuts)) socket.receive(frame);
}

it('a request ends with its own reply, not with another one that bears its number', () => {
  const bytes = BufferUtils.encode(new Reply(), Reply).finish();
  receive(OtherReply as unknown as typeof Reply, bytes);
  receive(OtherReply as unknown as typeof Reply, new Uint8Array(8), false, [4]);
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
