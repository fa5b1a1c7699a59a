import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CommonEffectUtils } from '#component/effect/CommonEffectUtils';
import { fightNews } from '#component/effect/fightNews';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';

let mainScreen: string;
let isPlaying: boolean;
let isCelebrating: boolean;
let shown: unknown[][];

beforeEach(() => {
  clock.takeOver();
  [mainScreen, isPlaying, isCelebrating, shown] = ['field', false, false, []];
  vi.spyOn(UIMgr.Ins, 'place', 'get').mockImplementation(() => ({
    covers: [],
    front: isCelebrating ? ({ view: { stays: 5 } } as never) : undefined,
    mainScreen,
  }));
  vi.spyOn(UIMgr.Ins, 'isOpen').mockImplementation((view) => view === 'CommonEffectView' && isPlaying);
  vi.spyOn(CommonEffectUtils, 'playFightUpEffect').mockImplementation((...news) => shown.push(news));
});
afterEach(() => vi.restoreAllMocks());

it('changes that come while a banner plays are added up in the next one', async () => {
  fightNews.add(5, 105);
  await clock.advance(1000);
  isPlaying = true;
  fightNews.add(10, 115);
  await clock.advance(1000);
  fightNews.add(-3, 112);
  await clock.advance(1000);
  expect(shown).toEqual([[5, 105]]);
  isPlaying = false;
  await clock.advance(1000);
  expect(shown.slice(1)).toEqual([[7, 112]]);
});

it('a change that waits on one screen is not shown on the next', async () => {
  fightNews.add(5, 105);
  mainScreen = 'crystals';
  await clock.advance(1000);
  fightNews.add(2, 107);
  await clock.advance(1000);
  expect(shown).toEqual([[2, 107]]);
});

it('messages about the cause wait with the banner until the celebration has ended', async () => {
  isCelebrating = true;
  fightNews.explain(() => shown.push(['first']));
  fightNews.explain(() => shown.push(['second']));
  await clock.advance(3000);
  fightNews.add(5, 105);
  await clock.advance(3000);
  expect(shown).toEqual([]);
  isCelebrating = false;
  await clock.advance(1000);
  expect(shown).toEqual([['first'], ['second'], [5, 105]]);
});
