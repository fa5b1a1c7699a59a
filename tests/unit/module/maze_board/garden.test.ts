import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActView356 } from '#module/maze_board/views';
import { ActivityType, DoCommonOperationR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const code = ActivityType.IWD_LightGrid;

beforeAll(() => {
  openStage();
  ActivityModule.Ins.onLoad();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it('a full garden offers no more seedlings, also while the animals still fetch its last prizes', async () => {
  const line = new FakeLine();
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue(undefined);
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoaderByTypeCode').mockReturnValue(undefined);
  const beds = Array.from({ length: 16 }, (_, place) => place + 1);
  const lines = beds.slice(0, 10);
  const seedling = [[3, 8, 1]];
  const garden = { lightGrids: beds.slice(1), edgeGrids: lines.slice(1), totalLights: 15, gotLights: 0 };
  runActivity(code, [4, 0, 0, [], [], 0, seedling, seedling], garden);
  await show(ActView356, { activityCode: code });
  const buttons = () => [find('drawButtons').active, find('resetBtn').active];
  expect(buttons()).toEqual([true, false]);
  tap('onceBtn');
  const [, , args] = line.sent.at(-1) ?? [];
  const info = { ...garden, lightGrids: beds, edgeGrids: lines, totalLights: 16, arr2: [1], arr3: [1] };
  const reply = Object.assign(new DoCommonOperationR_Activity_S2C(), { info: JSON.stringify(info) });
  line.receive(reply, {}, args);
  tellWaiters(args ?? [], (waiter) => waiter.reply(reply));
  await clock.advance(500);
  expect(buttons()).toEqual([false, false]);
  await clock.advance(5000);
  expect(buttons()).toEqual([false, true]);
});
