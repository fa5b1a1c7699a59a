import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { RuneLO } from '#config/table/gear';
import { DAY } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ItemBuyView } from '#module/common/views';
import type { SwapRow } from '#module/exchange/view/ActView89';
import { ActView43, ActView89, ActView338, ActView342 } from '#module/exchange/views';
import { RuneModule } from '#module/rune/RuneModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { PERIODIC_EXCHANGE as code } from '#rules/activities/exchange';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { fillTable, find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

beforeAll(() => {
  openStage();
  ActivityModule.Ins.onLoad();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  vi.restoreAllMocks();
});

it.each([
  ['which the open page notices by itself', false],
  ['or ends while the data load', true],
])('an exchange can be made until its period ends, %s', async (_, isLoading) => {
  new FakeLine();
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockReturnValue(undefined);
  const thing = [[3, 8, 1]];
  const periods = [1, 2].map((period) => [period, [[period, thing, thing, 5, '']]]);
  const startDt = TimerManager.getServerTime() - 3 * DAY + 5;
  const announce = () => {
    ActivityModule.Ins.setInfo(code, { code, startDt, endDt: 4e9, config: JSON.stringify([3, periods]) });
    ActivityModule.Ins.setData(code, { targeted: [] });
  };
  announce();
  await show(ActView89, { activityCode: code });
  const rows = () => (find('list').getComponent(ScrollerListComponent)?.dataProvider ?? []) as SwapRow[];
  const [first] = rows();
  expect(first.id).toBe(1);
  first.btnFunc?.(first);
  // After a reconnect, all data load anew.
  ActivityModule.Ins.onUpdateData();
  await clock.advance(2000);
  expect(UIMgr.Ins.isOpen(ItemBuyView)).toBe(true);
  announce();
  expect(UIMgr.Ins.isOpen(ItemBuyView)).toBe(true);
  if (isLoading) ActivityModule.Ins.onUpdateData();
  await clock.advance(10_000);
  if (isLoading) announce();
  expect([rows().map(({ id }) => id), UIMgr.Ins.isOpen(ItemBuyView)]).toEqual([[2], false]);
});

const price = (num: number) => [[1, 1, num]];
it.each([
  {
    shop: 'festival shop',
    view: ActView43,
    code: ActivityType.LanternFestivalEnvoy,
    list: 'list',
    config: [1, 2, 3].map((id) => [id, price(5), price(5), 1, '']),
    sold: (num: number) => ({ targeted: [{ code: 1, times: num }] }),
  },
  {
    shop: 'group purchase',
    view: ActView342,
    code: ActivityType.GroupBuying,
    list: 'giftList',
    config: [
      [9, price(300), price(1), 3, [[0, 10_000]]],
      [1, 2, 3].map((id) => [id, 0, price(1), 1, 0, price(80 * id), '']),
    ],
    sold: (num: number) => ({ buyCount: 900, baseInfos: [], targeted: { 1: num }, refund: [] }),
  },
])(
  '$shop: an offer that sells out keeps its place until the page opens again, so that the next tap buys no other one',
  async ({ view, code, list, config, sold }) => {
    new FakeLine();
    const order = () =>
      Array.from(find(list).getComponent(ScrollerListComponent)!.dataProvider as SwapRow[], ({ id }) => id);
    runActivity(code, config, sold(0));
    await show(view, { activityCode: code });
    ActivityModule.Ins.setData(code, sold(1));
    await clock.advance(100);
    expect(order()).toEqual([1, 2, 3]);
    UIMgr.Ins.close(view, false);
    await show(view, { activityCode: code });
    expect(order()).toEqual([2, 3, 1]);
  },
);

it('a rune is only seen to change if there is a connection', async () => {
  new FakeLine();
  const isOnline = vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(false);
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  vi.spyOn(RuneModule.Ins, 'getRuneByUuid').mockReturnValue({ code: 1 } as never);
  fillTable(RuneLO, [1, 2].map((code) => ({ code, id: code, level: 1 })) as never);
  runActivity(ActivityType.Replacement, [[0, [[1, [[1, 1, 50]]]]]], { targeted: [] });
  await show(ActView338, { activityCode: ActivityType.Replacement });
  Object.assign(ActivityModule.Ins, { actOriginRuneUuid: 'mine', actTargetRuneCode: 2 });
  const isSeen = () => {
    tap('btn_displace');
    return find('probar_spine').active;
  };
  const offline = isSeen();
  isOnline.mockReturnValue(true);
  expect([offline, isSeen()]).toEqual([false, true]);
});
