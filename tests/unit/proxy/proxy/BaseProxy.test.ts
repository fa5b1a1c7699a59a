import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { ProxyLauncher } from '#proxy/ProxyLauncher';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { HeroProxy } from '#proxy/proxy/HeroProxy';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { TaskProxy } from '#proxy/proxy/TaskProxy';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';

/** Requests that were sent: [module, command, message, args]. */
let sent: unknown[][] = [];

/** Ids of the protocol modules that the tests use. */
const MODULES = [3, 5, 7, 9, 20, 23, 61, 69];

beforeEach(async () => {
  forgetSingles();
  sent = [];
  vi.spyOn(SocketMgr.Ins, 'send').mockImplementation((...values) => void sent.push(values));
  vi.spyOn(SocketMgr.Ins, 'showError').mockReturnValue();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  new ProxyLauncher().init();
  await Promise.all(MODULES.map((module) => SocketMgr.Ins.loadMessages(module)));
});
afterEach(() => vi.restoreAllMocks());

test('a request is sent with its command number, and without a message when it has no fields', () => {
  const args = ['tag'];
  BagProxy.Ins.UsePropRequest({ code: 7, num: 2 }, args);
  BagProxy.Ins.GetPlayerItemRequest(args);
  expect(sent).toEqual([
    [3, 8, { code: 7, num: 2 }, args],
    [3, 2, undefined, args],
  ]);
});

test('the registry names every message, and only replies and pushes have a handler', () => {
  const socket = SocketMgr.Ins;
  expect([socket.getModuleName(3), socket.getCmdName(3, 8)]).toEqual(['BagProxy(3)', 'UseProp(8)']);
  // The login's reply, which is never held back while the player enters.
  expect([LoginGameProxy.Ins.module, LoginGameProxy.Ins.loginReply]).toEqual([2, 2]);
  const handled = (cmd: number) => !!socket.getProtoInfo(5, cmd)?.response;
  // A record, a request, its reply and a push
  expect([35, 45, 47, 7].map(handled)).toEqual([false, false, true, true]);
  const errorHandlers = MODULES.flatMap((module) =>
    Array.from({ length: 70 }, (_, i) => i + 1)
      .filter((cmd) => socket.getCmdName(module, cmd) !== String(cmd))
      .filter((cmd) => socket.getProtoInfo(module, cmd)?.receiveErr)
      .map((cmd) => [module, cmd]),
  );
  expect(errorHandlers).toEqual([
    [3, 24],
    [5, 19],
    [7, 7],
    [9, 5],
  ]);
});

test('the store receives a reply before the callback, at whatever position the callback is passed', () => {
  const calls: unknown[] = [];
  const callback = (...values: unknown[]) => calls.push(['callback', ...values]);
  HeroProxy.Ins.listen('HeroUpStarR', (_, [reply, args]) => calls.push(['store', reply, args.length]));
  const reply = { err: 0 };
  SocketMgr.Ins.getProtoInfo(7, 16)?.response?.(reply as never, [callback]);
  expect(calls).toEqual([
    ['store', reply, 1],
    ['callback', reply],
  ]);
  calls.length = 0;
  SocketMgr.Ins.getProtoInfo(7, 33)?.response?.(reply as never, [4100, callback]);
  expect(calls).toEqual([['callback']]);
});

test('a refused upgrade shows the error and still calls the callback', () => {
  const callback = vi.fn();
  SocketMgr.Ins.getProtoInfo(7, 7)?.response?.({ err: 12 } as never, [callback]);
  expect(SocketMgr.Ins.showError).toHaveBeenCalledWith(7, 7, 12);
  expect(callback).toHaveBeenCalledWith({ err: 12 });
});

test.each([
  [
    'a refusal because of missing items requests the item list',
    3,
    24,
    { err: 10006 },
    [[3, 2, undefined, undefined]],
  ],
  ['any other refusal requests nothing', 3, 24, { err: 5 }, []],
  ["a new name requests the player's record", 5, 11, { err: 0 }, [[5, 5, undefined, undefined]]],
])('%s', (_, module, cmd, reply, requests) => {
  SocketMgr.Ins.getProtoInfo(module, cmd)?.response?.(reply as never, []);
  expect(sent).toEqual(requests);
});

test.each([
  [3, 25],
  [5, 6],
])(
  'module %i updates the wallet with command %i, or leaves it unchanged when the reply has no money',
  (module, cmd) => {
    const receive = (reply: object) =>
      SocketMgr.Ins.getProtoInfo(module, cmd)?.response?.(reply as never, []);
    receive({ playerMoney: { money: [30, 7] } });
    receive({});
    expect([1, 2].map((code) => WalletModule.Ins.getCurrency(code))).toEqual([30, 7]);
  },
);

test('the callback of a task request receives the tasks, unless there are none', () => {
  const callback = vi.fn();
  const request = { type: 2 };
  const { GetTaskInfoRResponse } = TaskProxy.Ins;
  GetTaskInfoRResponse({ err: 0, tasks: [] } as never, [request, callback]);
  expect(callback).not.toHaveBeenCalled();
  const reply = { err: 0, tasks: [{}] } as never;
  GetTaskInfoRResponse(reply, [request, callback]);
  expect(callback.mock.calls).toEqual([[reply, request]]);
});

test('no handler fails on a late reply, which has no arguments', () => {
  const errors = vi.spyOn(LogMgr, 'logError').mockReturnValue();
  for (let module = 1; module < 256; module++) {
    for (let cmd = 1; SocketMgr.Ins.getCmdName(module, cmd) !== String(cmd); cmd++) {
      const info = SocketMgr.Ins.getProtoInfo(module, cmd);
      info?.response?.(new info.classInfo() as never, []);
    }
  }
  expect(errors).not.toHaveBeenCalled();
});
