import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { RechargeModule, RechargeModuleEventType } from '#module/recharge/RechargeModule';
import { QQIOSRechargePanel, QrcodePanel } from '#module/recharge/views';
import { clock } from '#runtime/Clock';
import { find, openStage, show, tap, textOf } from '../common/view/stage';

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
