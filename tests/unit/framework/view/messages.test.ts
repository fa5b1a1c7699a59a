import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import popMsgView from '#assets/login/prefabs/view/popMsgView';
import tooltipView from '#assets/login/prefabs/view/tooltipView';
import { Label } from '#engine/text/Label';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { PopMsgView } from '#framework/view/pop/PopMsgView';
import { TooltipView } from '#framework/view/pop/TooltipView';
import { TooltipMgr } from '#framework/view/TooltipMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { Stage } from './Stage';

/** A moment whose title reaches up to 400 above the screen's centre. */
class Victory extends BaseView {
  override skinName = 'victory';
  override stays = 60;
}

let stage: Stage;
beforeEach(() => {
  stage = new Stage({
    'login/prefabs/view/popMsgView': popMsgView,
    'login/prefabs/view/tooltipView': tooltipView,
    victory: { name: 'victory', children: [{ name: 'titlePlace', y: 350, size: [720, 100] }] },
  });
});
afterEach(() => {
  stage.leave();
  vi.restoreAllMocks();
});

/** Texts and edges of the messages on the screen, from top to bottom. */
function toasts(): { text: string; top: number; bottom: number }[] {
  const nodes = stage.ui.getView(PopMsgView)?.root.children.filter((node) => node.active) ?? [];
  return nodes
    .map((node) => ({
      text: node.find('toastText')?.getComponent(Label)?.string ?? '',
      top: node.y + node.height / 2,
      bottom: node.y - node.height / 2,
    }))
    .sort((a, b) => b.top - a.top);
}

describe('toasts', () => {
  it('show at the bottom of the screen, the newest instead of the others, and disappear by themselves', async () => {
    PopMgr.Ins.show('one');
    PopMgr.Ins.init(PopMsgView, stage.ui);
    await stage.load();
    stage.wait(0.3);
    expect(toasts().map(({ text }) => text)).toEqual(['one']);
    for (const text of ['two', 'three']) PopMgr.Ins.show(text);
    stage.wait(0.3);
    expect(toasts()).toMatchObject([{ text: 'three', bottom: -630 }]);
    stage.wait(2);
    expect(toasts()).toEqual([]);
  });

  it('stack up above the title of a moment without overlapping, however fast and long they are', async () => {
    stage.ui.open(Victory, UILayerType.View);
    await stage.load();
    PopMgr.Ins.init(PopMsgView, stage.ui);
    const long = 'a very long message that needs more than one line, since it says so much about so little';
    for (const text of ['a', 'b', long, 'c']) {
      PopMgr.Ins.show(text);
      await stage.load();
      stage.wait(0.05);
    }
    stage.wait(0.3);
    const shown = toasts();
    expect(shown.map(({ text }) => text)).toEqual([long, 'c']);
    expect(shown.at(-1)?.bottom).toBeGreaterThan(400);
    expect(shown[0].top).toBeLessThanOrEqual(640);
    for (const [i, { bottom }] of shown.slice(0, -1).entries())
      expect(bottom).toBeGreaterThan(shown[i + 1].top);
    stage.wait(2);
    expect(toasts()).toEqual([]);
    PopMgr.Ins.show('again');
    stage.wait(1.5);
    expect(toasts().map(({ text }) => text)).toEqual(['again']);
  });

  it('of rewards show all of them, in turn', async () => {
    PopMgr.Ins.init(PopMsgView, stage.ui);
    for (let num = 1; num <= 9; num++) {
      PopMgr.Ins.addRewardMsg({ name: '金币', icon: 'any', num: num * 100_000, color: 2 });
    }
    await stage.load();
    const seen = new Set<string>();
    for (let i = 0; i < 130; i++) {
      stage.wait(0.1);
      const now = toasts();
      expect(now.length).toBeLessThanOrEqual(1);
      for (const { text } of now) seen.add(text);
    }
    expect([...seen].sort()).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9].map((n) => `金币 ×${n}0万`));
  });

  /** Opens a moment, and announces a reward while it loads. */
  const earnWhileLoading = async () => {
    PopMgr.Ins.init(PopMsgView, stage.ui);
    PopMgr.Ins.show('ready');
    await stage.load();
    stage.ui.open(Victory, UILayerType.View);
    PopMgr.Ins.addRewardMsg({ name: '金币', icon: 'any', num: 5, color: 2 });
  };

  it('of rewards wait for a moment that is still loading, and show above its title', async () => {
    await earnWhileLoading();
    expect(toasts().map(({ text }) => text)).toEqual(['ready']);
    await stage.load();
    stage.wait(0.3);
    const reward = toasts().find(({ text }) => text === '金币 ×5');
    expect(reward?.bottom).toBeGreaterThan(400);
  });

  it('of rewards wait for a screen that loads for two seconds at most', async () => {
    await earnWhileLoading();
    stage.wait(1.8);
    // Each message opens the view anew.
    PopMgr.Ins.addRewardMsg({ name: '铁矿', icon: 'any', num: 5, color: 2 });
    stage.wait(0.1);
    expect(toasts()).toEqual([]);
    stage.wait(0.4);
    expect(toasts()).toMatchObject([{ text: '金币 ×5' }]);
  });

  it('leave the bottom of the screen when a moment opens, which has its own text there', async () => {
    PopMgr.Ins.init(PopMsgView, stage.ui);
    PopMgr.Ins.show('level 5');
    await stage.load();
    stage.wait(0.3);
    stage.ui.open(Victory, UILayerType.View);
    await stage.load();
    stage.wait(0.1);
    expect(toasts()).toMatchObject([{ text: 'level 5' }]);
    expect(toasts()[0].bottom).toBeGreaterThan(400);
  });

  it('let touches through', async () => {
    PopMgr.Ins.init(PopMsgView, stage.ui);
    PopMgr.Ins.addMidMsg('a');
    const tapped = vi.fn();
    stage.root.on('touch-end', tapped);
    await stage.load();
    stage.wait(0.3);
    stage.tap(0, 0);
    expect(tapped).toHaveBeenCalledTimes(1);
  });
});

it.each([
  ['in the middle', { x: 0, y: 0 }],
  ['in a corner', { x: 355, y: 635 }],
  ['in the other', { x: -355, y: -635 }],
])('a tooltip for something %s fits on the screen, and closes at a touch', async (_title, at) => {
  TooltipMgr.Ins.init(TooltipView, stage.ui);
  TooltipMgr.Ins.show({ text: 'what this is good for', at });
  await stage.load();
  stage.wait();
  const bubble = stage.ui.getView(TooltipView)?.getNode('bubble');
  const { x = 0, y = 0, width = 0, height = 0 } = bubble ?? {};
  expect(width).toBeGreaterThan(60);
  expect(Math.abs(x) + width / 2).toBeLessThanOrEqual(340);
  expect(Math.abs(y) + height / 2).toBeLessThanOrEqual(620);
  stage.tap(300, 300);
  expect(stage.ui.isOpen(TooltipView)).toBe(false);
});
