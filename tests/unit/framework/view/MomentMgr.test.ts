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
const neverLoaded = viewRef('Lost', () => new Promise<never>(() => {}));
const moments = [fall, rise, news, tale, reward, offer, neverLoaded];

let stage: Stage;
let messages: string[];

beforeEach(async () => {
  vi.spyOn(LogMgr, 'logWarning').mockReturnValue();
  stage = new Stage({ screen: { name: 'screen', size: [720, 1280] } });
  messages = [];
  // Creates the manager before the player's first action, as the game does.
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
/** The player opens the bag and closes it again. */
async function openAndCloseBag(): Promise<void> {
  stage.ui.open(bag, View);
  await stage.load();
  stage.ui.close(bag);
}
const sendMessage = (words: string) => () => void messages.push(words);

/** Runs some seconds. Returns the moments that show, in order. Those that show at the same time are one entry. */
async function watch(seconds: number): Promise<string[]> {
  const seen: string[] = [];
  for (let time = 0; time < seconds; time += 0.1) {
    stage.wait(0.1);
    await stage.load();
    const now = moments
      .filter((view) => stage.ui.getView(view))
      .map(({ name }) => name)
      .join(' + ');
    if (now && now !== seen.at(-1)) seen.push(now);
  }
  return seen;
}

it('moments show one at a time in the order of their ranks, and close by themselves', async () => {
  show(tale, Story, { over: undefined });
  show(news, Feature);
  show(rise, LevelUp);
  show(fall, Result);
  show(rise, LevelUp);
  expect(await watch(12)).toEqual(['Fall', 'Rise', 'News', 'Tale']);
  expect(MomentMgr.Ins.isBusy).toBe(false);
});

it("moments don't interrupt a player on another screen: some become a message, others wait for the return", async () => {
  stage.ui.open(bag, View);
  await stage.load();
  show(rise, LevelUp, { tell: sendMessage('level 2') });
  show(news, Feature);
  expect([await watch(3), messages]).toEqual([[], ['level 2']]);
  stage.ui.close(bag);
  stage.ui.open(heroes, FullScreen);
  expect(await watch(3)).toEqual([]);
  stage.ui.close(heroes);
  expect(await watch(3)).toEqual(['News']);
});

it('moments wait until rewards have closed and a fight has ended', async () => {
  let isFighting = true;
  MomentMgr.Ins.holdWhile(home, () => isFighting);
  show(rise, LevelUp, { tell: sendMessage('level 2') });
  expect([await watch(3), MomentMgr.Ins.isBusy]).toEqual([[], true]);
  isFighting = false;
  stage.ui.open(reward, View);
  expect(await watch(6)).toEqual(['Reward', 'Rise']);
  expect(messages).toEqual([]);
});

it('a moment that has just begun makes way for a reward, and comes again after it', async () => {
  show(news, Feature);
  expect(await watch(0.4)).toEqual(['News']);
  stage.ui.open(reward, View);
  await stage.load();
  expect((await watch(6)).slice(-2)).toEqual(['Reward', 'News']);
});

it("a screen above a moment stops the moment's time", async () => {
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

it('others wait for the end of a moment, but not while a screen above it stops its time', async () => {
  show(rise, LevelUp);
  expect([await watch(1), MomentMgr.Ins.isPassing]).toEqual([['Rise'], true]);
  stage.ui.open(bag, UILayerType.Post);
  await watch(5);
  expect([stage.ui.isOpen(rise), MomentMgr.Ins.isPassing]).toEqual([true, false]);
  stage.ui.close(bag);
  expect([await watch(0.3), MomentMgr.Ins.isPassing]).toEqual([['Rise'], true]);
});

it('a moment that never loads delays the others only for a while, and becomes a message', async () => {
  show(neverLoaded, Result, { tell: sendMessage('victory') });
  show(rise, LevelUp);
  expect([await watch(9), messages]).toEqual([[], []]);
  expect([await watch(4), messages]).toEqual([['Rise'], ['victory']]);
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
  'the first taps reach the screen below, and %s that they open closes the moment until the player is back',
  async (_, other, leave) => {
    stage.ui.getView(home)?.root.on('touch-end', leave);
    show(rise, LevelUp);
    expect(await watch(0.3)).toEqual(['Rise']);
    // Just before the moment accepts taps itself.
    stage.wait(0.4);
    stage.tap(0, 0);
    await watch(2);
    expect([other, rise].map((view) => stage.ui.isOpen(view))).toEqual([true, false]);
    stage.ui.close(other);
    expect(await watch(1)).toEqual(['Rise']);
    // The player has seen the moment by now, so it accepts the tap.
    stage.tap(0, 600);
    expect(stage.ui.isOpen(other)).toBe(false);
  },
);

it('a moment counts as seen only if it was open long enough, as a jump to another screen may close it at once', async () => {
  const onSeen = vi.fn();
  const counts = [];
  for (const seconds of [0.3, 1.5]) {
    show(offer, MomentRank.Welcome, { onSeen });
    expect(await watch(seconds)).toEqual(['Offer']);
    stage.ui.closeByLayerType(View);
    await watch(1);
    counts.push(onSeen.mock.calls.length);
  }
  expect(counts).toEqual([0, 1]);
});

it('an offer that a tap has closed accepts all taps when the player opens it by hand', async () => {
  await openAndCloseBag();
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

it('an offer stays open below a screen opened from it, but not on another main screen', async () => {
  await openAndCloseBag();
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

it('leaving the game during a moment removes all moments', async () => {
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

it("an offer waits for the player's first action, and doesn't count as busy until then", async () => {
  show(offer, MomentRank.Offer);
  show(news, MomentRank.Welcome);
  show(tale, Feature, { over: heroes });
  expect([await watch(12), MomentMgr.Ins.isBusy]).toEqual([['News'], false]);
  await openAndCloseBag();
  expect(await watch(2)).toEqual([]);
  expect(await watch(3)).toEqual(['Offer']);
});

it("an offer doesn't take the login screen and the news above it for an action of the player", async () => {
  stage.ui.closeAllViewAndPanel();
  MomentMgr.Ins.clear();
  stage.ui.open(bag, View);
  await stage.load();
  stage.ui.open(home, FullScreen);
  show(offer, MomentRank.Offer);
  stage.ui.open(heroes, View);
  expect(await watch(1)).toEqual([]);
  stage.ui.close(bag);
  stage.ui.close(heroes);
  expect(await watch(8)).toEqual([]);
});

it('an offer waits for the end of a tutorial, and other moments do not', async () => {
  await openAndCloseBag();
  stage.ui.open(bag, UILayerType.Guide);
  show(offer, MomentRank.Offer);
  show(news, Feature);
  expect(await watch(8)).toEqual(['News']);
  stage.ui.close(bag);
  expect(await watch(8)).toEqual(['Offer']);
});

it('an offer waits for a greeting that is requested a second later', async () => {
  await openAndCloseBag();
  show(reward, MomentRank.Offer);
  expect(await watch(1)).toEqual([]);
  show(news, MomentRank.Welcome);
  expect(await watch(12)).toEqual(['News', 'Reward']);
});
