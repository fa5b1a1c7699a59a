import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { MomentMgr } from '#framework/view/MomentMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { OpensByItself } from '#module/activity/OpensByItself';
import { ActView32, ActView1016 } from '#module/gifts/views';
import { RechargeMgr } from '#module/recharge/RechargeMgr';
import { RechargeModule } from '#module/recharge/RechargeModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const gift = [[1, 1, 50]];
const [GOODS, OTHER_GOODS] = [601, 602];
const buy = vi.spyOn(RechargeMgr.Ins, 'purchase');
const bought = () => buy.mock.calls.map(([{ id }]) => id);

beforeAll(() => openStage());
beforeEach(() => {
  new FakeLine();
  buy.mockReset().mockReturnValue();
  RechargeModule.Ins.goodList = [GOODS, OTHER_GOODS].map((id) => ({ id, price: 6 })) as never;
});
afterEach(() => {
  RechargeModule.Ins.goodList = [];
  UIMgr.Ins.closeAllViewAndPanel();
});

it('sells the lucky gift once for each offer', async () => {
  const code = ActivityType.NoRechargeGift;
  const offer = (targeted: number[]) =>
    runActivity(code, [[GOODS, 7, gift]], { giftL: [{ dt: 4e9 }, { dt: 4e9 }], targeted });
  offer([7]);
  await show(ActView32, { activityCode: code });
  tap('buyBtn');
  expect(bought()).toEqual([GOODS]);
  offer([7, 7]);
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(ActView32)).toBe(false);
});

it('selects the festival gift that ends first at each opening', async () => {
  const code = ActivityType.NewRole1016;
  const config = [GOODS, OTHER_GOODS].map((goods, i) => [i + 1, goods, 0, gift, 0, '', '', 0]);
  runActivity(code, config, { giftL: [[1, 4e9], [2, 3.9e9]], targeted: [] }); // biome-ignore format: pairs
  for (const button of ['btn_right', undefined]) {
    await show(ActView1016, { activityCode: code });
    if (button) tap(button);
    tap('btn_buy');
    UIMgr.Ins.close(ActView1016);
    await clock.advance(500);
  }
  expect(bought()).toEqual([GOODS, OTHER_GOODS]);
});

it('a gift that the player has already looked at no longer opens by itself', () => {
  vi.spyOn(OpensByItself.prototype, 'isFree', 'get').mockReturnValue(true);
  const queue = vi.spyOn(MomentMgr.Ins, 'show').mockReturnValue();
  runActivity(ActivityType.NewRole, [[1, GOODS, 0, gift, 0, '', '', 0]], { giftL: [[1, 4e9]], targeted: [] });
  ActivityModule.Ins.openViewByCode(ActivityType.NewRole);
  expect(queue.mock.calls.map(([{ name }, { data }]) => [name, data?.()])).toEqual([
    ['ActView16', undefined],
  ]);
});
