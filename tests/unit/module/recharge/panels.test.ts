import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { VipLO } from '#config/table/shops';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActView94 } from '#module/cards/views';
import { PlayerModule } from '#module/player/PlayerModule';
import { VipPage } from '#module/recharge/component/VipPage';
import { RechargeModule, RechargeModuleEventType } from '#module/recharge/RechargeModule';
import { QQIOSRechargePanel, QrcodePanel } from '#module/recharge/views';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap, textOf } from '../common/view/stage';

let toasts: string[];

beforeEach(() => {
  openStage();
  toasts = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(text));
});
afterEach(() => vi.restoreAllMocks());

it('shows the QR code of an order until that order is paid', async () => {
  await show(QrcodePanel, { qrCode: 'code', orderId: 'mine' });
  const pay = async (orderId: string) => {
    RechargeModule.Ins.dispatchEvent(RechargeModuleEventType.PushRechargeSuccessPPush, orderId);
    await clock.advance(1000);
  };
  for (const other of ['other', '']) await pay(other);
  expect(UIMgr.Ins.isOpen(QrcodePanel)).toBe(true);
  await pay('mine');
  expect(UIMgr.Ins.isOpen(QrcodePanel)).toBe(false);
});

it.each([
  [720, 432, 504],
  [2048, 987, 1152],
])('in a window %i wide, the QR code panel takes up %i × %i', async (window, width, height) => {
  vi.spyOn(UIMgr.Ins.canvasSize, 'x', 'get').mockReturnValue(window);
  await show(QrcodePanel, { qrCode: 'code' });
  const panel = find('qrcodePanel');
  expect([panel.width, panel.height].map(Math.round)).toEqual([width, height]);
  const body = panel.find('body')!;
  expect(body.width * body.scale).toBeCloseTo(panel.width);
  UIMgr.Ins.close(QrcodePanel);
});

it('after the gift of a lower level, the VIP page shows the player’s own level, and after a payment the new one', async () => {
  fillTable(
    VipLO,
    [0, 1, 2, 3, 999999].map((level) => ({ level })),
  );
  const update = (vipLevel: number, gifts: number[]) =>
    PlayerModule.Ins.updateVipInfo({ vipLevel, exp: 0, vipGiftGot: JSON.stringify(gifts) } as never);
  const shownLevel = () => find('RechargeView_VipPage').getComponent(VipPage)?.data.level;
  const open = () => show(ActView94, { activityCode: ActivityType.VipPrivilege });
  update(1, []);
  await open();
  // As after a reconnect.
  update(1, []);
  expect(shownLevel()).toBe(0);
  update(1, [0]);
  expect(shownLevel()).toBe(1);
  update(1, [0, 1]);
  await open();
  update(2, [0, 1]);
  expect(shownLevel()).toBe(2);
});

it('after the gift of a low level, the list of VIP levels stays at the next one, while the player’s own shows', async () => {
  const own = 19;
  fillTable(
    VipLO,
    Array.from({ length: own + 2 }, (_, level) => ({ level })),
  );
  const update = (taken: number[]) =>
    PlayerModule.Ins.updateVipInfo({ vipLevel: own, exp: 0, vipGiftGot: JSON.stringify(taken) } as never);
  update([]);
  await show(ActView94, { activityCode: ActivityType.VipPrivilege });
  await clock.advance(1000);
  update([0]);
  await clock.advance(1000);
  const isInSight = (level: number) =>
    find('scl_vip').getComponent(ScrollerListComponent)?.getItemByIndex(level) !== undefined;
  expect([isInSight(1), isInSight(own)]).toEqual([true, false]);
  expect(find('RechargeView_VipPage').getComponent(VipPage)?.data.level).toBe(own);
});

it('copies the link of an order, if there is one', async () => {
  const copied: string[] = [];
  vi.spyOn(SDKMgr.Ins.sdk, 'copyToClipBoard').mockImplementation((text, done) => {
    copied.push(text);
    done?.(true);
  });
  for (const url of ['https://pay.test/1', '']) {
    await show(QQIOSRechargePanel, { url, name: 'gems', price: 30 });
    expect(textOf('lb_desc')).toContain('30');
    tap('btn_copy');
    UIMgr.Ins.close(QQIOSRechargePanel);
    await clock.advance(1000);
  }
  expect(copied).toEqual(['https://pay.test/1']);
  expect(toasts).toEqual(['复制成功', '支付链接生成失败']);
});
