import { beforeEach, expect, it, vi } from 'vitest';
import type { EventTouch } from '#engine/input/EventTouch';
import { callWithin } from '#engine/input/TouchDispatcher';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { ChatModule } from '#module/chat/ChatModule';
import { LostAnswers } from '#module/net/LostAnswers';
import { playerRequests } from '#module/player/playerRequests';
import { rechargeRequests } from '#module/recharge/rechargeRequests';
import { muteLog } from '../../muteLog';
import { openStage } from '../common/view/stage';

beforeEach(() => {
  openStage();
  muteLog();
  LostAnswers.Ins;
});

it.each([
  ['a chat message', () => ChatModule.Ins.send({ content: 'hello' })],
  ['a new frame', () => playerRequests.changeFrame(1)],
  ['a gift', () => rechargeRequests.buyVipGift(1)],
])('without a connection, a player who sends or orders %s reads only that the game reconnects', (_, send) => {
  const toasts: string[] = [];
  for (const name of ['show', 'addMidMsg'] as const) {
    vi.spyOn(PopMgr.Ins, name).mockImplementation((text) => void toasts.push(text));
  }
  callWithin({} as EventTouch, send);
  expect(toasts).toEqual(['断线重连中…']);
  // While the game reconnects, requests wait. If that fails, the player is told.
  SocketMgr.Ins.isEntering = true;
  callWithin({} as EventTouch, send);
  expect(toasts).toHaveLength(1);
  SocketMgr.Ins.testClose();
  expect(toasts).toEqual(['断线重连中…', '断线重连中…']);
});
