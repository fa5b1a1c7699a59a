import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { engine } from '#engine/Engine';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { coverSides } from '#module/main/coverSides';
import { BackGroundView } from '#module/main/views';
import { clock } from '#runtime/Clock';
import { find, openStage } from '../common/view/stage';

beforeEach(openStage);
afterEach(() => UIMgr.Ins.close(BackGroundView, false));

it('fills the sides of a window that is wider than a phone, and follows its size', async () => {
  const window = UIMgr.Ins.getLayer(UILayerType.SideCover)!.parent!;
  const resize = async (width: number, height: number) => {
    engine.resize(width, height);
    window.setSize(Math.max(720, (1280 / height) * width), 1280);
    await clock.advance(100);
  };
  await resize(1080, 1920);
  coverSides();
  expect(UIMgr.Ins.isOpen(BackGroundView)).toBe(false);
  await resize(1080, 1280);
  await vi.waitFor(() => expect(UIMgr.Ins.getView(BackGroundView)).toBeDefined());
  const widths = () => ['img_left', 'img_right'].map((name) => find(name).width);
  expect([widths(), window.children[0]]).toEqual([[540, 540], UIMgr.Ins.getLayer(UILayerType.SideCover)]);
  await resize(2560, 1080);
  expect(Math.round(widths()[0])).toBe(1517);
  await resize(1080, 1920);
  expect(widths()).toEqual([0, 0]);
});
