import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PropertyColorLO } from '#config/table/items';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { ServerClock } from '#core/utils/time/ServerClock';
import { DAY } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { Toggle } from '#engine/ui/Toggle';
import { UIMgr } from '#framework/view/UIMgr';
import type { CommonTip } from '#module/common/CommonTip';
import { CommonTipsDialog } from '#module/common/views';
import { PlayerModule } from '#module/player/PlayerModule';
import { PlayerModuleEventType } from '#module/player/PlayerModuleEventType';
import { clock } from '#runtime/Clock';
import { fillTable, find, openStage, show, tap, textOf } from './stage';

fillTable(PropertyColorLO, [{ type: 1, code: 1, icon: 'gem' }]);

beforeEach(openStage);
afterEach(async () => {
  UIMgr.Ins.close(CommonTipsDialog, false);
  await clock.advance(0);
  vi.restoreAllMocks();
});

const plain = (text: string) => text.replace(/<img[^>]*>/, '*').replace(/<[^>]+>/g, '');

it.each<[string, CommonTip]>([
  ['Sure?', { commonTips: 'Sure?', cost: [[1, 1, 5]] }],
  ['', { commonTips: [], cost: [[1, 1, 5]] }],
  ['one two', { commonTips: [{ text: 'one ' }, { text: 'two', style: { size: 20 } }] }],
  ['确定消耗*x5，兑换一次挑战次数？', { cost: [[1, 1, 5]] }],
  ['确定消耗*x5，兑换一次挑战次数？', { cost: '[[1, 1, 5]]' }],
  ['是否花费*x5 to reset?', { cost: [[1, 1, 5]], costTips: ' to reset?', reset: true }],
  ['确定reset?', { cost: [], costTips: 'reset?' }],
  ['reset?', { cost: [], costTips: 'reset?', reset: true }],
  ['Pay*x5 now', { cost: [[1, 1, 5]], customTips: 'Pay', costTips: ' now' }],
  ['', { cost: [[3, 30000009, 5]] }],
])('asks "%s"', async (text, tip) => {
  await show(CommonTipsDialog, tip);
  expect(plain(textOf('lbWithImage'))).toBe(text);
});

it.each([
  { button: 'btn_confirm', type: 1, isSkipped: true },
  { button: 'btn_cancle', type: 0, isSkipped: false },
])('$button answers $type, and only a yes is saved for today', async ({ button, type, isSkipped }) => {
  const source = `ask ${type}`;
  const [clickCB, onConfirm] = [vi.fn(), vi.fn()];
  await show(CommonTipsDialog, { commonTips: 'Sure?', cb: true, source, clickCB, onConfirm });
  find('cb_tips').getComponent(Toggle)!.isChecked = true;
  tap(button);
  await clock.advance(300);
  expect([clickCB.mock.calls, onConfirm.mock.calls.length]).toEqual([[[{ type }]], type]);
  expect(UserCacheMgr.Ins.getTodayData(source)).toEqual(isSkipped ? { isSkip: true } : undefined);
  expect(UIMgr.Ins.isOpen(CommonTipsDialog)).toBe(false);
});

it.each([
  { wait: 65, left: ['1分5秒后可继续观看', '1分4秒后可继续观看'], isGrey: true },
  { wait: 1, left: ['1秒后可继续观看', ''], isGrey: true },
  { wait: -5, left: ['', ''], isGrey: false },
])('counts $wait s down to the next advert', async ({ wait, left, isGrey }) => {
  const clickCB = vi.fn();
  const endTime = TimerManager.getServerTime() + wait;
  await show(CommonTipsDialog, { commonTips: 'More?', adConfig: { btn_lb: 'watch', endTime }, clickCB });
  const before = textOf('lb_ad2');
  await clock.advance(1000);
  expect([before, textOf('lb_ad2')]).toEqual(left);
  expect(find('btn_ad').getComponent(GrayEffect)?.enabled ?? false).toBe(isGrey);
  tap('btn_ad');
  expect([textOf('btn_adv_label'), clickCB.mock.calls]).toEqual(['watch', [[{ type: 3 }]]]);
});

it('offers "not again today" only with a key to save it under, and can have an empty title', async () => {
  const looks = [];
  for (const tip of [
    { cb: true, titleLb: '' },
    { cb: true, source: 'ask' },
  ]) {
    await show(CommonTipsDialog, { commonTips: 'Sure?', ...tip });
    looks.push([find('gp_cb').active, textOf('titleLb')]);
  }
  expect(looks).toEqual([
    [false, ''],
    [true, '提 示'],
  ]);
});

it('can stay open when the player taps beside it', async () => {
  const clickCB = vi.fn();
  await show(CommonTipsDialog, { commonTips: 'Sure?', clickBtnClose: true, clickCB });
  await clock.advance(500);
  tap('masker');
  expect(UIMgr.Ins.isOpen(CommonTipsDialog)).toBe(true);
  tap('btn_confirm');
  expect([UIMgr.Ins.isOpen(CommonTipsDialog), clickCB.mock.calls.length]).toEqual([false, 1]);
});

it('takes a price back when a day begins, as it may be free again, but keeps other questions', async () => {
  const onConfirm = vi.fn();
  const open = [];
  for (const question of [{ cost: [[1, 1, 5]] as const, clickBtnClose: true }, { commonTips: 'Sure?' }]) {
    await show(CommonTipsDialog, { ...question, onConfirm });
    await clock.advance(1000);
    open.push(UIMgr.Ins.isOpen(CommonTipsDialog));
    const tomorrow = TimerManager.getServerTime(false) + DAY;
    vi.spyOn(ServerClock.Ins, 'serverTime').mockReturnValue(tomorrow);
    await clock.advance(1000);
    open.push(UIMgr.Ins.isOpen(CommonTipsDialog));
    vi.restoreAllMocks();
  }
  expect([open, onConfirm.mock.calls]).toEqual([[true, false, true, true], []]);
});

it('takes a price back when the server begins the day, though the client’s clock was ahead and showed it before', async () => {
  await show(CommonTipsDialog, { cost: [[1, 1, 5]] });
  PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.OnNewDayPush);
  expect(UIMgr.Ins.isOpen(CommonTipsDialog)).toBe(false);
});
