import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { PopAttrMgr } from '#component/effect/PopAttrMgr';
import { HeroQuickTrainSubViewType } from '#component/hero/heroPages';
import type { SkinEntry } from '#component/hero/SkinCard';
import { CreepLO } from '#config/table/CreepLO';
import { HeroDermaLO, HeroLO } from '#config/table/heroes';
import { BTN_COLOR } from '#core/constant/ClientEnum';
import { Label } from '#engine/text/Label';
import { failAll, type RequestWaiter, tellWaiters } from '#extension/socket/RequestWaiter';
import { WalletModule } from '#framework/service/WalletModule';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { heroFigures } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { stepOfHero } from '#module/hero/growthStep';
import { HeroModule } from '#module/hero/HeroModule';
import {
  HeroAttrDetailView,
  HeroQuickTrainView,
  HeroUpSectionSuccessView,
  HeroUpSectionView,
  HeroUpStarSuccessView,
} from '#module/hero/views';
import { HeroDermaModule } from '#module/hero_derma/HeroDermaModule';
import type { HeroSkinEntry } from '#module/hero_derma/items/HeroSkinPanelItem';
import { HeroSkinPanel } from '#module/hero_derma/views';
import { PlayerModule } from '#module/player/PlayerModule';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { Hero_GameDef_S2C, HeroDerma_GameDef_S2C, Summoner_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { heroAttributes } from '#rules/growth/heroAttributes';
import { awakeningStars } from '#rules/growth/heroStars';
import { clock } from '#runtime/Clock';
import { Dictionary } from '#runtime/Dictionary';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, tapAt, textOf } from '../common/view/stage';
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
afterEach(() => line.close());

/** Opens the training screen with hero a, and waits for a button of its page. */
async function train(subViewType = HeroQuickTrainSubViewType.UpLevel, button = 'upLevelBtn'): Promise<void> {
  await show(HeroQuickTrainView, { hero: hero('a'), subViewType });
  await vi.waitFor(async () => {
    await clock.advance(100);
    find(button);
  });
}

const requestsOf = (request = 'HeroUpGrade') => line.requests(request);

it('sends one level-up at a time, and the next one also after a lost answer', async () => {
  await train();
  tap('upLevelBtn');
  tap('upLevelBtn');
  expect(requestsOf()).toHaveLength(1);
  const [[, , [waiter]]] = requestsOf();
  (waiter as RequestWaiter).fail({ reason: 'timeout' });
  tap('upLevelBtn');
  expect(requestsOf()).toHaveLength(2);
  // Another hero's levels cost the same gold, so that one waits.
  tap('btn_right');
  await clock.advance(100);
  tap('upLevelBtn');
  expect(requestsOf()).toHaveLength(2);
  tellWaiters(requestsOf()[1][2], (each) => each.reply({}));
  expect(requestsOf().map(([, message]) => (message as { uuid: string }).uuid)).toEqual(['a', 'a', 'b']);
});

it('what a level has brought doesn’t show over another hero', async () => {
  const showCost = vi.spyOn(PopAttrMgr.Ins, 'showCostTips').mockReturnValue();
  const answer = () => tellWaiters(requestsOf().at(-1)?.[2] ?? [], (waiter) => waiter.reply({}));
  await train();
  tap('upLevelBtn');
  answer();
  expect(showCost).toHaveBeenCalledTimes(1);
  tap('upLevelBtn');
  tap('btn_right');
  await clock.advance(100);
  answer();
  expect(requestsOf()).toHaveLength(2);
  expect(showCost).toHaveBeenCalledTimes(1);
  showCost.mockRestore();
});

it('a star whose request is pending is not bought again by a reopened page', async () => {
  WalletModule.Ins.setCurrency(2, 1e9);
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ level: 100 } as never);
  const press = async () => {
    await train(HeroQuickTrainSubViewType.UpStar, 'upStarBtn');
    tap('upStarBtn');
    UIMgr.Ins.close(HeroQuickTrainView, false);
  };
  await press();
  await press();
  expect(requestsOf('HeroUpStar')).toHaveLength(1);
  failAll(requestsOf('HeroUpStar')[0][2], { reason: 'timeout' });
  await press();
  expect(requestsOf('HeroUpStar')).toHaveLength(2);
});

it('the panel of a section loads its success screen, whose delay would let a double tap reach the heroes below', async () => {
  const load = vi.spyOn(HeroUpSectionSuccessView, 'load');
  const ready = hero('a', { pos: 1, level: 10 });
  HeroModule.Ins.addHero(ready);
  await show(HeroUpSectionView, [{ heroPB: ready }]);
  expect(load).toHaveBeenCalledTimes(1);
  load.mockRestore();
  UIMgr.Ins.close(HeroUpSectionView, false);
});

it('the answer to a pending section closes the reopened panel, and is celebrated once', async () => {
  const ready = hero('a', { pos: 1, level: 10 });
  HeroModule.Ins.addHero(ready);
  WalletModule.Ins.setCurrency(2, 1e9);
  SummonerModule.Ins.updateSummonerInfo(
    Object.assign(new Summoner_GameDef_S2C(), { level: 10, sectionLevel: 1 }),
  );
  const press = async () => {
    await show(HeroUpSectionView, [{ heroPB: ready }]);
    tap('upSectionButton');
  };
  await press();
  UIMgr.Ins.close(HeroUpSectionView, false);
  await press();
  expect(requestsOf('HeroUpSection')).toHaveLength(1);
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  HeroModule.Ins.addHero(hero('a', { pos: 1, level: 10, sectionLevel: 1 }));
  tellWaiters(requestsOf('HeroUpSection')[0][2], (waiter) => waiter.reply({}));
  expect(UIMgr.Ins.isOpen(HeroUpSectionView)).toBe(false);
  expect(open.mock.calls.map(([view]) => view)).toEqual([HeroUpSectionSuccessView]);
  open.mockRestore();
});

it('a double tap buys one awakening or one star, also after a quick reply', async () => {
  WalletModule.Ins.setCurrency(2, 1e9);
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ level: 100 } as never);
  const starLevel = awakeningStars()[0];
  HeroModule.Ins.addHero(hero('a', { pos: 1, starLevel }));
  await train(HeroQuickTrainSubViewType.UpStar, 'ColorCostBtn_awake');
  await clock.advance(500);
  // The screen that celebrates the step is still loading.
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  const place = find('ColorCostBtn_awake').toWorld();
  const steps: string[] = [];
  for (const pause of [0, 100, 500, 100]) {
    await clock.advance(pause);
    tapAt(place);
    steps.push(
      line.sent
        .map(([name]) => name)
        .filter((name) => /AwakeHero|HeroUpStar/.test(name))
        .join(),
    );
    HeroModule.Ins.addHero(hero('a', { pos: 1, starLevel, awakeLevel: 1 }));
    for (const [, , args] of line.sent.splice(0)) tellWaiters(args, (waiter) => waiter.reply({}));
    await clock.advance(50);
  }
  open.mockRestore();
  expect(steps).toEqual(['AwakeHero', '', 'HeroUpStar', '']);
});

it('an awakening is celebrated for its hero, even if the page shows another one by then', async () => {
  WalletModule.Ins.setCurrency(2, 1e9);
  HeroModule.Ins.addHero(hero('a', { pos: 1, starLevel: awakeningStars()[0] }));
  await train(HeroQuickTrainSubViewType.UpStar, 'ColorCostBtn_awake');
  tap('ColorCostBtn_awake');
  tap('btn_right');
  await clock.advance(100);
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  tellWaiters(requestsOf('AwakeHero')[0][2], (waiter) => waiter.reply({}));
  expect(open.mock.calls.map(([name, , data]) => [name, data])).toEqual([
    ['HeroAwakeSuccessView', expect.objectContaining({ heroUUid: 'a', curAwakeLevel: 1 })],
  ]);
  open.mockRestore();
});

it('a section that only the summoner’s level forbids has a grey button, and a tap tells the reason', async () => {
  const showToast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
  const ready = hero('a', { pos: 1, level: 10 });
  HeroModule.Ins.addHero(ready);
  WalletModule.Ins.setCurrency(2, 1e9);
  const look = async (sectionLevel: number) => {
    SummonerModule.Ins.updateSummonerInfo(
      Object.assign(new Summoner_GameDef_S2C(), { level: 10, sectionLevel }),
    );
    await show(HeroUpSectionView, [{ heroPB: ready }]);
    tap('upSectionButton');
    const { color } = find('upSectionButton').getComponent(ColorCostBtnComponent)!;
    return [color, stepOfHero(ready).isReady, find('obstacleWords').active, showToast.mock.calls.length];
  };
  expect(await look(0)).toEqual([BTN_COLOR.GRAY, false, true, 1]);
  expect(line.requests('HeroUpSection')).toHaveLength(0);
  expect(await look(1)).toEqual([BTN_COLOR.PURPLE, true, false, 1]);
  expect(line.requests('HeroUpSection')).toHaveLength(1);
});

it('the panel of a section shows the values that the rules give it', async () => {
  const valuesIn = (section: number) => heroAttributes({ code: LION, level: 10, section });
  const attr = new Dictionary<number, number>();
  for (const [type, value] of Object.entries(valuesIn(0))) attr.add(Number(type), value);
  const ready = hero('a', { pos: 1, level: 10, attr });
  HeroModule.Ins.addHero(ready);
  await show(HeroUpSectionView, [{ heroPB: ready }]);
  await clock.advance(100);
  const promised = find('attrs').children.map((row) => row.find('right')?.getComponent(Label)?.string);
  const { 1: attack, 2: life, 3: defence } = valuesIn(1);
  expect(promised.slice(2, 5)).toEqual([attack, life, defence].map((value) => `${Math.floor(value / 100)}`));
});

it('figures are found by their codes, and a creep has the figure of its hero', () => {
  const [creep] = CreepLO.store.getValues();
  const paths = [LION, creep.code, creep.heroId, 5].map((code) => heroFigures.modelOf(code));
  expect(paths).toEqual([expect.stringContaining('phoenix'), paths[2], expect.stringMatching(/./), '']);
});

it('the arrow skips a hero who was removed', async () => {
  await train();
  HeroModule.Ins.removeHero('b');
  tap('btn_right');
  await clock.advance(100);
  expect(textOf('heroLevel')).toBe('Lv.3');
  expect(find('btn_right').active).toBe(false);
});

it('a celebration can be closed after two seconds, but not before', async () => {
  await show(HeroUpStarSuccessView, { oldHero: hero('a'), newHero: hero('a', { starLevel: 2 }) });
  tap('heroUpSectionSuccessView');
  expect(UIMgr.Ins.isOpen(HeroUpStarSuccessView)).toBe(true);
  await clock.advance(2000);
  tap('heroUpSectionSuccessView');
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(HeroUpStarSuccessView)).toBe(false);
});

it('shows the attributes of a hero with rates as percentages, also after a level-up that is answered late', async () => {
  const heroWith = (values: Record<number, number>) => {
    const attr = new Dictionary<number, number>();
    for (const [type, value] of Object.entries(values)) attr.add(Number(type), value);
    return hero('a', { attr });
  };
  const shownValues = async () => {
    await clock.advance(100);
    const labels = find('attrs').getComponentsInChildren(Label);
    const values = labels.filter((label) => label.node.name === 'attrValue' && label.enabledInHierarchy);
    return values.map(({ string }) => string);
  };
  await show(HeroAttrDetailView, { heroPB: heroWith({ 1: 116_353, 11: 250, 16: 40 }) });
  expect(await shownValues()).toEqual(['1163', '2.5%', '0.4%']);
  HeroModule.Ins.addHero(heroWith({ 1: 120_000 }));
  expect(await shownValues()).toEqual(['1200']);
});

it('a double tap puts a skin on, and doesn’t take it off again after a quick reply', async () => {
  const [{ code: dermaCode, subType }] = HeroDermaLO.store.getValues();
  const code = HeroLO.store.getValues().find((row) => row.subType === subType)?.code;
  HeroModule.Ins.addHero(hero('a', { code }));
  HeroDermaModule.Ins.addOrUpdateDerma(
    Object.assign(new HeroDerma_GameDef_S2C(), { uuid: 's', code: dermaCode }),
  );
  await show(HeroSkinPanel, { heroUuid: 'a' });
  await clock.advance(500);
  (find('content').getComponent(ScrollerListComponent)!.dataProvider[1] as SkinEntry).onSelect(1);
  const place = find('operateBtn').toWorld();
  for (let taps = 0; taps < 2; taps++) {
    tapAt(place);
    HeroModule.Ins.addHero(hero('a', { code, dermaCode }));
    line.close();
  }
  expect([requestsOf('HeroDermaPutOn').length, requestsOf('HeroDermaPutDown').length]).toEqual([1, 0]);
});

it('offers a skin as soon as the player has enough diamonds', async () => {
  const [{ subType }] = HeroDermaLO.store.getValues();
  const code = HeroLO.store.getValues().find((row) => row.subType === subType)?.code;
  HeroModule.Ins.addHero(hero('a', { code }));
  HeroDermaModule.Ins.onExitGame();
  WalletModule.Ins.setCurrency(Currency.EPropertyTypeDiamond, 0);
  await show(HeroSkinPanel, { heroUuid: 'a' });
  const isOffered = () =>
    (find('content').getComponent(ScrollerListComponent)!.dataProvider[1] as HeroSkinEntry).canActive;
  const before = isOffered();
  WalletModule.Ins.setCurrency(Currency.EPropertyTypeDiamond, 1e9);
  expect([before, isOffered()]).toEqual([false, true]);
});
