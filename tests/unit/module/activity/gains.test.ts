import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { GameMgr } from '#core/manager/GameMgr';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { ActView12 } from '#module/welfare/views';
import { ActivityType, GetCommonRewardR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { runActivity } from './runActivity';

beforeAll(() => {
  openStage();
  ActivityModule.Ins.onLoad();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it.each([
  ['who waits sees', true, true, 1],
  ['who closes the screen before the answer sees', false, true, 1],
  ['who has left the game doesn’t see', false, false, 0],
])('a player %s what a claim has brought', async (_, isOpen, inGame, shown) => {
  const line = new FakeLine();
  vi.spyOn(GameMgr.Ins, 'inGame', 'get').mockReturnValue(inGame);
  const handle = vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  const code = ActivityType.SevenLoginDay;
  runActivity(code, [0, [[1, [1], [[1, 1, 50]]]]], { tasks: [{ code: 1, key: 1, targeted: false }] });
  await show(ActView12, { activityCode: code });
  tap('getBtn');
  const args = line.requests('GetCommonReward').at(-1)?.[2] ?? [];
  if (!isOpen) UIMgr.Ins.close(ActView12);
  const reply = new GetCommonRewardR_Activity_S2C();
  line.receive(reply, { clientReward: new SClientReward_GameDef_S2C() }, args);
  tellWaiters(args, (waiter) => waiter.reply(reply));
  expect(handle.mock.calls.filter(([, , isShown]) => isShown)).toHaveLength(shown);
});
