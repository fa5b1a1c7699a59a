import { expect, it, vi } from 'vitest';
import { tapCard } from '#module/cards/cards';
import { RechargeMgr } from '#module/recharge/RechargeMgr';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { runActivity } from '../activity/runActivity';

it('the order for a card names its activity as text', () => {
  const gift = [[1, 1, 50]];
  vi.spyOn(RechargeMgr.Ins, 'findGoods').mockReturnValue({ id: 9, price: 30 } as never);
  const purchase = vi.spyOn(RechargeMgr.Ins, 'purchase').mockReturnValue();
  const code = ActivityType.MonthCard;
  runActivity(code, [9, 30, gift, gift, 0, 0, 0], { buyDt: 0, giftDt: 0 });
  tapCard(code);
  expect(purchase.mock.calls[0]?.[4]).toMatchObject({ activityType: '9', code: 9, reward: gift });
});
