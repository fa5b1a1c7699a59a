import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PropertyColorLO } from '#config/table/items';
import { PublicBuyCostLO } from '#config/table/shops';
import { ServerClock } from '#core/utils/time/ServerClock';
import { DAY } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { WalletModule } from '#framework/service/WalletModule';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { MultOptGroup, MultOptGroupTypes } from '#framework/view/widget/MultOptGroup';
import { CommonBuyTimesPanel } from '#module/common/views';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap, textOf, touches } from './stage';

const moduleId = 7;

fillTable(PropertyColorLO, [{ type: 1, code: 1, name: 'gems', icon: 'gem' }]);
fillTable(
  PublicBuyCostLO,
  [10, 20, 40].map((price, i) => ({
    type: moduleId,
    num: i + 1,
    costs: EntityDataLoader.Ins.getRewardList([{ type: 1, code: 1, num: price }]),
  })),
);

let toasts: string[] = [];

beforeEach(() => {
  openStage();
  toasts = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(text));
});
afterEach(async () => {
  UIMgr.Ins.close(CommonBuyTimesPanel, false);
  await clock.advance(0);
  vi.restoreAllMocks();
});

it('sells the chosen number, up to what the player can pay', async () => {
  WalletModule.Ins.setCurrency(1, 100);
  const buyCB = vi.fn();
  await show(CommonBuyTimesPanel, { moduleId, hasBuyNum: 0, itemCfg: { type: 1, code: 1 }, buyCB });
  await clock.advance(300);
  const looks = [1, 2, 9].map((wanted) => {
    find('numChooseGroup').getComponent(MultOptGroup)!.dispatchEvent(MultOptGroupTypes.NumberChanged, wanted);
    return [textOf('num'), textOf('costNum')];
  });
  expect([textOf('tipsTxt'), looks]).toEqual([
    '兑换gems',
    [
      ['1', '10'],
      ['2', '30'],
      ['3', '70'],
    ],
  ]);
  tap('costBtn');
  expect([buyCB.mock.calls, toasts, UIMgr.Ins.isOpen(CommonBuyTimesPanel)]).toEqual([[[3]], [], false]);
});

it('shows a price that has risen before it sells, also after a double tap', async () => {
  WalletModule.Ins.setCurrency(1, 100);
  const buyCB = vi.fn();
  const data = { moduleId, hasBuyNum: 0, buyCB };
  await show(CommonBuyTimesPanel, data);
  await clock.advance(300);
  const touch = () => {
    const place = find('costBtn').toWorld({ x: 0, y: 0 });
    touches.begin(1, place);
    touches.end(1, place);
  };
  data.hasBuyNum = 1;
  touch();
  touch();
  expect([textOf('costNum'), buyCB.mock.calls]).toEqual(['20', []]);
  await clock.advance(500);
  touch();
  expect(buyCB.mock.calls).toEqual([[1]]);
});

it('shows the new price of the chosen number as soon as an earlier purchase is answered', async () => {
  WalletModule.Ins.setCurrency(1, 100);
  const data = { moduleId, hasBuyNum: 0, buyCB: vi.fn() };
  await show(CommonBuyTimesPanel, data);
  find('numChooseGroup').getComponent(MultOptGroup)!.num = 2;
  data.hasBuyNum = 1;
  await clock.advance(500);
  expect([textOf('num'), textOf('costNum')]).toEqual(['2', '60']);
  // A tap at this moment still means the old price.
  tap('costBtn');
  expect(data.buyCB).not.toHaveBeenCalled();
});

const LIMIT = '次数已达上限';

it.each([
  { why: 'too expensive', owned: 9, data: {}, expected: ['货币不足'] },
  { why: 'sold out', owned: 99, data: { hasBuyNum: 3, maxBuyNum: 3 }, expected: [LIMIT] },
  {
    why: 'sold out and too expensive',
    owned: 0,
    data: { hasBuyNum: 3, maxBuyNum: 3, fail_buy_tips: 'no' },
    expected: ['no'],
  },
  { why: 'full', owned: 99, data: { curNum: 5, maxNum: 5 }, expected: [LIMIT, LIMIT] },
])('sells nothing and stays open when it is $why', async ({ owned, data, expected }) => {
  WalletModule.Ins.setCurrency(1, owned);
  const buyCB = vi.fn();
  await show(CommonBuyTimesPanel, { moduleId, hasBuyNum: 0, buyCB, ...data });
  tap('costBtn');
  expect([toasts, buyCB.mock.calls, UIMgr.Ins.isOpen(CommonBuyTimesPanel)]).toEqual([expected, [], true]);
});

it('sells once money that arrives while it is open covers the price', async () => {
  WalletModule.Ins.setCurrency(1, 9);
  const buyCB = vi.fn();
  await show(CommonBuyTimesPanel, { moduleId, hasBuyNum: 0, buyCB });
  WalletModule.Ins.setCurrency(1, 10);
  tap('costBtn');
  expect([toasts, buyCB.mock.calls]).toEqual([[], [[1]]]);
});

it('sells nothing once stamina that has come back leaves no room', async () => {
  WalletModule.Ins.setCurrency(1, 100);
  const data = { moduleId, hasBuyNum: 0, curNum: 4, maxNum: 5, buyCB: vi.fn() };
  await show(CommonBuyTimesPanel, data);
  data.curNum = 5;
  tap('costBtn');
  expect([toasts, data.buyCB.mock.calls]).toEqual([[LIMIT], []]);
});

it('closes when a day begins, as the feature may have closed', async () => {
  await show(CommonBuyTimesPanel, { moduleId, hasBuyNum: 0 });
  const tomorrow = TimerManager.getServerTime(false) + DAY;
  vi.spyOn(ServerClock.Ins, 'serverTime').mockReturnValue(tomorrow);
  await clock.advance(1000);
  expect(UIMgr.Ins.isOpen(CommonBuyTimesPanel)).toBe(false);
});

it('does not open for a feature without prices', async () => {
  await show(CommonBuyTimesPanel, { moduleId: 8, hasBuyNum: 0 });
  expect([toasts, UIMgr.Ins.isOpen(CommonBuyTimesPanel)]).toEqual([['无配置'], false]);
});
