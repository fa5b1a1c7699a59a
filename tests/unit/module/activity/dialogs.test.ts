import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { CommonModule } from '#module/common/CommonModule';
import { ActView88 } from '#module/exchange/views';
import { ActView346, ActView346TaskPanel } from '#module/welfare/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { openStage, show, tap } from '../common/view/stage';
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

it('a purchase for diamonds is only offered again when the last one is answered: it may have been the last piece', async () => {
  const activityCode = ActivityType.DiamondGifts;
  const ask = vi
    .spyOn(CommonModule.Ins, 'showCommonTip')
    .mockImplementation(({ onConfirm }) => onConfirm?.());
  runActivity(activityCode, [[1, gift, gift, 5, '']], { targeted: [{ code: 1, times: 4 }] });
  await show(ActView88, { activityCode });
  await clock.advance(500);
  tap('btn_operate');
  tap('btn_operate');
  expect(ask).toHaveBeenCalledTimes(1);
  loseAnswer(line.requests('DoCommonOperation').at(-1)?.[2]);
  tap('btn_operate');
  expect(ask).toHaveBeenCalledTimes(2);
});

it('a task of the jigsaw only opens when the last claim is answered: it may have been for this task', async () => {
  const activityCode = ActivityType.SdBlessing;
  runActivity(activityCode, [[[1, [1], 0, '', gift, 0]], [], gift], { tasks: [{ code: 1, key: 1 }] });
  await show(ActView346, { activityCode });
  ActivityModule.Ins.getCommonReward({ code: activityCode });
  tap('piece1');
  expect(UIMgr.Ins.isOpen(ActView346TaskPanel)).toBe(false);
});
