import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentEventType } from '#core/agent/AgentEventType';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { clock } from '#runtime/Clock';
import { ModuleMgr } from '#runtime/ModuleMgr';
import { forgetSingles } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { muteLog } from '../../muteLog';

const START = Date.parse('2026-03-09T12:00:00Z');
const NOW = START / 1000;

let game: GameMgr;
let ping: ReturnType<typeof vi.fn>;

beforeEach(() => {
  process.env.TZ = 'UTC';
  clock.takeOver(START);
  forgetSingles();
  muteLog();
  game = GameMgr.Ins;
  ping = vi.fn();
  vi.spyOn(LoginGameProxy, 'Ins', 'get').mockReturnValue({ PingRequest: ping } as never);
});
afterEach(() => vi.restoreAllMocks());

/** Runs frames of a second each. */
const runSeconds = (seconds: number) => {
  for (let i = 0; i < seconds; i++) TimeMgr.Ins.onUpdate(1);
};

it('asks for the time every 15 s after the first answer, and ignores a reply without a time', () => {
  runSeconds(30);
  game.updateTimeDValue(NOW + 100, '+08');
  game.updateTimeDValue(NOW + 100);
  runSeconds(30);
  expect(ping).toHaveBeenCalledTimes(2);
  const [[, [first]], [, [second]]] = ping.mock.calls;
  first.reply({ sysDt: 0 });
  expect(game.serverTime()).toBe(NOW + 100);
  second.reply({ sysDt: NOW + 7 });
  expect([game.serverTime(), game.serverTime(false)]).toEqual([NOW + 7, NOW + 7 + 8 * 3600]);
  game.stopPingSche();
  runSeconds(30);
  expect(ping).toHaveBeenCalledTimes(2);
});

it.each([
  ['gives up a connection that received nothing during three pings', -1, 1],
  ['keeps a connection that is only slow', 1, 0],
])('%s', async (_name, heardAfter, times) => {
  const giveUp = vi.spyOn(SocketMgr.Ins, 'giveUp').mockReturnValue();
  vi.spyOn(SocketMgr.Ins, 'heardAt', 'get').mockImplementation(() => TimeMgr.Ins.timestamp + heardAfter);
  game.updateTimeDValue(NOW);
  runSeconds(15);
  for (let i = 0; i < 3; i++) ping.mock.lastCall?.[1][0].fail({ reason: 'timeout' });
  expect(giveUp).toHaveBeenCalledTimes(times);
});

it('notices a new day once, and gives each date a different key', () => {
  const check = vi.spyOn(TimerManager, 'checkEntranceTime').mockReturnValue();
  const setDay = vi.spyOn(UserCacheMgr.Ins, 'setDateStr');
  const days = ['2026-01-11T10:00:00Z', '2026-01-11T23:59:59Z', '2026-11-01T00:00:00Z'];
  for (const day of days) game.updateTimeDValue(Date.parse(day) / 1000);
  expect(setDay.mock.calls.flat()).toEqual(['20260111', '20260111', '20261101']);
  expect(check).toHaveBeenCalledTimes(2);
});

it('starts a new day that the server has announced only when its own clock reaches it', () => {
  const days: string[] = [];
  const setDay = vi.spyOn(UserCacheMgr.Ins, 'setDateStr');
  vi.spyOn(ModuleMgr.Ins, 'updateData').mockImplementation(() => void days.push(setDay.mock.lastCall![0]));
  game.gameStrat();
  game.updateTimeDValue(Date.parse('2026-01-11T23:59:59Z') / 1000);
  game.onNewDay();
  expect(days).toEqual([]);
  clock.takeOver(START + 1000);
  runSeconds(1);
  expect(days).toEqual(['20260112']);
  game.exitGame();
});

it('opens the reconnection screen only while a game runs, and again if its files could not load', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  const failLogin = () => AgentMgr.Ins.dispatchEvent(AgentEventType.LoginGameError);
  failLogin();
  game.gameStrat();
  failLogin();
  const failView = () => {
    UIMgr.Ins.dispatchEvent(UIEventType.OpenFailed, 'NetRecontentView');
    runSeconds(2);
  };
  failView();
  const refresh = vi.spyOn(game, 'refreshStores').mockReturnValue();
  const isConnected = vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
  failView();
  expect(refresh, 'the connection has returned meanwhile').toHaveBeenCalledOnce();
  isConnected.mockRestore();
  game.exitGame();
  failLogin();
  failView();
  expect(open.mock.calls.map(([, layer]) => layer)).toEqual([UILayerType.Post, UILayerType.Post]);
});

it('returns to the login in a fixed order of steps', () => {
  const steps: string[] = [];
  const note = <T extends object>(of: T, ...names: (keyof T & string)[]) => {
    for (const name of names) {
      vi.spyOn(of, name as never).mockImplementation((() => void steps.push(name)) as never);
    }
  };
  game.beforeRestart.push(() => steps.push('before'));
  game.afterExit.push(() => steps.push('after'));
  note(SocketMgr.Ins, 'close');
  note(UIMgr.Ins, 'clearInstanceCacheStore');
  note(ModuleMgr.Ins, 'exitGame');
  note(UserCacheMgr.Ins, 'logout');
  note(SDKMgr.Ins.sdk, 'loginOut');
  note(SDKMgr.Ins, 'clear');
  note(game, 'startLogin');
  vi.spyOn(AgentMgr.Ins, 'clear').mockReturnValue();
  const closeLayer = vi.spyOn(UIMgr.Ins, 'closeByLayerType').mockReturnValue();
  game.gameStrat();
  game.restart();
  expect(steps).toEqual([
    'before',
    'close',
    'clearInstanceCacheStore',
    'exitGame',
    'logout',
    'loginOut',
    'clear',
    'after',
    'startLogin',
  ]);
  const closed = closeLayer.mock.calls.map(([layer]) => layer);
  const { PopTip, SideCover, ExtGame, Battle } = UILayerType;
  expect([PopTip, SideCover, ExtGame, Battle].filter((layer) => closed.includes(layer))).toEqual([]);
  expect([closed.length, game.inGame]).toEqual([9, false]);
});
