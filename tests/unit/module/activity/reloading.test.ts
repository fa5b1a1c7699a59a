import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { DAY } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { ActView38, ActView43, ActView89, ActView338, ActView2122 } from '#module/exchange/views';
import { HangupBuyOfflineTimeView } from '#module/hangup/views';
import { RechargeModule, RechargeModuleEventType } from '#module/recharge/RechargeModule';
import { RuneModule } from '#module/rune/RuneModule';
import { RuneModuleEventType } from '#module/rune/RuneModuleEventType';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { PERIODIC_EXCHANGE } from '#rules/activities/exchange';
import { clock } from '#runtime/Clock';
import { openStage, show } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { textsIn } from '../wander/screen';

const { HangUpGain, Replacement, LanternFestivalEnvoy, HalloweenExchangeShop, DiamondGifts2 } = ActivityType;
const things = [[1, 1, 50]];
const offers = [[1, things, things, 5, '']];

beforeAll(() => {
  openStage();
  ActivityModule.Ins.onLoad();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it.each([
  ['A festival’s shop', ActView43, LanternFestivalEnvoy, offers],
  ['A panel with the time left', ActView2122, HalloweenExchangeShop, offers],
  ['A shop with tabs', ActView38, DiamondGifts2, [[offers, '']]],
  ['A list of swaps', ActView89, PERIODIC_EXCHANGE, [9, [[1, offers]]]],
  ['The price for another rune', ActView338, Replacement, [[0, [[1, things]]]]],
  ['The sale of time for earnings', HangupBuyOfflineTimeView, HangUpGain, [[1, 1, 0, 3600]]],
])('%s keeps what it shows while its data load anew', async (_, view, code, config) => {
  new FakeLine();
  const startDt = TimerManager.getServerTime() - 10;
  const [endDt, content] = [startDt + 3 * DAY, JSON.stringify(config)];
  ActivityModule.Ins.setInfo(code, { code, startDt, endDt, config: content, content });
  ActivityModule.Ins.setData(code, { targeted: [] });
  await show<unknown>(view, { activityCode: code });
  await clock.advance(500);
  const before = textsIn();
  ActivityModule.Ins.onUpdateData();
  // After a reconnect, these data arrive earlier.
  RechargeModule.Ins.dispatchEvent(RechargeModuleEventType.GoodListUpdated);
  BagModule.Ins.dispatchEvent(BagModuleEventType.Update);
  RuneModule.Ins.dispatchEvent(RuneModuleEventType.RuneListUpdate);
  await clock.advance(1500);
  expect(textsIn()).toEqual(before);
});
