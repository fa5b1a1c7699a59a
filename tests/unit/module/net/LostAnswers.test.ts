import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentMgr } from '#core/agent/AgentMgr';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonTipsDialog } from '#module/common/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { NetRecontentView } from '#module/net/views';
import { Protocol } from '#proxy/define/Protocol';
import { UseProp_Bag_C2S } from '#proxy/proto/BagProto';
import { GetRuneInfo_Rune_C2S } from '#proxy/proto/RuneProto';
import { BagProxy } from '#proxy/proxy/BagProxy';
import { RuneProxy } from '#proxy/proxy/RuneProxy';
import { clock } from '#runtime/Clock';
import { openStage } from '#tests/unit/module/common/view/stage';
import { FakeLine } from '../FakeLine';

let line: FakeLine;
const connect = vi.fn();

/** Reports a request as unanswered. */
const lose = (type: new () => object, args: unknown[] = []) => {
  const { module, cmd } = Protocol.infoOf(type);
  SocketMgr.Ins.onLost({ module, cmd, c2s: undefined, args });
};

beforeEach(() => {
  openStage();
  line = new FakeLine();
  BagProxy.Ins;
  RuneProxy.Ins;
  vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
  // Reconnecting takes 100 ms, and then the server has sent all data again.
  vi.spyOn(AgentMgr.Ins, 'connectGameServer').mockImplementation(
    connect
      .mockReset()
      .mockImplementation(() => void clock.after(0.1, () => LostAnswers.Ins.cancelReconnect())),
  );
  LostAnswers.Ins.onEnterGame();
});
afterEach(() => {
  LostAnswers.Ins.onExitGame();
  SocketMgr.Ins.isEntering = false;
  UIMgr.Ins.close(NetRecontentView, false);
  vi.restoreAllMocks();
});

it('many lost answers cause one reconnection', async () => {
  for (let i = 0; i < 10; i++) lose(UseProp_Bag_C2S);
  await clock.advance(60_000);
  expect(connect).toHaveBeenCalledTimes(1);
});

it('continued losses cause a reconnection now and then, and one at once after a quiet period', async () => {
  for (let second = 0; second < 600; second += 5) {
    lose(UseProp_Bag_C2S);
    await clock.advance(5000);
  }
  const reconnections = connect.mock.calls.length;
  expect(reconnections).toBeGreaterThan(5);
  expect(reconnections).toBeLessThan(20);
  await clock.advance(300_000);
  connect.mockClear();
  lose(UseProp_Bag_C2S);
  await clock.advance(1000);
  expect(connect).toHaveBeenCalledTimes(1);
});

it('a lost query is repeated five times, and causes no reconnection', async () => {
  const args = ['what it was asked for'];
  for (let i = 0; i < 10; i++) lose(GetRuneInfo_Rune_C2S, args);
  await clock.advance(60_000);
  expect(line.sent.map(([name, , given]) => [name, given])).toEqual(Array(5).fill(['GetRuneInfo', args]));
  expect(connect).not.toHaveBeenCalled();
});

it('the dialog for questions loads ahead: on a slow line, the player would have left the screen that asks', async () => {
  const load = vi.spyOn(CommonTipsDialog, 'load');
  await clock.advance(12_000);
  expect(load).toHaveBeenCalled();
});

it('a slow reconnection opens the reconnection screen', async () => {
  connect.mockImplementation(() => {
    SocketMgr.Ins.isEntering = true;
  });
  lose(UseProp_Bag_C2S);
  await clock.advance(8000);
  expect(UIMgr.Ins.isOpen(NetRecontentView)).toBe(false);
  await clock.advance(8000);
  expect(UIMgr.Ins.isOpen(NetRecontentView)).toBe(true);
});

it.each<[string, () => void]>([
  [
    'the connection is down and already being restored',
    () => vi.mocked(SocketMgr.Ins.isConnecting).mockReturnValue(false),
  ],
  ['the server has sent all data since', () => LostAnswers.Ins.cancelReconnect()],
  ['the player has left the game', () => LostAnswers.Ins.onExitGame()],
])('there is no reconnection if %s', async (_name, meanwhile) => {
  lose(UseProp_Bag_C2S);
  meanwhile();
  await clock.advance(60_000);
  expect(connect).not.toHaveBeenCalled();
});
