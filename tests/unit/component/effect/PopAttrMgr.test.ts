import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PopAttrMgr } from '#component/effect/PopAttrMgr';
import { Label } from '#engine/text/Label';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';
import { openStage } from '../../module/common/view/stage';

beforeEach(openStage);
afterEach(() => vi.restoreAllMocks());

const ATTACK = 1;
const LINES = [84, 42, 0];
/** Visible texts, from the top. */
const words = () => {
  const tips = [...(UIMgr.Ins.getLayer(UILayerType.PopTip)?.children ?? [])].sort((a, b) => b.y - a.y);
  return tips.map((tip) => tip.find('tipText')!.getComponent(Label)!.string.replace(/.*[+]/, ''));
};
const gain = (value: number) => {
  for (const [i, y] of LINES.entries()) PopAttrMgr.Ins.showAttrTips(ATTACK, (value + i) * 100, { x: 0, y });
};

it('keeps each line in its place under fast taps, and removes all lines in the end', async () => {
  // The first load of the prefab fails; the next gain loads it again.
  vi.spyOn(ResourceManager.sInstance, 'load').mockImplementationOnce((_path, _type, done) => {
    done?.(new Error('lost'), null);
    return 1;
  });
  gain(1);
  await clock.advance(0);
  gain(10);
  await vi.waitFor(async () => {
    await clock.advance(50);
    expect(words()).toEqual(['10', '11', '12']);
  });
  await clock.advance(2000);
  expect(words()).toEqual([]);
  // The prefab is loaded now, so its lines show at once.
  gain(20);
  expect(words()).toEqual(['20', '21', '22']);
  await clock.advance(300);
  gain(30);
  expect(words()).toEqual(['30', '31', '32']);
  await clock.advance(2000);
  expect(words()).toEqual([]);
});
