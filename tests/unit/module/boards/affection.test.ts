import { beforeAll, expect, it, vi } from 'vitest';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ListEvent } from '#framework/view/list/Cell';
import { ListView } from '#framework/view/list/ListView';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActView355 } from '#module/boards/views';
import { CommonModule } from '#module/common/CommonModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { runActivity } from '../activity/runActivity';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const code = ActivityType.IWD_IntimacyGift;
const HERO = 7;

beforeAll(() => {
  openStage();
  ActivityModule.Ins.onLoad();
});

it('asks before a gift that can’t bring any more rewards, also if the last ones aren’t claimed yet', async () => {
  const line = new FakeLine();
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue(undefined);
  const ask = vi.spyOn(CommonModule.Ins, 'showCommonTip').mockReturnValue();
  const stages = [100, 200].map((target) => [target, [[1, 1, 5]]]);
  runActivity(code, [[HERO, stages, [[[3, 9, 1], 30]]]], [{ id: HERO, intimacy: 200, rewardInfo: [100] }]);
  await show(ActView355, { activityCode: code });
  const list = find('scl_gift_choice');
  list.getComponent(ListView)?.dispatchEvent(ListEvent.ListItemTouched, 0, undefined, list);
  tap('btn_give');
  expect([ask.mock.calls.length, line.sent.length]).toEqual([1, 0]);
  ActivityModule.Ins.setData(code, [{ id: HERO, intimacy: 199, rewardInfo: [100] }]);
  tap('btn_give');
  expect([ask.mock.calls.length, line.sent.length]).toEqual([1, 1]);
});
