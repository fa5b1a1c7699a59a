import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentConfig } from '#core/agent/AgentConfig';
import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { MY_SERVERS, RECOMMENDED, type ServerRecord } from '#core/agent/servers';
import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SettingModule } from '#core/setting/SettingModule';
import { engine } from '#engine/Engine';
import { device } from '#engine/host/Device';
import { Label } from '#engine/text/Label';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { ListEvent } from '#framework/view/list/Cell';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import type { ServerRow } from '#module/login/items/LoginServerItem';
import type { LoadingView as Loading } from '#module/login/view/LoadingView';
import * as views from '#module/login/views';
import { PlayerModule } from '#module/player/PlayerModule';
import type { PlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { find, openStage, show, tap, textOf } from '#tests/unit/module/common/view/stage';

beforeEach(openStage);
afterEach(async () => {
  for (const ref of Object.values(views)) UIMgr.Ins.close(ref as never, false);
  await clock.advance(0);
  vi.restoreAllMocks();
});

it.each([
  ['btn_confirm', 'comfirmCB'],
  ['btn_cancle', 'cancelCB'],
])('%s calls back once, even if it is tapped twice', async (button, receiveList) => {
  const callbacks = { comfirmCB: vi.fn(), cancelCB: vi.fn() };
  await show(views.MaintainedTipsDialogView, { tipStr: 'closed', ...callbacks });
  expect(textOf('lbWithImage')).toBe('closed');
  for (let i = 0; i < 2; i++) tap(button);
  const calls = Object.entries(callbacks).map(([name, callback]) => [name, callback.mock.calls.length]);
  expect(Object.fromEntries(calls)).toEqual({ comfirmCB: 0, cancelCB: 0, [receiveList]: 1 });
});

it('the loading view waits at 85 % for its end, then fills, closes and calls back', async () => {
  const [begin, next] = [vi.fn(), vi.fn()];
  await show(views.LoadingView, begin);
  const first = textOf('tipText');
  await clock.advance(60_000);
  expect(textOf('percentText')).toMatch(/^\(84\.\d\d%\)$/);
  expect([begin.mock.calls.length, textOf('tipText') === first]).toEqual([1, false]);
  (UIMgr.Ins.getView(views.LoadingView) as Loading).toFinish(next);
  await clock.advance(300);
  expect([textOf('percentText'), next.mock.calls.length]).toEqual(['(100.00%)', 0]);
  await clock.advance(400);
  expect([UIMgr.Ins.isOpen(views.LoadingView), next.mock.calls.length]).toEqual([false, 1]);
});

it.each([
  ['a touch', () => tap('powerSaveDescView')],
  ['the game', () => UIMgr.Ins.close(views.PowerSaveDescView, false)],
])('power saving lasts until %s ends it', async (_who, end) => {
  SDKMgr.Ins.clearCache();
  AgentConfig.Ins.checkConfig = { FrameRate: { [device.os]: 30 } };
  await show(views.PowerSaveDescView);
  await clock.advance(100);
  expect(clock.frameRate).toBe(10);
  end();
  await clock.advance(300);
  expect([clock.frameRate, UIMgr.Ins.isOpen(views.PowerSaveDescView)]).toEqual([30, false]);
  clock.frameRate = 60;
});

it('power saving begins only while the game is connected, as it would cover why it is not', async () => {
  vi.spyOn(GameMgr.Ins, 'inGame', 'get').mockReturnValue(true);
  vi.spyOn(SettingModule.Ins, 'powerSaveIdleTime', 'get').mockReturnValue(3);
  const connected = vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(false);
  await show(views.PowerSavePanel);
  await clock.advance(5000);
  expect(UIMgr.Ins.isOpen(views.PowerSaveDescView)).toBe(false);
  connected.mockReturnValue(true);
  await clock.advance(2000);
  expect(UIMgr.Ins.isOpen(views.PowerSaveDescView)).toBe(true);
});

it('power saving waits while the player reads on with the mouse wheel', async () => {
  vi.spyOn(GameMgr.Ins, 'inGame', 'get').mockReturnValue(true);
  vi.spyOn(SettingModule.Ins, 'powerSaveIdleTime', 'get').mockReturnValue(3);
  vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
  await show(views.PowerSavePanel);
  for (let second = 0; second < 5; second++) {
    engine.touches.wheel({ x: 0, y: 0 }, 0, 100);
    await clock.advance(1000);
  }
  expect(UIMgr.Ins.isOpen(views.PowerSaveDescView)).toBe(false);
});

it('the server list shows a new player the recommended servers, and keeps the chosen group', async () => {
  const agent = AgentMgr.Ins;
  const server = (area: number | string) => ({ s_id: area, area, list_name: 'A' }) as ServerRecord;
  const group = (name: string, ...list: ServerRecord[]) => ({ name, index: 0, list, allNum: 0 });
  const receiveList = (...mine: ServerRecord[]) => {
    const groupA = [server(2), server('10'), server(9)];
    agent.allServerData = [group(MY_SERVERS, ...mine), group(RECOMMENDED, server(10)), group('A', ...groupA)];
    agent.dispatchEvent(AgentEventType.GetAllServerListSuccess);
  };
  const rows = () =>
    Array.from(find('scr_serverList').getComponent(ScrollerListComponent)?.dataProvider ?? []).map((row) => {
      const { info, showServer } = row as ServerRow;
      return [Number(info.area), showServer];
    });
  vi.spyOn(agent, 'getServerList').mockReturnValue();
  await show(views.LoginServersPanel);
  receiveList();
  expect(rows()).toEqual([[10, false]]);
  const groups = find('list_area').getComponent(ScrollerListComponent);
  groups?.dispatchEvent(ListEvent.ItemTapped, 2, groups.dataProvider[2], groups.node);
  const groupA = [10, 9, 2].map((area) => [area, false]);
  expect(rows()).toEqual(groupA);
  receiveList(server(2));
  expect(rows()).toEqual(groupA);
  groups?.dispatchEvent(ListEvent.ItemTapped, 0, groups.dataProvider[0], groups.node);
  expect(rows()).toEqual([[2, true]]);
});

it('a new account replaces the present one even if its panel has closed, and is registered once', async () => {
  const register = vi.spyOn(AgentMgr.Ins, 'register').mockReturnValue();
  const restart = vi.spyOn(GameMgr.Ins, 'restart').mockReturnValue();
  const toast = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  await show(views.UserCenterView);
  for (let i = 0; i < 2; i++) tap('btn_new');
  AgentMgr.Ins.dispatchEvent(AgentEventType.RegisterFaild, 'a', '');
  expect([register.mock.calls.length, toast.mock.calls]).toEqual([1, [['注册失败']]]);
  tap('btn_new');
  UIMgr.Ins.close(views.UserCenterView, false);
  for (let i = 0; i < 2; i++) AgentMgr.Ins.dispatchEvent(AgentEventType.RegisterSuccess, 'b');
  expect([register.mock.calls.length, restart.mock.calls.length]).toEqual([2, 1]);
});

it('a player whose next account is refused can go back to the one before', async () => {
  const restart = vi.spyOn(GameMgr.Ins, 'restart').mockReturnValue();
  const choose = vi.spyOn(SettingModule.Ins, 'addAccountRecord').mockReturnValue();
  vi.spyOn(SettingModule.Ins, 'userStore', 'get').mockReturnValue(
    new List<string>().addAll(['refused', 'mine']),
  );
  vi.spyOn(SettingModule.Ins, 'lastAccount', 'get').mockReturnValue('refused');
  AgentMgr.Ins.account = 'mine';
  await show(views.UserCenterView);
  const list = find('accounts').getComponent(ScrollerListComponent);
  list?.dispatchEvent(ListEvent.ItemTapped, 1, list.dataProvider[1], list.node);
  expect([choose.mock.calls, restart.mock.calls.length]).toEqual([[['mine']], 1]);
});

it('the accounts of a shared device are listed by the names of their players, renamed ones too', async () => {
  const settings = SettingModule.Ins;
  const play = (account: string, name: string) => {
    AgentMgr.Ins.account = account;
    PlayerModule.Ins.onPlayerInfoPush({ name } as PlayerInfo_PlayerInfo_S2C);
  };
  for (const account of ['x1', 'x2', 'x3']) {
    settings.setPassword(account, 'secret');
    settings.addAccountRecord(account);
  }
  play('x1', 'Ann');
  play('x2', 'Bob');
  play('x2', 'Ben');
  await show(views.UserCenterView);
  await clock.advance(100);
  const cells = find('accounts').getComponentsInChildren(Label);
  expect(cells.map(({ string }) => string).slice(0, 3)).toEqual(['x3', 'Ben', 'Ann']);
});
