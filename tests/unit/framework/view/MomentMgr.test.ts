import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BasePanel } from '#framework/view/base/BasePanel';
import { BaseView } from '#framework/view/base/BaseView';
import { type Moment, MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { viewRef } from '#framework/view/viewRef';
import { LogMgr } from '#runtime/LogMgr';
import { Stage } from './Stage';

const { View, FullScreen } = UILayerType;
const { Result, LevelUp, Feature, Story } = MomentRank;

class Home extends BaseView {
  override skinName = 'screen';
}
class Bag extends BaseView {
  override skinName = 'screen';
}
class Fall extends BasePanel {
  override skinName = 'screen';
  override stays = 2;
}
class Rise extends Fall {}
class News extends Fall {}
class Tale extends Fall {}
class Reward extends Fall {}
class Offer extends Bag {}

const home = viewRef('Home', async () => ({ Home }));
const heroes = viewRef('Heroes', async () => ({ Heroes: class Heroes extends Home {} }));
const bag = viewRef('Bag', async () => ({ Bag }));
const fall = viewRef('Fall', async () => ({ Fall }));
const rise = viewRef('Rise', async () => ({ Rise }));
const news = viewRef('News', async () => ({ News }));
const tale = viewRef('Tale', async () => ({ Tale }));
const reward = viewRef('Reward', async () => ({ Reward }));
const offer = viewRef('Offer', async () => ({ Offer }));
const lost = viewRef('Lost', () => new Promise<never>(() => {}));
const all = [fall, rise, news, tale, reward, offer, lost];

let stage: Stage;
let told: string[];

beforeEach(async () => {
  vi.spyOn(LogMgr, 'logWarning').mockReturnValue();
  stage = new Stage({ screen: { name: 'screen', size: [720, 1280] } });
  told = [];
  // It is there before the player does anything.
  MomentMgr.Ins.clear();
  stage.ui.open(home, FullScreen);
  await stage.load();
});
afterEach(() => {
  MomentMgr.Ins.clear();
  stage.leave();
  vi.restoreAllMocks();
});

const show = (view: typeof fall, rank: MomentRank, more: Partial<Moment<undefined>> = {}) =>
  MomentMgr.Ins.show(view, { rank, over: home, ...more });
/** The player looks into his bag, and is back. */
async function lookAround(): Promise<void> {
  stage.ui.open(bag, View);
  await stage.load();
  stage.ui.close(bag);
}
const tell = (words: string) => () => void told.push(words);

/** The moments that show within so many seconds: each once, and those that show together as one entry. */
async function watch(seconds: number): Promise<string[]> {
  const seen: string[] = [];
  for (let time = 0; time < seconds; time += 0.1) {
    stage.wait(0.1);
    await stage.load();
    const now = all
      .filter((view) => stage.ui.getView(view))
      .map(({ name }) => name)
      .join(' + ');
    if (now && now !== seen.at(-1)) seen.push(now);
  }
  return seen;
}

it('come one at a time in the order of their ranks, however they were asked for, and go by themselves', async () => {
  show(tale, Story, { over: undefined });
  show(news, Feature);
  show(rise, LevelUp);
  show(fall, Result);
  show(rise, LevelUp);
  expect(await watch(12)).toEqual(['Fall', 'Rise', 'News', 'Tale']);
  expect(MomentMgr.Ins.isBusy).toBe(false);
});

it('leave a player alone who is elsewhere: some are told in passing, others wait for him', async () => {
  stage.ui.open(bag, View);
  await stage.load();
  show(rise, LevelUp, { tell: tell('level 2') });
  show(news, Feature);
  expect([await watch(3), told]).toEqual([[], ['level 2']]);
  stage.ui.close(bag);
  stage.ui.open(heroes, FullScreen);
  expect(await watch(3)).toEqual([]);
  stage.ui.close(heroes);
  expect(await watch(3)).toEqual(['News']);
});

it('wait for the end of rewards, and of whatever must not be disturbed', async () => {
  let isFighting = true;
  MomentMgr.Ins.holdWhile(home, () => isFighting);
  show(rise, LevelUp, { tell: tell('level 2') });
  expect([await watch(3), MomentMgr.Ins.isBusy]).toEqual([[], true]);
  isFighting = false;
  stage.ui.open(reward, View);
  expect(await watch(6)).toEqual(['Reward', 'Rise']);
  expect(told).toEqual([]);
});

it('what lies over one stops its time', async () => {
  stage.ui.open(reward, View);
  expect(await watch(1)).toEqual(['Reward']);
  stage.ui.open(bag, View);
  expect(await watch(5)).toEqual(['Reward']);
  stage.ui.close(bag);
  await watch(0.5);
  expect(stage.ui.isOpen(reward)).toBe(true);
  await watch(1);
  expect(stage.ui.isOpen(reward)).toBe(false);
});

it('a screen that never loads holds nobody up, and its news is told in passing', async () => {
  show(lost, Result, { tell: tell('victory') });
  show(rise, LevelUp);
  expect([await watch(9), told]).toEqual([[], []]);
  expect([await watch(4), told]).toEqual([['Rise'], ['victory']]);
});

it.each([
  ['a panel', bag, () => stage.ui.open(bag, View)],
  [
    'another main screen',
    heroes,
    () => {
      stage.ui.closeByLayerType(View);
      stage.ui.open(heroes, FullScreen);
    },
  ],
])(
  'the first taps reach what lies below, and %s that they open sends the moment away until the player is back',
  async (_, other, leave) => {
    stage.ui.getView(home)?.root.on('touch-end', leave);
    show(rise, LevelUp);
    expect(await watch(0.3)).toEqual(['Rise']);
    // Just before it takes them itself.
    stage.wait(0.4);
    stage.tap(0, 0);
    await watch(2);
    expect([other, rise].map((view) => stage.ui.isOpen(view))).toEqual([true, false]);
    stage.ui.close(other);
    expect(await watch(1)).toEqual(['Rise']);
    // Now he has seen it: a tap is meant for it.
    stage.tap(0, 600);
    expect(stage.ui.isOpen(other)).toBe(false);
  },
);

it('an offer that was sent away answers to taps when the player opens it himself, and leaves him alone then', async () => {
  await lookAround();
  stage.ui.getView(home)?.root.on('touch-end', () => stage.ui.open(bag, View));
  show(offer, MomentRank.Offer);
  while (!stage.ui.getView(offer)) await watch(0.1);
  stage.tap(0, 0);
  await watch(1);
  expect([bag, offer].map((view) => stage.ui.isOpen(view))).toEqual([true, false]);
  stage.ui.close(bag);
  stage.ui.open(offer, View);
  for (let seconds = 0; seconds < 5; seconds += 0.2) {
    await watch(0.2);
    stage.tap(0, 0);
    expect([bag, offer].map((view) => stage.ui.isOpen(view))).toEqual([false, true]);
  }
});

it('an offer stays below what is opened from it, but not when that leads to another main screen', async () => {
  await lookAround();
  show(offer, MomentRank.Offer);
  await watch(5);
  stage.ui.open(bag, View);
  await watch(1);
  stage.ui.close(bag);
  await watch(1);
  expect(stage.ui.isOpen(offer)).toBe(true);
  stage.ui.open(heroes, FullScreen);
  await watch(1);
  stage.ui.close(heroes);
  expect(await watch(5)).toEqual([]);
});

it('nothing is left of them when the player leaves the game in the middle of one', async () => {
  show(rise, LevelUp);
  show(news, Feature);
  expect(await watch(1)).toEqual(['Rise']);
  stage.ui.closeAllViewAndPanel();
  MomentMgr.Ins.clear();
  stage.ui.open(home, FullScreen);
  expect([await watch(5), MomentMgr.Ins.isBusy]).toEqual([[], false]);
  show(rise, LevelUp);
  expect(await watch(1)).toEqual(['Rise']);
});

it('an offer waits until the player has done something, and keeps nobody busy until then', async () => {
  show(offer, MomentRank.Offer);
  show(news, MomentRank.Welcome);
  expect([await watch(12), MomentMgr.Ins.isBusy]).toEqual([['News'], false]);
  await lookAround();
  expect(await watch(2)).toEqual([]);
  expect(await watch(3)).toEqual(['Offer']);
});

it('an offer waits for the end of a lesson, and nothing else does', async () => {
  await lookAround();
  stage.ui.open(bag, UILayerType.Guide);
  show(offer, MomentRank.Offer);
  show(news, Feature);
  expect(await watch(8)).toEqual(['News']);
  stage.ui.close(bag);
  expect(await watch(8)).toEqual(['Offer']);
});

it('an offer waits for a greeting that comes a second later', async () => {
  await lookAround();
  show(reward, MomentRank.Offer);
  expect(await watch(1)).toEqual([]);
  show(news, MomentRank.Welcome);
  expect(await watch(12)).toEqual(['News', 'Reward']);
});
