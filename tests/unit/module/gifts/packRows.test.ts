import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { REWARD_STATUS as Status } from '#core/constant/gameCodes';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ScreenAct } from '#module/activity/base/ScreenAct';
import { packRows } from '#module/gifts/packRows';
import { RechargeMgr } from '#module/recharge/RechargeMgr';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { limitedGifts } from '#rules/activities/giftLists';

const act = new ScreenAct();
act.code = 6;
const gift = [[1, 1, 50]];
const [FREE, PAID, SOLD_OUT] = [0, 601, 602];
const claim = vi.spyOn(ActivityModule.Ins, 'getCommonReward');
const buy = vi.spyOn(RechargeMgr.Ins, 'purchase');
const getGoodList = vi.spyOn(RechargeMgr.Ins, 'getGoodList').mockReturnValue();

beforeEach(() => {
  const config = limitedGifts.config([
    [1, PAID, gift, 2, 0, 'A'],
    [2, FREE, gift, 1, 0, 'B'],
    [3, SOLD_OUT, gift, 999, 0, 'C'],
  ]);
  const data = limitedGifts.data({ giftL: [{ code: 3, times: 999 }] });
  vi.spyOn(ActivityModule.Ins, 'read').mockReturnValue({ config, data });
  claim.mockReset().mockReturnValue();
  buy.mockReset().mockReturnValue();
});
afterEach(() => {
  RechargeModule.Ins.goodList = [];
});

const tapAll = (rows = packRows(act)) => {
  for (const row of rows) row.btnFunc?.(row);
};

it('without prices, claims only free packs, and a tap on another one requests the prices again', () => {
  expect(packRows(act).map(({ title, status }) => [title, status])).toEqual([
    ['B', Status.AVAILABLE],
    ['A', Status.CANBUY],
    ['C', Status.HASBUY],
  ]);
  tapAll();
  expect(claim.mock.calls.map(([{ jsonArgs }]) => jsonArgs)).toEqual(['{"code":2}']);
  expect(buy).not.toHaveBeenCalled();
  expect(getGoodList).toHaveBeenCalledTimes(1);
});

it('sells packs that are in the goods list', () => {
  RechargeModule.Ins.goodList = [{ id: PAID, price: 6 }] as never;
  tapAll();
  const offer = { activityType: 6, code: 1, productName: undefined, reward: gift };
  const order = [{ id: PAID, price: 6 }, 2, '1', JSON.stringify(offer), offer];
  expect(buy.mock.calls).toEqual([order]);
});

it('shows no limit for packs that can be bought 999 times', () => {
  expect(packRows(act, true).map(({ max }) => max)).toEqual([1, 2, undefined]);
});

it('a pack without a maximum can be taken once', () => {
  const config = limitedGifts.config([[4, FREE, gift]]);
  const statusAfter = (times: number) => {
    const data = limitedGifts.data({ giftL: times ? [{ code: 4, times }] : [] });
    vi.spyOn(ActivityModule.Ins, 'read').mockReturnValue({ config, data });
    return packRows(act)[0]?.status;
  };
  expect([0, 1].map(statusAfter)).toEqual([Status.AVAILABLE, Status.HASBUY]);
});
