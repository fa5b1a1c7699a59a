import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { TouchType } from '#engine/input/EventTouch';
import { use } from '#engine/prefab/build';
import { BasePanel } from '#framework/view/base/BasePanel';
import { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { StepsAside } from '#framework/view/widget/StepsAside';
import { TakesStage } from '#framework/view/widget/TakesStage';
import { Stage } from './Stage';

class Page extends BaseView {
  override skinName = 'page';
}
class Panel extends BasePanel {
  override skinName = 'panel';
}
class Moment extends BaseView {
  override skinName = 'moment';
}

let stage: Stage;
beforeEach(async () => {
  stage = new Stage({
    page: { name: 'page', children: [{ name: 'scene' }, { name: 'list', parts: [use(StepsAside)] }] },
    panel: { name: 'panel' },
    moment: { name: 'moment', children: [{ name: 'foot', parts: [use(TakesStage)] }] },
  });
  stage.ui.open(Page, UILayerType.FullScreen);
  stage.ui.open(Panel, UILayerType.View);
  await stage.load();
  stage.wait(0.5);
});
afterEach(() => {
  stage.leave();
  vi.restoreAllMocks();
});

/** Visibility, from 0 to 1, of the scene, the list in front of it, the panel's mask and the panel. */
function shown(): number[] {
  const panel = stage.ui.getView(Panel);
  const parts = [stage.root.find('scene'), stage.root.find('list'), panel?.masker, panel?.root];
  return parts.map((part) => part?.presence ?? 0);
}

it('panels fade out while a moment shows, without revealing the list behind them', async () => {
  stage.ui.open(Moment, UILayerType.View);
  await stage.load();
  stage.wait(0.1);
  const [scene, list, mask, panel] = shown();
  expect([scene, list, mask === panel, panel > 0 && panel < 1]).toEqual([1, 0, true, true]);
  stage.wait(0.2);
  expect(shown()).toEqual([1, 0, 0, 0]);
  stage.ui.close(Moment);
  expect(shown()).toEqual([1, 0, 1, 0]);
  stage.wait(0.5);
  expect(shown()).toEqual([1, 1, 1, 1]);
});

it('a panel that has closed below a moment is fully visible when it opens again', async () => {
  stage.ui.open(Moment, UILayerType.View);
  await stage.load();
  stage.wait(0.5);
  stage.ui.close(Panel, false);
  stage.ui.close(Moment);
  stage.ui.open(Panel, UILayerType.View);
  expect(shown().slice(2)).toEqual([1, 1]);
});

it('the second half of a double tap that closes a moment reaches nothing below it, other taps do', async () => {
  const tapped = vi.fn();
  const panel = stage.ui.getView(Panel)!;
  panel.root.setSize(720, 1280);
  panel.root.on(TouchType.TOUCH_END, tapped);
  stage.ui.open(Moment, UILayerType.View);
  await stage.load();
  const moment = stage.ui.getView(Moment)!;
  moment.root.setSize(720, 1280);
  moment.root.on(TouchType.TOUCH_END, () => moment.close());
  stage.tap(200, 300);
  stage.wait(0.1);
  stage.tap(200, 300);
  expect([stage.ui.isOpen(Moment), tapped.mock.calls.length]).toEqual([false, 0]);
  stage.tap(0, 0);
  expect(tapped, 'a tap elsewhere').toHaveBeenCalledTimes(1);
  stage.wait(0.3);
  stage.tap(200, 300);
  expect(tapped).toHaveBeenCalledTimes(2);
});
