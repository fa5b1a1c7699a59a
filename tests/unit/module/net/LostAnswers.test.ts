import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AgentMgr } from '#core/agent/AgentMgr';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIMgr } from '#framework/view/UIMgr';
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

/** A request to which the server never says anything. */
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
  // The player is in again at once, and the server tells all of it.
  vi.spyOn(AgentMgr.Ins, 'connectGameServer').mockImplementation(
    connect.mockReset().mockImplementation(() => void clock.after(100, () => LostAnswers.Ins.settle())),
  );
  LostAnswers.Ins.onEnterGame();
});
afterEach(() => {
  LostAnswers.Ins.onExitGame();
  SocketMgr.Ins.isEntering = false;
  UIMgr.Ins.close(NetRecontentView, false);
  vi.restoreAllMocks();
});

it('many lost answers lead to one fresh line', async () => {
  for (let i = 0; i < 10; i++) lose(UseProp_Bag_C2S);
  await clock.advance(60_000);
  expect(connect).toHaveBeenCalledTimes(1);
});

it('a server that goes on losing them sees a fresh line now and then, and at once after a calm while', async () => {
  for (let second = 0; second < 600; second += 5) {
    lose(UseProp_Bag_C2S);
    await clock.advance(5000);
  }
  const lines = connect.mock.calls.length;
  expect(lines).toBeGreaterThan(5);
  expect(lines).toBeLessThan(20);
  await clock.advance(300_000);
  connect.mockClear();
  lose(UseProp_Bag_C2S);
  await clock.advance(1000);
  expect(connect).toHaveBeenCalledTimes(1);
});

it('a question is asked a few times more, and nothing has changed', async () => {
  const args = ['what it was asked for'];
  for (let i = 0; i < 10; i++) lose(GetRuneInfo_Rune_C2S, args);
  await clock.advance(60_000);
  expect(line.sent.map(([name, , given]) => [name, given])).toEqual(Array(5).fill(['GetRuneInfo', args]));
  expect(connect).not.toHaveBeenCalled();
});

it('a fresh line that takes long is no secret', async () => {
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
  ['somebody else brings the line back', () => vi.mocked(SocketMgr.Ins.isConnecting).mockReturnValue(false)],
  ['the server has told everything since', () => LostAnswers.Ins.settle()],
  ['the player has left', () => LostAnswers.Ins.onExitGame()],
])('there is no fresh line when %s', async (_name, meanwhile) => {
  lose(UseProp_Bag_C2S);
  meanwhile();
  await clock.advance(60_000);
  expect(connect).not.toHaveBeenCalled();
});
