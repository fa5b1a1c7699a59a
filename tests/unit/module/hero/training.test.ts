import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { HeroQuickTrainSubViewType } from '#component/hero/heroPages';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { clock } from '#framework/runtime/Clock';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroQuickTrainView, HeroUpStarSuccessView } from '#module/hero/views';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { Hero_GameDef_S2C, Summoner_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const LION = 41000101;
const hero = (uuid: string, values: Partial<Hero_GameDef_S2C> = {}) =>
  Object.assign(new Hero_GameDef_S2C(), { uuid, code: LION, level: 1, starLevel: 1, ...values });

let line: FakeLine;

beforeAll(() => readGame(main, preload));
beforeEach(() => {
  openStage();
  line = new FakeLine();
  const summoner = Object.assign(new Summoner_GameDef_S2C(), { level: 10 });
  SummonerModule.Ins.updateSummonerInfo(summoner);
  BagModule.Ins.getItemNumByID = () => 1e6;
  HeroModule.Ins.addHeroList(['a', 'b', 'c'].map((uuid, i) => hero(uuid, { pos: i + 1, level: 1 + i })));
});

/** Opens the trainer with the first of them, and waits for its page. */
async function train(): Promise<void> {
  await show(HeroQuickTrainView, { hero: hero('a'), subViewType: HeroQuickTrainSubViewType.UpLevel });
  await vi.waitFor(async () => {
    await clock.advance(100);
    find('upLevelBtn');
  }, 10_000);
}

const asked = () => line.sent.filter(([name]) => name === 'HeroUpGrade');

it('waits for one level-up at a time, and goes on when its request got no answer', async () => {
  await train();
  tap('upLevelBtn');
  tap('upLevelBtn');
  expect(asked()).toHaveLength(1);
  const [[, , [waiter]]] = asked();
  (waiter as RequestWaiter).fail({ reason: 'timeout' });
  tap('upLevelBtn');
  expect(asked()).toHaveLength(2);
  // Another hero has nothing to do with it.
  tap('btn_right');
  await clock.advance(100);
  tap('upLevelBtn');
  expect(asked().map(([, message]) => (message as { uuid: string }).uuid)).toEqual(['a', 'a', 'b']);
});

it('steps over heroes who are gone', async () => {
  await train();
  HeroModule.Ins.removeHero('b');
  tap('btn_right');
  await clock.advance(100);
  expect(textOf('heroLevel')).toBe('Lv.3');
  expect(find('btn_right').active).toBe(false);
});

it('a moment can be closed after two seconds, whatever its animations do, and not before it is told', async () => {
  await show(HeroUpStarSuccessView, { oldHero: hero('a'), newHero: hero('a', { starLevel: 2 }) });
  tap('heroUpSectionSuccessView');
  expect(UIMgr.Ins.isOpen(HeroUpStarSuccessView)).toBe(true);
  await clock.advance(2000);
  tap('heroUpSectionSuccessView');
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(HeroUpStarSuccessView)).toBe(false);
});
