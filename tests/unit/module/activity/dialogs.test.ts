import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ItemLO } from '#config/table/items';
import { TimerManager } from '#core/utils/time/TimerManager';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { MultOptGroup } from '#framework/view/widget/MultOptGroup';
import { ActivityModule } from '#module/activity/ActivityModule';
import type { ActivityRow } from '#module/activity/base/ActivityDataComponent';
import { BagModule } from '#module/bag/BagModule';
import { CommonModule } from '#module/common/CommonModule';
import { CommonTipsDialog, ItemBuyView } from '#module/common/views';
import { ActView88, ActView89, ActView2122, Actview88UseView } from '#module/exchange/views';
import { ActView346, ActView346TaskPanel, ActView350RewardView } from '#module/welfare/views';
import { ActivityType, CommonActivityInfoP_Activity_S2C } from '#proxy/proto/ActivityProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { PERIODIC_EXCHANGE } from '#rules/activities/exchange';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';
import { runActivity } from './runActivity';

const gift = [[1, 1, 50]];
const TOKEN = 30000001;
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
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'tellTapper');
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
  expect([ask.mock.calls.length, tell.mock.calls.length]).toEqual([1, 1]);
  buy(2);
  expect(ask, 'another offer').toHaveBeenCalledTimes(2);
  loseAnswer(line.requests('DoCommonOperation')[0]?.[2]);
  buy(1);
  expect(ask).toHaveBeenCalledTimes(3);
});

it.each([
  ['a shop', ActView2122, ActivityType.HalloweenExchangeShop, (offers: unknown) => offers],
  ['a list of swaps', ActView89, PERIODIC_EXCHANGE, (offers: unknown) => [9, [[1, offers]]]],
])(
  'the dialog of %s offers no more than the player can pay after the last purchase is answered',
  async (...row) => {
    const [, view, activityCode, configOf] = row;
    fillTable(ItemLO, [{ id: TOKEN, name: 'token', icon: 'token', desc: '', color: 4, type: 0, effect: '' }]);
    BagModule.Ins.updateItem({ code: TOKEN, num: 10 });
    const config = JSON.stringify(
      configOf([1, 2].map((id) => [id, [[3, TOKEN, 1]], [[3, TOKEN, 2]], 9, ''])),
    );
    const startDt = TimerManager.getServerTime() - 10;
    ActivityModule.Ins.setInfo(activityCode, { code: activityCode, startDt, endDt: 4e9, config });
    ActivityModule.Ins.setData(activityCode, { targeted: [] });
    await show<unknown>(view, { activityCode });
    await clock.advance(500);
    ActivityModule.Ins.doCommonOperation({ code: activityCode, jsonArgs: '{"id":1,"num":4}' });
    const rows = find('list').getComponent(ScrollerListComponent)?.dataProvider as ActivityRow[];
    rows[1]?.btnFunc?.(rows[1]);
    const max = () => find('mult_opt_group').getComponent(MultOptGroup)?.max;
    await vi.waitFor(async () => {
      await clock.advance(100);
      expect(max()).toBe(5);
    });
    BagModule.Ins.updateItem({ code: TOKEN, num: 2 });
    await clock.advance(1000);
    expect(max()).toBe(1);
  },
);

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

it.each([
  ['the number of swaps', ItemBuyView, ActView89, PERIODIC_EXCHANGE, (offers: unknown) => [9, [[1, offers]]]],
  [
    'the number of pieces',
    Actview88UseView,
    ActView2122,
    ActivityType.HalloweenExchangeShop,
    (offers: unknown) => offers,
  ],
  ['a price', CommonTipsDialog, ActView88, ActivityType.DiamondGifts, (offers: unknown) => offers],
])('The dialog for %s closes when its event ends: the purchase was refused', async (...row) => {
  const [, dialog, page, code, configOf] = row;
  const store = ActivityModule.Ins;
  store.onLoad();
  const now = TimerManager.getServerTime();
  const diamonds = [[1, Currency.EPropertyTypeDiamond, 5]];
  fillTable(ItemLO, [{ id: TOKEN, name: 'token', icon: 'token', desc: '', color: 4, type: 0, effect: '' }]);
  const config = JSON.stringify(configOf([[7, [[3, TOKEN, 1]], diamonds, 5, '']]));
  store.setInfo(code, { code, startDt: now - 10, endDt: now + 5, config });
  line.receive(new CommonActivityInfoP_Activity_S2C(), { code, info: '{"targeted":[]}' });
  await show<unknown>(page, { activityCode: code });
  await clock.advance(500);
  const rows = find('list').getComponent(ScrollerListComponent)?.dataProvider as ActivityRow[];
  rows[0]?.btnFunc?.(rows[0]);
  await clock.advance(7000);
  expect(UIMgr.Ins.isOpen(dialog)).toBe(true);
  store.onUpdateData();
  expect(UIMgr.Ins.isOpen(dialog)).toBe(false);
});
