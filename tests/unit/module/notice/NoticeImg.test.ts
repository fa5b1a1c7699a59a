import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeImg, NoticeImgTypes } from '#module/notice/NoticeImg';
import { PoolMgr } from '#runtime/PoolMgr';
import { forgetSingles } from '#runtime/single';
import { FakeLoads } from '../../extension/game/FakeLoads';

let loads: FakeLoads;
let dot: NoticeImg;

beforeEach(() => {
  forgetSingles();
  loads = new FakeLoads();
  dot = PoolMgr.impl(NoticeImg);
});
afterEach(() => vi.restoreAllMocks());

const number = () => dot.root.find('notice_label_obj');

test('a number set before its label exists shows later, and the label is created once', () => {
  dot.valueStr = '3';
  dot.initFromType(NoticeImgTypes.HasNum);
  dot.active = true;
  expect(number()?.getComponent(Label)?.string).toBe('3');
  dot.initFromType(NoticeImgTypes.Simple);
  expect(number()?.active).toBe(false);
  dot.initFromType(true);
  expect([number()?.active, dot.root.children.length, loads.started.length]).toEqual([true, 1, 1]);
});

test('a dot bound to a screen’s sprite switches only that, and survives the end of the screen', () => {
  const sprite = new Node().addComponent(GameSprite);
  const label = new Node().addComponent(Label);
  dot.initFromCustom(sprite, label);
  dot.active = true;
  dot.valueStr = '12';
  expect([dot.root.active, sprite.node.active, label.string]).toEqual([false, true, '12']);
  sprite.node.destroy();
  label.node.destroy();
  expect(() => dot.recover()).not.toThrow();
});

test('a recycled dot is reset', () => {
  const button = new Node();
  dot.initFromType(NoticeImgTypes.HasNum);
  dot.setParent(button);
  dot.root.setPosition(25, 30);
  dot.root.setScale(0.8);
  dot.valueStr = '7';
  dot.active = true;
  dot.recover();
  expect([button.children.length, dot.active, dot.root.position, dot.root.scale]).toEqual([
    0,
    false,
    { x: 0, y: 0 },
    1,
  ]);
  expect(loads.pending).toEqual([]);
  expect([PoolMgr.impl(NoticeImg), PoolMgr.impl(NoticeImg)].map((next) => next === dot)).toEqual([
    true,
    false,
  ]);
  dot.initFromType(NoticeImgTypes.HasNum);
  expect(number()?.getComponent(Label)?.string).toBe('');
  expect(loads.pending, 'its font had not loaded yet').toHaveLength(1);
});
