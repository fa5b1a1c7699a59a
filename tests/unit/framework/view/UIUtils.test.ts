import { afterEach, expect, it, vi } from 'vitest';
import { FontAsset } from '#engine/assets/FontAsset';
import { BlackEffect } from '#engine/effects/BlackEffect';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { Widget } from '#engine/layout/Widget';
import { stopTweens } from '#engine/motion/Tween';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { UIUtils } from '#framework/view/UIUtils';
import { FakeLoads } from '#tests/unit/extension/game/FakeLoads';

afterEach(() => vi.restoreAllMocks());

it.each([
  ['setGrey', GrayEffect],
  ['setBlack', BlackEffect],
] as const)('%s adds its effect once, and only to switch it on', (method, type) => {
  const node = new Node();
  UIUtils[method](node, false);
  expect(node.components).toEqual([]);
  for (const on of [true, true, false, true]) UIUtils[method](node, on);
  expect(node.components).toHaveLength(1);
  expect(node.getComponent(type)?.enabled).toBe(true);
  UIUtils[method](node, false);
  expect(node.getComponent(type)?.enabled).toBe(false);
});

it("shakes less and less around the node's position, and returns to it", () => {
  const node = new Node();
  node.setPosition(7, 100);
  const motion = UIUtils.shake(node, 1, 20, 5, 2);
  node.y = 0;
  motion.start();
  const steps = [0.05, ...new Array(5).fill([0.05, 0.1, 0.1]).flat(), 0.05];
  const heights = steps.map((dt) => {
    runFrame(dt);
    return node.y - 100;
  });
  expect(heights).toEqual([20, 20, -20, 10, 10, -10, 5, 5, -5, 2.5, 2.5, -2.5, 1.25, 1.25, -1.25, 0.625, 0]);
  expect(steps.reduce((sum, dt) => sum + dt)).toBeCloseTo(1.35);
  expect([node.x, motion.isRunning]).toEqual([7, false]);
});

it('blinks and sways only when started', () => {
  const node = new Node();
  const motions = [UIUtils.blink(node, 1), UIUtils.shade(node)];
  runFrame(1);
  expect([node.opacity, node.angle]).toEqual([255, 0]);
  for (const motion of motions) motion.start();
  const seen = [0.25, 0.25, 0.5, 0.5, 0.5].map((dt) => {
    runFrame(dt);
    return [node.opacity, node.angle].map(Math.round);
  });
  expect(seen).toEqual([[191, 10], [128, -10], [0, -10], [128, -10], [255, -10]]); // biome-ignore format: pairs
  stopTweens(node);
});

it('changes only the sides and offsets that are given', () => {
  const node = new Node();
  node.setSize(10, 20);
  UIUtils.setUISize(node, 30);
  UIUtils.setWigdetHV(node, 1, 2);
  const widget = node.addComponent(Widget, { horizontalCenter: 5, verticalCenter: 6 });
  UIUtils.setWigdetHV(node, undefined, 0);
  expect([node.width, node.height, widget.horizontalCenter, widget.verticalCenter]).toEqual([30, 20, 5, 0]);
});

it('keeps a reference to the font that a label shows', () => {
  const loads = new FakeLoads();
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const scene = new Node();
  scene.becomeRoot();
  const label = scene.addChild(new Node()).addComponent(Label);
  const [bitmap, common] = [new FontAsset('a', true).addRef(), new FontAsset('b').addRef()];
  UIUtils.setFont('gold', label);
  loads.answer('resources/fonts/bmf/gold', bitmap);
  expect([label.font, bitmap.refCount]).toEqual([bitmap, 2]);
  UIUtils.setCommonFont('none', label);
  loads.answer('login/fonts/ttf/none');
  expect([label.font, log.mock.calls[0][0]]).toEqual([bitmap, '加载拼字失败']);
  UIUtils.setCommonFont('main', label);
  loads.answer('login/fonts/ttf/main', common);
  expect([label.font, bitmap.refCount, common.refCount]).toEqual([common, 1, 2]);
  UIUtils.setFont('late', label);
  label.node.destroy();
  expect([common.refCount, loads.pending]).toEqual([1, []]);
});
