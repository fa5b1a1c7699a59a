import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { RequestWaiter } from '#extension/socket/RequestWaiter';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { NetRecontentView } from '#module/net/views';
import { GetLoginGameCommonInfoR_LoginGame_S2C as CommonInfo } from '#proxy/proto/LoginGameProto';
import { clock } from '#runtime/Clock';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { find, openStage, show, tap, textOf } from '#tests/unit/module/common/view/stage';
import { FakeLine } from '../FakeLine';

let line: FakeLine;
const connect = vi.fn();
const waiter = () => line.sent.at(-1)?.[2].find((arg) => arg instanceof RequestWaiter) as RequestWaiter;
const isVisible = (name: string) => find(name).activeInHierarchy;
const isOpen = () => UIMgr.Ins.isOpen(NetRecontentView);
const connectionOpens = () => AgentMgr.Ins.dispatchEvent(AgentEventType.LoginGameSuccess);
/** As in the game, every failure opens the screen. */
const connectionFails = (errorCode?: number) => {
  UIMgr.Ins.open(NetRecontentView, UILayerType.Post);
  AgentMgr.Ins.dispatchEvent(AgentEventType.LoginGameError, ...(errorCode ? [{ errorCode }] : []));
};

beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(AgentMgr.Ins, 'connectGameServer').mockImplementation(connect.mockReset());
  vi.spyOn(ModuleMgr.Ins, 'updateData').mockReturnValue();
  vi.spyOn(CommonModule.Ins, 'updateModuleData').mockReturnValue();
});
afterEach(async () => {
  UIMgr.Ins.close(NetRecontentView, false);
  await clock.advance(0);
  UIMgr.Ins.clearInstanceCacheStore();
  vi.restoreAllMocks();
});

it('a quick reconnection stays invisible and updates the stores', async () => {
  await show(NetRecontentView, undefined, UILayerType.Post);
  for (let i = 0; i < 3; i++) {
    connectionFails();
    await clock.advance(1100);
  }
  expect([connect.mock.calls.length, isVisible('net_recontect')]).toEqual([4, false]);
  connectionOpens();
  waiter().reply(new CommonInfo());
  expect([isOpen(), vi.mocked(CommonModule.Ins.updateModuleData).mock.calls.length]).toEqual([false, 1]);
});

it('once visible, it makes one more attempt and then offers the login', async () => {
  const restart = vi.spyOn(GameMgr.Ins, 'restart').mockReturnValue();
  await show(NetRecontentView, undefined, UILayerType.Post);
  await clock.advance(5100);
  expect([isVisible('lb'), textOf('lb')]).toEqual([true, '断线重连中·']);
  connectionFails();
  await clock.advance(1100);
  expect([isVisible('dialogNode'), textOf('lb')]).toEqual([false, '断线重连中··']);
  connectionFails();
  expect([isVisible('dialogNode'), isVisible('lb')]).toEqual([true, false]);
  connectionFails();
  await clock.advance(2000);
  expect(connect).toHaveBeenCalledTimes(2);
  for (let i = 0; i < 2; i++) tap('btn_confirm');
  await clock.advance(200);
  expect(restart).toHaveBeenCalledTimes(1);
});

it.each([10187, 10195, 10196])('error %i offers the login without another attempt', async (code) => {
  await show(NetRecontentView, undefined, UILayerType.Post);
  connectionFails(code);
  await clock.advance(5100);
  expect([connect.mock.calls.length, isVisible('dialogNode')]).toEqual([1, true]);
});

it.each([
  ['no answer to five requests', 'timeout', 5],
  ['a refusal', 'refused', 1],
] as const)('%s offers the login, too', async (_what, reason, requests) => {
  await show(NetRecontentView, undefined, UILayerType.Post);
  connectionOpens();
  for (let i = 0; i < 5; i++) {
    waiter().fail({ reason, err: 1 });
    await clock.advance(2100);
  }
  expect([line.sent.length, isOpen(), isVisible('dialogNode')]).toEqual([requests, true, true]);
});

it('after a long absence only the login is offered', async () => {
  await show(NetRecontentView, { manualConnect: true }, UILayerType.Post);
  expect([connect.mock.calls.length, isVisible('dialogNode'), isVisible('tipNode')]).toEqual([
    0,
    true,
    false,
  ]);
});
