import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { GuideFlowLO, GuideStepLO, StorySubLO } from '#config/table/guide';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { engine } from '#engine/Engine';
import { Node } from '#engine/scene/Node';
import { ResourceManager } from '#extension/resources/ResourceManager';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import type { BaseView } from '#framework/view/base/BaseView';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { addGuideWords } from '#module/guide/GuideConditions';
import { GuideModule } from '#module/guide/GuideModule';
import { GuideType } from '#module/guide/types/GuideType';
import { GuideView } from '#module/guide/views';
import { StoryMgr, StoryMgrEventType } from '#module/story/StoryMgr';
import { StoryModule } from '#module/story/StoryModule';
import { StoryView } from '#module/story/views';
import { clock } from '#runtime/Clock';
import { fillTable } from '../../config/fillTable';
import { muteLog } from '../../muteLog';
import { find, openStage, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

/** A square of 100 around the middle of the window. */
const CENTRE_AREA = 'getRectByLine(getUiElmPos(no,where),getUiElmPos(no,where),-360,-640,50)';
const MISSING_TARGET = 'getUiElmRect(no,where)';
const field = new Node('field');
const button = field.addChild(new Node('button'));
button.addChild(new Node('words'));
button.setSize(80, 80);
button.setPosition(360, 640);
field.becomeRoot();
addGuideWords({ theButton: () => button });
/** A condition that holds while `facts` contains this name. */
const is = (fact: string) => `isUIOpen(${fact})`;
const facts = new Set<string>();
let line: FakeLine;
/** Lessons that were reported to the server as finished. */
const reportedLessons = () =>
  line.sent.flatMap(([name, message]) =>
    name === 'SetGuideInfo' ? [(message as { guide: string }).guide] : [],
  );
/** Id of the only story in the tables. */
const STORY = 7;
let canLoadStories = true;

type Step = Partial<Record<'condition' | 'target' | 'toucharea', string>> & {
  storyID?: number;
  guideType?: GuideType;
};

/** Fills the tables with lessons 1, 2 and so on. The steps of lesson 2 are 21, 22 … */
function fillLessons(...lessons: { from?: string; until?: string; steps: Step[] }[]): void {
  const idOf = (lesson: number, step: number) => 10 * (lesson + 1) + step + 1;
  fillTable(
    GuideStepLO,
    lessons.flatMap(({ steps }, lesson) =>
      steps.map((step, place) => ({
        id: idOf(lesson, place),
        guideType: 1,
        toucharea: CENTRE_AREA,
        ...step,
      })),
    ),
  );
  fillTable(
    GuideFlowLO,
    lessons.map(({ from = '', until = '', steps }, lesson) => ({
      id: lesson + 1,
      order: lesson + 1,
      condition: from,
      finish: until,
      steps: steps.map((_, step) => idOf(lesson, step)),
    })),
  );
}

/** Enters the game. `known` holds the finished lessons as recorded by the server. */
async function enter(known: Record<string, unknown> = {}): Promise<void> {
  GuideModule.Ins.onExitGame();
  GuideModule.Ins.onEnterGame();
  GuideModule.Ins.updateGuideInfo({ guide: JSON.stringify(known) });
  await checkLessons();
}

/** Has the guide check its lessons again, and waits until its screen is loaded. */
async function checkLessons(seconds = 0.5): Promise<void> {
  GuideModule.Ins.tiggerCheck();
  await vi.waitFor(async () => {
    await clock.advance(1000 * seconds);
    if (UIMgr.Ins.isOpen(GuideView) && !UIMgr.Ins.getView(GuideView)?.isInit)
      throw new Error('The guide is still loading');
  });
}

const shownStep = () => (UIMgr.Ins.isOpen(GuideView) ? GuideModule.Ins.getStepVo()?.id : undefined);
const guideRoot = (): Node => UIMgr.Ins.getView(GuideView)!.root;
/** Touches the guide, and returns whether the touch passes to the screen below. */
const touch = (x = 360, y = 640) => !guideRoot().touchRule?.({ x, y });
const touchBeside = () => touch(20, 20);

beforeEach(() => {
  openStage();
  facts.clear();
  canLoadStories = true;
  StoryMgr.Ins['stories'].clear();
  muteLog();
  vi.spyOn(UIMgr.Ins, 'isOpenAndShowed').mockImplementation((name) => facts.has(String(name)));
  line = new FakeLine();
  fillTable(StorySubLO, [{ id: 70, npcName: 'owl', content: 'hello' }]);
  const { sInstance } = ResourceManager;
  const load = sInstance.load.bind(sInstance) as (...args: unknown[]) => number;
  vi.spyOn(sInstance, 'load').mockImplementation(((path: string, type: unknown, done: never, ...rest: []) => {
    if (!path.includes('stories')) return load(path, type, done, ...rest);
    const answer = done as (error: unknown, asset?: JsonAsset) => void;
    if (canLoadStories) answer(undefined, new JsonAsset({ [STORY]: [70] }));
    else answer(new Error('lost'));
    return 1;
  }) as never);
});
afterEach(async () => {
  GuideModule.Ins.onExitGame();
  StoryModule.Ins.clearCacheData();
  StoryMgr.Ins.forget();
  UIMgr.Ins.closeAllViewAndPanel();
  UIMgr.Ins.close(GuideView);
  await clock.advance(500);
  vi.restoreAllMocks();
});

it('shows the first lesson whose condition holds, step by step, and reports its end once', async () => {
  fillLessons(
    { from: is('later'), steps: [{}] },
    { until: is('clever'), steps: [{ target: is('a') }, { target: is('b') }] },
    { steps: [{}] },
  );
  await enter();
  expect(shownStep()).toBe(21);
  facts.add('a');
  await checkLessons();
  expect(shownStep()).toBe(22);
  expect([touchBeside(), touch(), reportedLessons()]).toEqual([false, true, []]);
  facts.add('b');
  await checkLessons();
  await checkLessons();
  expect([shownStep(), reportedLessons()]).toEqual([31, ['2']]);
  facts.add('later');
  await checkLessons();
  expect(shownStep()).toBe(11);
});

it.each([
  ['lessons that the server has recorded', { 1: 1 }, 21],
  ['all lessons if the server says so', { GUIDE_SKIP_ALL: true }, undefined],
])('a login skips %s', async (_, known, step) => {
  fillLessons({ steps: [{}] }, { steps: [{}] });
  await enter(known);
  expect([shownStep(), reportedLessons()]).toEqual([step, []]);
});

it('loads its screens before the first lesson is due', async () => {
  const loads = [GuideView, StoryView].map((view) => vi.spyOn(view, 'load'));
  fillLessons({ from: is('later'), steps: [{}] });
  await enter();
  await clock.advance(1000);
  expect(loads.map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
});

it('reports a finished lesson again after a lost connection, without showing it again', async () => {
  fillLessons({ steps: [{}] }, { steps: [{ target: is('b') }] });
  await enter();
  touch();
  await checkLessons();
  await checkLessons();
  expect([shownStep(), reportedLessons()]).toEqual([21, ['1']]);
  GuideModule.Ins.updateGuideInfo({ guide: '{}' });
  await checkLessons();
  expect([shownStep(), reportedLessons()]).toEqual([21, ['1', '1']]);
  GuideModule.Ins.updateGuideInfo({ guide: '{"1":1}' });
  expect(reportedLessons().length).toBe(2);
});

it('repeats a refused report once', async () => {
  fillLessons({ steps: [{}] });
  await enter();
  touch();
  await checkLessons();
  await checkLessons();
  const refuse = () => {
    const waiter = line.sent.findLast(([name]) => name === 'SetGuideInfo')?.[2][0] as RequestWaiter;
    waiter.fail({ reason: 'refused', err: 1 });
    return clock.advance(10_000);
  };
  expect(reportedLessons()).toEqual(['1']);
  await refuse();
  expect(reportedLessons()).toEqual(['1', '1']);
  await refuse();
  expect(reportedLessons().length).toBe(2);
});

it('repeats a step after a touch without effect, and postpones its lesson after the third time', async () => {
  fillLessons({ steps: [{ target: is('a') }] }, { steps: [{ target: is('b') }] });
  await enter();
  for (let tries = 0; tries < 3; tries++) {
    expect(shownStep()).toBe(11);
    touch();
    await checkLessons();
    expect(shownStep()).not.toBe(11);
    await checkLessons(2);
  }
  expect([shownStep(), reportedLessons()]).toEqual([21, []]);
  await enter();
  expect(shownStep()).toBe(11);
});

it('a lesson can be skipped after more than ten touches beside its target, even if that moves', async () => {
  let height = -640;
  vi.spyOn(BagModule.Ins, 'getItemNumByID').mockImplementation(() => (height += 5));
  const moving = 'getRectByLine(getUiElmPos(no,where),getUiElmPos(no,where),-360,getItemAmount(1),50)';
  fillLessons({ steps: [{ toucharea: moving }] }, { steps: [{}] });
  await enter();
  const skip = () => find('skip_btn').active;
  for (let tries = 0; tries < 10; tries++) touchBeside();
  expect(skip()).toBe(false);
  touchBeside();
  expect(skip()).toBe(true);
  tap('skip_btn');
  await checkLessons();
  await checkLessons();
  expect([reportedLessons(), shownStep(), skip()]).toEqual([['1'], 21, false]);
});

it('a touch beside the target lights it up until the player touches it, wherever it moves', async () => {
  let height = -640;
  vi.spyOn(BagModule.Ins, 'getItemNumByID').mockImplementation(() => (height += 5));
  const moving = 'getRectByLine(getUiElmPos(no,where),getUiElmPos(no,where),-360,getItemAmount(1),100)';
  fillLessons({ steps: [{ toucharea: moving }] }, { steps: [{}] });
  await enter();
  expect(touchBeside()).toBe(false);
  const isLit = () => find('shell').active && find('shell').opacity === 255;
  await clock.advance(500);
  expect([isLit(), find('shell').y]).toEqual([true, find('node_guangquan').y]);
  touch(360, 1280 + height);
  await checkLessons();
  expect([shownStep(), isLit()]).toEqual([21, false]);
});

it.each([
  ['when the player touches it, also if that must be tapped several times', 11, () => touch()],
  ['with its step', 12, () => facts.add('a')],
])('the light on a target goes out %s', async (_, step, act) => {
  fillLessons({ steps: [{ target: is('a'), guideType: GuideType.TapAgain }, {}] });
  await enter();
  expect(touchBeside()).toBe(false);
  const isLit = () => find('shell').active;
  await clock.advance(500);
  expect(isLit()).toBe(true);
  act();
  await checkLessons();
  expect([shownStep(), isLit()]).toEqual([step, false]);
});

it('blocks no touches while a story loads, although its screen is still open for the last step', async () => {
  fillLessons(
    { from: is('tale'), steps: [{ storyID: STORY, toucharea: '' }] },
    { steps: [{ target: is('a') }] },
  );
  await enter();
  expect(touchBeside()).toBe(false);
  vi.spyOn(ResourceManager.sInstance, 'load').mockReturnValue(1);
  facts.add('tale');
  await checkLessons();
  expect([UIMgr.Ins.isOpen(StoryView), touchBeside()]).toEqual([false, true]);
});

it('no step shows while the main screens slide, so that no touch is blocked for a target that leaves', async () => {
  const screens = { isSwitching: true };
  const { getLayer } = UIMgr.prototype;
  vi.spyOn(UIMgr.Ins, 'getLayer').mockImplementation((type) =>
    type === UILayerType.FullScreen
      ? ({ getComponent: () => screens } as never)
      : getLayer.call(UIMgr.Ins, type),
  );
  fillLessons({ steps: [{ target: is('a') }] });
  await enter();
  expect(shownStep()).toBeUndefined();
  screens.isSwitching = false;
  await checkLessons();
  expect(shownStep()).toBe(11);
});

it('a missing target blocks no touches, and its lesson is postponed', async () => {
  fillLessons({ steps: [{ toucharea: MISSING_TARGET, target: is('a') }] }, { steps: [{}] });
  await enter();
  expect([shownStep(), touchBeside()]).toEqual([11, true]);
  await checkLessons(5);
  expect([shownStep(), reportedLessons()]).toEqual([21, []]);
});

it('a covered target blocks no touches, and its lesson waits', async () => {
  const cover = new Node('cover');
  const owner = vi.spyOn(engine.touches, 'ownerAt').mockReturnValue(cover);
  fillLessons({ steps: [{ toucharea: 'getRectByNode(theButton())', target: is('a') }] }, { steps: [{}] });
  await enter();
  await checkLessons(10);
  expect([shownStep(), touchBeside()]).toEqual([11, true]);
  owner.mockReturnValue(button.children[0]);
  expect(touchBeside()).toBe(false);
});

it('a step stays while a reconnect isn’t visible yet', async () => {
  fillLessons({ steps: [{ target: is('a') }] });
  await enter();
  const reconnect = { root: new Node() } as BaseView<never>;
  vi.spyOn(UIMgr.Ins, 'getTopView').mockImplementation((layer) =>
    layer === UILayerType.Post ? reconnect : undefined,
  );
  const steps: unknown[] = [];
  for (const isVisible of [false, true]) {
    reconnect.root.active = isVisible;
    await checkLessons();
    steps.push(shownStep());
  }
  expect(steps).toEqual([11, undefined]);
});

it('a closed guide doesn’t check its step', async () => {
  fillLessons({ from: `!${is('busy')}`, steps: [{ target: is('a') }] });
  await enter();
  facts.add('busy');
  await checkLessons();
  expect(shownStep()).toBeUndefined();
  const asks = vi.spyOn(GuideModule.Ins, 'getStepVo');
  await clock.advance(2000);
  expect(asks).not.toHaveBeenCalled();
});

it.each([
  ['fails to load', false],
  ['is closed early', true],
])('a story that %s is skipped, and can be shown later', async (_, canLoad) => {
  vi.spyOn(console, 'error').mockReturnValue();
  canLoadStories = canLoad;
  const condition = `isStoryPlayed(${STORY})`;
  fillLessons({
    steps: [
      { storyID: STORY, toucharea: '' },
      { condition, target: is('a') },
    ],
  });
  await enter();
  await vi.waitFor(async () => {
    await clock.advance(100);
    expect(UIMgr.Ins.isOpen(StoryView)).toBe(canLoad);
  });
  UIMgr.Ins.close(StoryView);
  await checkLessons();
  expect([shownStep(), StoryModule.Ins.isRecord(STORY)]).toEqual([12, false]);
});

it('a story is shown once, and never together with another step', async () => {
  const started: number[] = [];
  StoryMgr.Ins.addListener(StoryMgrEventType.StoryStart, (_, [story]) => started.push(Number(story)));
  fillLessons({ steps: [{ storyID: STORY, toucharea: '' }, { target: is('a') }] });
  await enter();
  await vi.waitFor(async () => {
    await clock.advance(100);
    expect(started).toEqual([STORY]);
  });
  expect([UIMgr.Ins.isOpen(StoryView), shownStep()]).toEqual([true, undefined]);
  await checkLessons();
  StoryMgr.Ins.stopStory();
  await checkLessons();
  expect(shownStep()).toBe(12);
  // The player reloads the page during the lesson.
  await enter();
  expect([started, shownStep()]).toEqual([[STORY], 12]);
});
