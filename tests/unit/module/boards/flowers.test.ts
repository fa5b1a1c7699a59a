import { beforeAll, expect, it, vi } from 'vitest';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActView351View } from '#module/boards/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { find, openStage, show } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const code = ActivityType.ValentineSendFlowers;

beforeAll(() => {
  openStage();
  ActivityModule.Ins.onLoad();
});

it('keeps the place in the ranking when flowers are given, and begins at its top when it opens again', async () => {
  new FakeLine();
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue(undefined);
  const ranks = Array.from({ length: 40 }, (_, place) => [place + 1, 100 - place]);
  const list = () => find('rankList').getComponent(ScrollerListComponent) as ScrollerListComponent;
  const firstRow = async () => {
    await clock.advance(100);
    return list().beginShowIndex;
  };
  runActivity(code, [[[], []]], { ranks, sent: 0 });
  await show(ActView351View, { activityCode: code });
  list().scrollToIndex(20);
  const place = await firstRow();
  ActivityModule.Ins.setData(code, { ranks, sent: 1 });
  expect([place > 0, await firstRow()]).toEqual([true, place]);
  UIMgr.Ins.close(ActView351View, false);
  await show(ActView351View, { activityCode: code });
  expect(await firstRow()).toBe(0);
});
