import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TimerManager } from '#core/utils/time/TimerManager';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { CommonModule } from '#module/common/CommonModule';
import { ActView88 } from '#module/exchange/views';
import { ActView346, ActView346TaskPanel, ActView350RewardView } from '#module/welfare/views';
import { ActivityType, CommonActivityInfoP_Activity_S2C } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';
import { runActivity } from './runActivity';

const gift = [[1, 1, 50]];
let line: FakeLine;

beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it('an offer waits for the answer to its own last purchase, which may have been the last piece, and says so', async () => {
  const activityCode = ActivityType.DiamondGifts;
  const ask = vi
    .spyOn(CommonModule.Ins, 'showCommonTip')
    .mockImplementation(({ onConfirm }) => onConfirm?.());
  const say = vi.spyOn(PopMgr.Ins, 'show');
  const offers = [1, 2].map((id) => [id, gift, gift, 5, '']);
  runActivity(activityCode, offers, { targeted: [{ code: 1, times: 4 }] });
  await show(ActView88, { activityCode });
  await clock.advance(500);
  const rows = find('list').getComponent(ScrollerListComponent)?.dataProvider as ActivityRow[];
  const buy = (id: number) => {
    const row = rows.find((other) => other.id === id);
    row?.btnFunc?.(row);
  };
  buy(1);
  buy(1);
  expect([ask.mock.calls.length, say.mock.calls]).toEqual([1, [['上一次的结果还在路上，请稍等']]]);
  buy(2);
  expect(ask, 'another offer').toHaveBeenCalledTimes(2);
  loseAnswer(line.requests('DoCommonOperation')[0]?.[2]);
  buy(1);
  expect(ask).toHaveBeenCalledTimes(3);
});

it('a task of the jigsaw only opens when the last claim is answered: it may have been for this task', async () => {
  const activityCode = ActivityType.SdBlessing;
  runActivity(activityCode, [[[1, [1], 0, '', gift, 0]], [], gift], { tasks: [{ code: 1, key: 1 }] });
  await show(ActView346, { activityCode });
  ActivityModule.Ins.getCommonReward({ code: activityCode });
  tap('piece1');
  expect(UIMgr.Ins.isOpen(ActView346TaskPanel)).toBe(false);
});

it.each([
  ['A red packet', ActView350RewardView, ActivityType.SpringFestivalRedpacket, { id: 2 }],
  [
    'A task of the jigsaw',
    ActView346TaskPanel,
    ActivityType.SdBlessing,
    { actCode: ActivityType.SdBlessing },
  ],
])('%s closes when its event ends: its gift was still offered, and the claim refused', async (...row) => {
  const [, panel, code, data] = row;
  const store = ActivityModule.Ins;
  store.onLoad();
  const endDt = TimerManager.getServerTime() + 5;
  store.setInfo(code, { code, endDt, config: '[]' });
  line.receive(new CommonActivityInfoP_Activity_S2C(), { code, info: '{}' });
  await show<unknown>(panel, { activityCode: code, rewards: [], desc: '', ...data });
  store.onUpdateData();
  expect(UIMgr.Ins.isOpen(panel)).toBe(true);
  store.setInfo(code, { code, endDt, config: '[]' });
  line.receive(new CommonActivityInfoP_Activity_S2C(), { code, info: '{}' });
  await clock.advance(7000);
  store.onUpdateData();
  await clock.advance(1000);
  expect(UIMgr.Ins.isOpen(panel)).toBe(false);
});
