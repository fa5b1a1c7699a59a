import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TouchDispatcher } from '#engine/input/TouchDispatcher';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { MainView } from '#module/main/views';
import { Feature } from '#proxy/proto/CommonProto';
import { clock } from '#runtime/Clock';
import { find, openStage, show, textOf } from '../common/view/stage';

beforeEach(openStage);
afterEach(async () => {
  UIMgr.Ins.close(MainView, false);
  await clock.advance(0);
  vi.restoreAllMocks();
});

const touches = new TouchDispatcher(() => find('mainView').parent!.parent!);
function touch(feature: Feature): void {
  const place = find(`menu${feature}`).toWorld();
  touches.begin(1, place);
  touches.end(1, place);
}

it('a tap requests another main screen, also a locked one, but not the one that is open', async () => {
  const locked = new Set<number>([Feature.Bag]);
  let state = Feature.Risk as number;
  vi.spyOn(CommonModule.Ins, 'state', 'get').mockImplementation(() => state);
  vi.spyOn(CommonModule.Ins, 'isStateValid').mockImplementation((feature) => !locked.has(feature));
  const switchState = vi.spyOn(CommonModule.Ins, 'switchMainState').mockImplementation((feature) => {
    if (locked.has(feature)) return;
    state = feature;
    CommonModule.Ins.dispatchEvent(CommonModuleEventType.SwitchMainViewSubView, feature);
  });
  await show(MainView, undefined, UILayerType.Menu);
  for (const feature of [Feature.Risk, Feature.Bag, Feature.Hero, Feature.Hero, Feature.Risk]) touch(feature);
  await clock.advance(500);
  const highlighted = [Feature.Risk, Feature.Hero].map(
    (id) => find(`menu${id}`).find('choose_bg')!.opacity > 0,
  );
  expect([switchState.mock.calls.map(([feature]) => feature), highlighted]).toEqual([
    [Feature.Bag, Feature.Hero, Feature.Risk],
    [true, false],
  ]);
});

it('briefly announces a victory in the adventure while another screen is open', async () => {
  await show(MainView, undefined, UILayerType.Menu);
  HangUpModule.Ins.dispatchEvent(HangUpModuleEventType.WonElsewhere, 300);
  await clock.advance(700);
  expect([find('victory').active, textOf('victoryWords')]).toEqual([true, '第300关 过了']);
  await clock.advance(900);
  expect(find('victory').active).toBe(false);
});
