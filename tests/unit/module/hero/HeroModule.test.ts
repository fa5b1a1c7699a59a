import '#module/features';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { HeroDermaLO, HeroHandbookLO, HeroLO, HeroStarHandbookLO } from '#config/table/heroes';
import { SummonerDermaLO } from '#config/table/player';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { HeroDermaModule } from '#module/hero_derma/HeroDermaModule';
import { SummonerSkinModule } from '#module/summoner/SummonerSkinModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as HeroProto from '#proxy/proto/HeroProto';
import { forgetSingles } from '#runtime/single';
import { fillTable, openStage } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

fillTable(HeroLO, [
  { code: 11, subType: 1, initStar: 1, profession: 1 },
  { code: 12, subType: 1, initStar: 2, profession: 1 },
  { code: 21, subType: 2, initStar: 1, profession: 3 },
]);
fillTable(HeroHandbookLO, [{ subType: 1, code: 11 }]);
fillTable(HeroStarHandbookLO, [{ id: 100 }, { id: 200 }, { id: 300 }, { id: 400 }]);

const hero = (uuid: string, values: Partial<Hero_GameDef_S2C> = {}) =>
  Object.assign(new Hero_GameDef_S2C(), { uuid, code: 11, level: 1, ...values });

let heroes: HeroModule;
let events: EHeroEventType[];
let line: FakeLine;

beforeEach(() => {
  openStage();
  forgetSingles();
  line = new FakeLine();
  heroes = HeroModule.Ins;
  heroes.onLoad();
  events = [];
  for (const event of [
    EHeroEventType.HeroListUpdate,
    EHeroEventType.OnFormationHeroInfoUpdate,
    EHeroEventType.HeroAwawkSuccess,
  ]) {
    heroes.addListener(event, () => events.push(event));
  }
});
afterEach(() => vi.restoreAllMocks());

describe('the main team', () => {
  it('keeps a position for its new hero when the former one moves away', () => {
    heroes.addHeroList([hero('a', { pos: 2 }), hero('b', { pos: 3 }), hero('c')]);
    expect(events.filter((event) => event === EHeroEventType.HeroListUpdate)).toHaveLength(1);
    // The record of b, who takes the place of a, arrives before that of a.
    heroes.addHero(hero('b', { pos: 2 }));
    heroes.addHero(hero('a', { pos: 4 }));
    expect(heroes.uuidListOnPos).toEqual([undefined, 'b', undefined, 'a', undefined]);
    heroes.addHero(hero('a'));
    expect([heroes.onPosCount, heroes.firstEmptyPos, heroes.isHeroOnFormation('a')]).toEqual([1, 1, false]);
    expect(heroes.getLockType('b').tip).toBe('该英雄已上阵');
  });

  it('knows the level of its fifth best hero, which limits the summoner', () => {
    heroes.addHeroList([80, 60, 60, 50].map((level, i) => hero(`h${i}`, { level })));
    expect(heroes.getTopHeroMinLevel()).toBe(0);
    heroes.addHeroList([40, 30].map((level, i) => hero(`i${i}`, { level })));
    expect(heroes.getTopHeroMinLevel()).toBe(40);
  });
});

it('a kind counts as owned as long as one hero of it is left', () => {
  heroes.addHeroList([hero('a'), hero('b', { code: 12 })]);
  heroes.removeHero('b');
  expect(heroes.getHeroBySubType(1)?.uuid).toBe('a');
  heroes.removeHero('a');
  expect([heroes.hasHeroBySubType(1), heroes.subtype2UuidMap]).toEqual([false, {}]);
});

it('listeners of an awakening still find the hero’s old record', () => {
  heroes.addHero(hero('a'));
  let before: number | undefined;
  heroes.addListener(EHeroEventType.HeroAwawkSuccess, () => (before = heroes.getHero('a')?.awakeLevel));
  line.receive(new HeroProto.AwakeHeroR_Hero_S2C(), { hero: hero('a', { awakeLevel: 1 }) });
  expect([before, heroes.getHero('a')?.awakeLevel]).toEqual([0, 1]);
});

it('skins that cost money show no dot, even if the player can pay', () => {
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  const { EEntityTypeMoney: MONEY, EEntityTypeItem: ITEM } = EntityType;
  const costsOf = (type: EntityType) => JSON.stringify([[type, 1, 5]]);
  fillTable(HeroDermaLO, [
    { code: 501, subType: 1, costs: costsOf(MONEY) },
    { code: 502, subType: 2, costs: costsOf(ITEM) },
  ]);
  const skins = HeroDermaModule.Ins;
  expect([501, 502].map((skin) => skins.isSkinCanActive(skin))).toEqual([true, true]);
  expect([11, 21].map((code) => skins.isHeroCanActiveSkin(code))).toEqual([false, true]);
  const summonersDot = [MONEY, ITEM].map((type) => {
    fillTable(SummonerDermaLO, [{ code: 2, startDerma: 0, costs: costsOf(type) }]);
    SummonerSkinModule.Ins.onEnterGame();
    return SummonerSkinModule.Ins.skinCanActRedPoint();
  });
  expect(summonersDot).toEqual([false, true]);
});

describe('the handbook', () => {
  const receiveHandbook = (info: object, codes = [11, 12, 21]) =>
    heroes.onGetHeroCommonInfoR(
      Object.assign(new HeroProto.GetHeroCommonInfoR_Hero_S2C(), {
        historyList: codes.map((code) => Object.assign(new HeroProto.HeroHistoryInfo_Hero_S2C(), { code })),
        commonInfo: Object.assign(new HeroProto.HeroCommonInfo_Hero_S2C(), info),
      }),
    );

  it('offers the lowest form of a hero whose point is unclaimed', () => {
    receiveHandbook({ starReceivedList: [11] });
    expect([12, 21].map((code) => heroes.checkOneHeroCanReceivePointCode(code))).toEqual([12, 21]);
    expect([heroes.HeroBookRaceRedPoint, heroes.handBookItemRedpoint()]).toEqual([[1, 3], true]);
  });

  it.each([
    [[], 99, false],
    [[], 100, true],
    [[100, 300], 399, false],
    [[100, 300], 400, true],
    [[400], 9999, false],
  ])('with the rewards %j claimed and %i points shows a dot: %s', (starTargeted, starExp, expected) => {
    receiveHandbook({ starTargeted, starExp });
    expect(heroes.handBookRewardRedPoint()).toBe(expected);
  });
});
