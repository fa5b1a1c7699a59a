import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CommonEffectUtils } from '#component/effect/CommonEffectUtils';
import { fightNews } from '#component/effect/fightNews';
import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';

let mainScreen: string;
let isPlaying: boolean;
let told: unknown[][];

beforeEach(() => {
  clock.takeOver();
  [mainScreen, isPlaying, told] = ['field', false, []];
  vi.spyOn(UIMgr.Ins, 'place', 'get').mockImplementation(() => ({
    covers: [],
    front: undefined,
    mainScreen,
  }));
  vi.spyOn(UIMgr.Ins, 'isOpen').mockImplementation((view) => view === 'CommonEffectView' && isPlaying);
  vi.spyOn(CommonEffectUtils, 'playFightUpEffect').mockImplementation((...news) => told.push(news));
});
afterEach(() => vi.restoreAllMocks());

it('changes that come while a banner plays become one', async () => {
  fightNews.add(5, 105);
  await clock.advance(1000);
  isPlaying = true;
  fightNews.add(10, 115);
  await clock.advance(1000);
  fightNews.add(-3, 112);
  await clock.advance(1000);
  expect(told).toEqual([[5, 105]]);
  isPlaying = false;
  await clock.advance(1000);
  expect(told.slice(1)).toEqual([[7, 112]]);
});

it('what has waited on one screen is not told on the next', async () => {
  fightNews.add(5, 105);
  mainScreen = 'crystals';
  await clock.advance(1000);
  fightNews.add(2, 107);
  await clock.advance(1000);
  expect(told).toEqual([[2, 107]]);
});
