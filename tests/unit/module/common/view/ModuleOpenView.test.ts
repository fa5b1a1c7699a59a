import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { CommonTipsDialog, ModuleOpenView } from '#module/common/views';
import { clock } from '#runtime/Clock';
import { find, openStage, show, tap, textOf } from './stage';

const SCREEN = 'CommonTipsDialog';
const feature = (id: number, target: string) => ({
  id,
  name: `feature ${id}`,
  pic: 'p',
  flyView: JSON.stringify(['Other', SCREEN]),
  flyPos: JSON.stringify(['', target]),
});
let waiting: ReturnType<typeof feature>[] = [];

beforeEach(() => {
  openStage();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(CommonModule.Ins, 'getNextModuleIds').mockImplementation(() => waiting as never);
});
afterEach(async () => {
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(0);
  vi.restoreAllMocks();
});

it('counts down, then moves each picture to its button, although the first one has none', async () => {
  await show(CommonTipsDialog, {});
  waiting = [
    feature(1, 'Nowhere#x'),
    feature(2, `${SCREEN}#btn_confirm`),
    feature(3, `${SCREEN}#buttons#3#0`),
  ];
  const markShown = vi.spyOn(CommonModule.Ins, 'addHasShowModule');
  await show(ModuleOpenView, { viewName: SCREEN });
  await clock.advance(300);
  tap('gp_main');
  await clock.advance(900);
  expect(markShown.mock.calls).toEqual([[1], [2], [3]]);
  const strip = find('gp_center');
  expect(strip.children.map(({ x, scale }) => [x, scale])).toEqual([[123, 1], [407, 1], [691, 1]]); // biome-ignore format: pairs
  expect([strip.width, textOf('lb_desc'), textOf('lb_close')]).toEqual([
    814,
    'feature 1、feature 2、feature 3',
    '点击空白处关闭(5)s',
  ]);
  await clock.advance(4600);
  expect(UIMgr.Ins.isOpen(ModuleOpenView)).toBe(true);
  const [, second] = strip.children;
  await clock.advance(420);
  const button = find('btn_confirm').toWorld();
  expect(Math.abs(second.toWorld().x - button.x)).toBeLessThan(20);
  await clock.advance(250);
  expect(UIMgr.Ins.isOpen(ModuleOpenView)).toBe(false);
});

it('closes without an animation when there are no features, or no buttons to move to', async () => {
  waiting = [];
  await show(ModuleOpenView, { viewName: SCREEN });
  await clock.advance(400);
  expect(UIMgr.Ins.isOpen(ModuleOpenView)).toBe(false);
  waiting = [feature(1, '')];
  await show(ModuleOpenView, { viewName: SCREEN });
  await clock.advance(800);
  tap('gp_main');
  expect(UIMgr.Ins.isOpen(ModuleOpenView)).toBe(false);
});
