import { beforeEach, describe, expect, it, vi } from 'vitest';
import { LayerFullScreenComponent } from '#component/layer/LayerFullScreenComponent';
import { Widget } from '#engine/layout/Widget';
import { runFrame } from '#engine/scene/frame';
import { Node } from '#engine/scene/Node';
import { BaseView } from '#framework/view/base/BaseView';
import { addMainScreen } from '#framework/view/layer/mainScreens';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { LogMgr } from '#runtime/LogMgr';
import { Stage } from '../../framework/view/Stage';

const { FullScreen, View } = UILayerType;
let layer: Node;
let slides: LayerFullScreenComponent;
let views: Map<string, Node>;
let slidesEnded: string[];

/** Calls the layer as the view manager does, in the same order. */
const manager = {
  open(name: string, on = FullScreen) {
    if (!views.has(name)) {
      slides.onViewOpen(UIMgr.Ins, [name, on]);
      const root = new Node(name);
      root.addComponent(Widget, { horizontalCenter: 0 });
      views.set(name, root);
      slides.onViewLoadDone(UIMgr.Ins, [name, on]);
    }
    UIMgr.Ins.dispatchEvent(UIEventType.Open, name, on);
  },
  close(name: string) {
    if (views.delete(name)) slides.onViewCloseDone(UIMgr.Ins, [name, FullScreen]);
  },
};

const places = () => [layer.x, ...[...views].map(([name, { x }]) => `${name} ${x}`)];
const pass = (...times: number[]) => {
  for (const dt of times) runFrame(dt);
};

beforeEach(() => {
  const scene = new Node();
  scene.becomeRoot();
  [views, slidesEnded] = [new Map(), []];
  vi.spyOn(UIMgr.Ins, 'getView').mockImplementation((name) => ({ root: views.get(name as string) }) as never);
  vi.spyOn(UIMgr.Ins, 'close').mockImplementation((name) => manager.close(name as string));
  UIMgr.Ins.clearListeners();
  UIMgr.Ins.addListener(UIEventType.TweenPlayDone, (_, [name]) => void slidesEnded.push(name as string));
  layer = scene.addChild(new Node('layer'));
  slides = layer.addComponent(LayerFullScreenComponent);
});

it('slides to the side where the screen belongs, and closes the one before', () => {
  manager.open('HangUpView');
  manager.open('SomeView');
  manager.open('HeroMainView', View);
  expect(places()).toEqual([0, 'HangUpView 0', 'SomeView 0', 'HeroMainView 0']);
  for (const name of ['SomeView', 'HeroMainView']) views.delete(name);
  manager.open('BagView');
  pass(0, 0.1);
  expect(places()).toEqual([-360, 'HangUpView 0', 'BagView 720']);
  pass(0.11);
  expect([places(), slidesEnded]).toEqual([[-720, 'BagView 720'], ['HangUpView']]); // biome-ignore format: pairs
  manager.open('HeroMainView');
  pass(0, 0.21);
  expect([places(), slidesEnded[1]]).toEqual([[0, 'HeroMainView 0'], 'BagView']); // biome-ignore format: pairs
});

it('changes direction during a slide, also back to the screen that is sliding out', () => {
  manager.open('HangUpView');
  manager.open('BagView');
  pass(0, 0.1);
  manager.open('HangUpView');
  pass(0, 0.21);
  expect(places()).toEqual([0, 'HangUpView 0']);
  manager.open('BagView');
  pass(0, 0.1);
  manager.open('ChampionView');
  pass(0, 0.21);
  expect(places()).toEqual([-1440, 'ChampionView 1440']);
});

describe('turns to a screen that is still loading', () => {
  class Left extends BaseView {
    override skinName = 'missing';
  }
  class Middle extends BaseView {
    override skinName = 'any';
  }
  class Beside extends Middle {}
  class Right extends Middle {}
  for (const { name } of [Left, Middle, Beside, Right]) addMainScreen(name);

  it.each([
    ['when it is asked for again after another one', [Middle, Beside, Middle]],
    ['when the one that was asked for after it can’t load', [Middle, Left]],
  ])('%s', async (_when, requests) => {
    const stage = new Stage({ any: { size: [720, 1280] } });
    vi.spyOn(LogMgr, 'logError').mockReturnValue();
    const slider = stage.ui.addLayerComponent(FullScreen, LayerFullScreenComponent);
    stage.ui.open(Right, FullScreen);
    await stage.load();
    for (const type of requests) stage.ui.open(type, FullScreen);
    await stage.load();
    stage.wait(0.5);
    expect((stage.ui.getView(Middle)?.root.x ?? Number.NaN) + (slider?.node.x ?? 0)).toBe(0);
    stage.leave();
  });
});

it('is switching from the request for another screen until that has arrived, or has failed to load', () => {
  manager.open('HangUpView');
  const phases = [slides.isSwitching];
  const request = () => {
    slides.onViewOpen(UIMgr.Ins, ['BagView', FullScreen]);
    phases.push(slides.isSwitching);
  };
  request();
  slides.onViewCloseDone(UIMgr.Ins, ['BagView', FullScreen]);
  phases.push(slides.isSwitching);
  request();
  manager.open('BagView');
  pass(0, 0.1);
  phases.push(slides.isSwitching);
  pass(0.11);
  expect([...phases, slides.isSwitching]).toEqual([false, true, false, true, true, false]);
});

it('starts from the centre again when its screen was closed, and after a restart', () => {
  manager.open('HangUpView');
  manager.open('BagView');
  pass(0, 0.21);
  manager.close('BagView');
  manager.open('BagView');
  expect(places()).toEqual([0, 'BagView 0']);
  manager.open('HangUpView');
  pass(0, 0.1);
  slides.onBeforeRestart();
  pass(0.3);
  expect(layer.x).toBe(0);
  for (const name of [...views.keys()]) manager.close(name);
  manager.open('HeroMainView');
  expect(places()).toEqual([0, 'HeroMainView 0']);
});
