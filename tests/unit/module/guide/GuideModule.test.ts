import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { GuideFlowLO, GuideStepLO, StorySubLO } from '#config/table/guide';
import { JsonAsset } from '#engine/assets/JsonAsset';
import { engine } from '#engine/Engine';
import { Node } from '#engine/scene/Node';
import { ResourceManager } from '#extension/resources/ResourceManager';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { addGuideWords } from '#module/guide/GuideConditions';
import { GuideModule } from '#module/guide/GuideModule';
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
const MIDDLE = 'getRectByLine(getUiElmPos(no,where),getUiElmPos(no,where),-360,-640,50)';
const NOWHERE = 'getUiElmRect(no,where)';
const field = new Node('field');
const button = field.addChild(new Node('button'));
button.addChild(new Node('words'));
button.setSize(80, 80);
button.setPosition(360, 640);
field.becomeRoot();
addGuideWords({ theButton: () => button });
/** What the lessons ask for, and what holds. */
const is = (fact: string) => `isUIOpen(${fact})`;
const facts = new Set<string>();
let line: FakeLine;
/** The lessons that the server was told of. */
const told = () =>
  line.sent.flatMap(([name, message]) =>
    name === 'SetGuideInfo' ? [(message as { guide: string }).guide] : [],
  );
/** The story whose lines are there. */
const STORY = 7;
let areStoriesThere = true;

type Step = Partial<Record<'condition' | 'target' | 'toucharea', string>> & { storyID?: number };

/** Lessons 1, 2 and so on; the steps of lesson 2 are 21, 22 … */
function teach(...lessons: { from?: string; until?: string; steps: Step[] }[]): void {
  const idOf = (lesson: number, step: number) => 10 * (lesson + 1) + step + 1;
  fillTable(
    GuideStepLO,
    lessons.flatMap(({ steps }, lesson) =>
      steps.map((step, place) => ({ id: idOf(lesson, place), guideType: 1, toucharea: MIDDLE, ...step })),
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

/** `known` is what the server has heard of finished lessons. */
async function enter(known: Record<string, unknown> = {}): Promise<void> {
  GuideModule.Ins.onExitGame();
  GuideModule.Ins.onEnterGame();
  GuideModule.Ins.updateGuideInfo({ guide: JSON.stringify(known) });
  await look();
}

/** Something has happened, and the lessons look again. */
async function look(seconds = 0.5): Promise<void> {
  GuideModule.Ins.tiggerCheck();
  await vi.waitFor(async () => {
    await clock.advance(1000 * seconds);
    if (UIMgr.Ins.isOpen(GuideView) && !UIMgr.Ins.getView(GuideView)?.isInit) throw new Error('Not there');
  }, 10_000);
}

const shown = () => (UIMgr.Ins.isOpen(GuideView) ? GuideModule.Ins.getStepVo()?.id : undefined);
const veil = (): Node => UIMgr.Ins.getView(GuideView)!.root;
/** Whether the screen below feels it. */
const touch = (x = 360, y = 640) => !veil().touchRule?.({ x, y });
const beside = () => touch(20, 20);

beforeEach(() => {
  openStage();
  facts.clear();
  areStoriesThere = true;
  muteLog();
  vi.spyOn(UIMgr.Ins, 'isOpenAndShowed').mockImplementation((name) => facts.has(String(name)));
  line = new FakeLine();
  fillTable(StorySubLO, [{ id: 70, npcName: 'owl', content: 'hello' }]);
  const { sInstance } = ResourceManager;
  const load = sInstance.load.bind(sInstance) as (...args: unknown[]) => number;
  vi.spyOn(sInstance, 'load').mockImplementation(((path: string, type: unknown, done: never, ...rest: []) => {
    if (!path.includes('stories')) return load(path, type, done, ...rest);
    const answer = done as (error: unknown, asset?: JsonAsset) => void;
    if (areStoriesThere) answer(undefined, new JsonAsset({ [STORY]: [70] }));
    else answer(new Error('lost'));
    return 1;
  }) as never);
});
afterEach(async () => {
  GuideModule.Ins.onExitGame();
  StoryModule.Ins.clearCacheData();
  UIMgr.Ins.closeAllViewAndPanel();
  UIMgr.Ins.close(GuideView);
  await clock.advance(500);
  vi.restoreAllMocks();
});

it('the first lesson that is due is taught, step by step, and told once when it is over', async () => {
  teach(
    { from: is('later'), steps: [{}] },
    { until: is('clever'), steps: [{ target: is('a') }, { target: is('b') }] },
    { steps: [{}] },
  );
  await enter();
  expect(shown()).toBe(21);
  facts.add('a');
  await look();
  expect(shown()).toBe(22);
  expect([beside(), touch(), told()]).toEqual([false, true, []]);
  facts.add('b');
  await look();
  await look();
  expect([shown(), told()]).toEqual([31, ['2']]);
  facts.add('later');
  await look();
  expect(shown()).toBe(11);
});

it.each([
  ['what the server knows', { 1: 1 }, 21],
  ['everything, when the server says so', { GUIDE_SKIP_ALL: true }, undefined],
])('a login leaves out %s', async (_, known, step) => {
  teach({ steps: [{}] }, { steps: [{}] });
  await enter(known);
  expect([shown(), told()]).toEqual([step, []]);
});

it('what a broken line may have lost is told again, and not taught again', async () => {
  teach({ steps: [{}] }, { steps: [{ target: is('b') }] });
  await enter();
  touch();
  await look();
  await look();
  expect([shown(), told()]).toEqual([21, ['1']]);
  GuideModule.Ins.updateGuideInfo({ guide: '{}' });
  await look();
  expect([shown(), told()]).toEqual([21, ['1', '1']]);
  GuideModule.Ins.updateGuideInfo({ guide: '{"1":1}' });
  expect(told().length).toBe(2);
});

it('a server that refuses is told once more', async () => {
  teach({ steps: [{}] });
  await enter();
  touch();
  await look();
  await look();
  const refuse = () => {
    const waiter = line.sent.findLast(([name]) => name === 'SetGuideInfo')?.[2][0] as RequestWaiter;
    waiter.fail({ reason: 'refused', err: 1 });
    return clock.advance(10_000);
  };
  expect(told()).toEqual(['1']);
  await refuse();
  expect(told()).toEqual(['1', '1']);
  await refuse();
  expect(told().length).toBe(2);
});

it('a touch that has brought nothing is asked for again, and no lesson holds a player for good', async () => {
  teach({ steps: [{ target: is('a') }] }, { steps: [{ target: is('b') }] });
  await enter();
  for (let tries = 0; tries < 3; tries++) {
    expect(shown()).toBe(11);
    touch();
    await look();
    expect(shown()).not.toBe(11);
    await look(2);
  }
  expect([shown(), told()]).toEqual([21, []]);
  await enter();
  expect(shown()).toBe(11);
});

it('who misses one step more than ten times may leave the lesson, even if its target moves', async () => {
  let height = -640;
  vi.spyOn(BagModule.Ins, 'getItemNumByID').mockImplementation(() => (height += 5));
  const moving = 'getRectByLine(getUiElmPos(no,where),getUiElmPos(no,where),-360,getItemAmount(1),50)';
  teach({ steps: [{ toucharea: moving }] }, { steps: [{}] });
  await enter();
  const skip = () => find('skip_btn').active;
  for (let tries = 0; tries < 10; tries++) beside();
  expect(skip()).toBe(false);
  beside();
  expect(skip()).toBe(true);
  tap('skip_btn');
  await look();
  await look();
  expect([told(), shown(), skip()]).toEqual([['1'], 21, false]);
});

it('a target that is nowhere holds no touch, and its lesson is laid aside', async () => {
  teach({ steps: [{ toucharea: NOWHERE, target: is('a') }] }, { steps: [{}] });
  await enter();
  expect([shown(), beside()]).toEqual([11, true]);
  await look(5);
  expect([shown(), told()]).toEqual([21, []]);
});

it('a target below something else holds no touch, and is waited for', async () => {
  const cover = new Node('cover');
  const owner = vi.spyOn(engine.touches, 'ownerAt').mockReturnValue(cover);
  teach({ steps: [{ toucharea: 'getRectByNode(theButton())', target: is('a') }] }, { steps: [{}] });
  await enter();
  await look(10);
  expect([shown(), beside()]).toEqual([11, true]);
  owner.mockReturnValue(button.children[0]);
  expect(beside()).toBe(false);
});

it('a closed guide looks for nothing', async () => {
  teach({ from: `!${is('busy')}`, steps: [{ target: is('a') }] });
  await enter();
  facts.add('busy');
  await look();
  expect(shown()).toBeUndefined();
  const asks = vi.spyOn(GuideModule.Ins, 'getStepVo');
  await clock.advance(2000);
  expect(asks).not.toHaveBeenCalled();
});

it('a story that never comes keeps nobody from the next step, and may be told another time', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  areStoriesThere = false;
  teach({ steps: [{ storyID: STORY, toucharea: '' }, { target: is('a') }] });
  await enter();
  await look();
  expect([shown(), StoryModule.Ins.isRecord(STORY)]).toEqual([12, false]);
});

it('a story is told once, and never over another step', async () => {
  const started: number[] = [];
  StoryMgr.Ins.addListener(StoryMgrEventType.StoryStart, (_, [story]) => started.push(Number(story)));
  teach({ steps: [{ storyID: STORY, toucharea: '' }, { target: is('a') }] });
  await enter();
  await vi.waitFor(async () => {
    await clock.advance(100);
    expect(started).toEqual([STORY]);
  });
  expect([UIMgr.Ins.isOpen(StoryView), shown()]).toEqual([true, undefined]);
  await look();
  StoryMgr.Ins.stopStory();
  await look();
  expect(shown()).toBe(12);
  // The page is opened anew in the middle of the lesson.
  await enter();
  expect([started, shown()]).toEqual([[STORY], 12]);
});
