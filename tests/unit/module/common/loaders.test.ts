import '#module/features';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { PlacedHero } from '#component/hero/HeroLine';
import type { BaseItemRenderData } from '#component/ui/item/BaseItemRenderData';
import { FishLO } from '#config/table/fishing';
import { HeroArtifactLO } from '#config/table/gear';
import { UnlockLO } from '#config/table/guide';
import { AvatarLO, HeroLO, HeroTransformLO } from '#config/table/heroes';
import { ItemLO, PropertyColorLO } from '#config/table/items';
import { MagicalLO, MagicalReformStarLO, MagicalSectionLO } from '#config/table/magicals';
import { ShopLO } from '#config/table/shops';
import { BaseItemType, ITEM_COLOR_2_FRAME, ITEM_COLOR_2_FRAME_PLUS } from '#core/constant/ClientEnum';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityActionType, EntityGetWayType, type EntityRecord } from '#framework/service/entity/EntityTypes';
import { WalletModule } from '#framework/service/WalletModule';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { ItemDataLoader } from '#module/bag/ItemDataLoader';
import { CommonModule } from '#module/common/CommonModule';
import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
import { gear } from '#module/gear/gear';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { PlayerModule } from '#module/player/PlayerModule';
import { HeroArtifact_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { MagicalType } from '#proxy/proto/MagicalProto';
import { List } from '#runtime/List';
import { forgetSingles } from '#runtime/single';
import { muteLog } from '../../muteLog';
import { fillTable } from './view/stage';

const [MONEY, ITEM, HERO, TOY, MAGICAL, FISH] = [1, 3, 4, 9, 11, 16];
const [PLAIN, CHOICE, CHIPS, LOCKED, LION] = [101, 102, 103, 104, 40];

fillTable(PropertyColorLO, [{ type: MONEY, code: 1, name: 'diamond', icon: 'diamond', color: 5 }]);
fillTable(ItemLO, [
  { id: PLAIN, name: 'key', icon: 'key', color: 4, effect: '', goodsId: 9, moduleId: 0, useType: 1 },
  { id: CHOICE, name: 'box', icon: 'shuzhi/box', color: 2, effect: '[[3,101,2]]', type: 9, useType: 1 },
  { id: CHIPS, name: 'chips', icon: '', color: 6, effect: '{"compoundNum":60,"pool":[[4,40,1]]}', type: 12 },
  { id: LOCKED, name: 'torch', icon: 'torch', color: 1, effect: 'null', type: 43, moduleId: 77 },
]);
fillTable(UnlockLO, [{ id: 77, condition: '[0,30]' }]);
fillTable(ShopLO, [{ id: 9, type: 3, costs: { entites: List.of('price') } }]);
fillTable(HeroLO, [{ code: LION, avatarCode: 1, initStar: 3, color: 5 }]);
fillTable(AvatarLO, [
  { code: 1, name: 'lion', avatar: 'lion', avatar3: 'lion3', model: 'lion', desc: 'a lion' },
  { code: 2, name: 'skin', avatar: 'skin', avatar3: 'skin3', model: 'skin', desc: 'a skin' },
]);
fillTable(HeroTransformLO, [
  { code: LION, transformLevel: 0, color: 0 },
  { code: LION, transformLevel: 13, color: 7 },
]);
fillTable(HeroArtifactLO, [{ code: 90, name: 'bear', icon: 'bear', color: 3, sectionLevel: 2 }]);
fillTable(MagicalLO, [
  { code: 110, name: 'orb', icon: 'orb', color: 4, type: MagicalType.Normal },
  { code: 111, name: 'dust', icon: 'dust', color: 2, type: -1 },
]);
fillTable(MagicalSectionLO, [{ code: 110, id: 1 }]);
fillTable(MagicalReformStarLO, [{ color: 0 }, { color: 7 }]);
fillTable(FishLO, [{ code: 160, name: 'carp', icon: 'carp', color: 3, desc1: 'a carp' }]);

const opened = vi.fn();
const load = (type: number, code: number, more: Partial<EntityRecord> = {}) =>
  EntityDataLoader.Ins.getDataLoader({ type, code, ...more });
const cell = (type: number, code: number, more?: Partial<EntityRecord>, size = BaseItemType.Normal) =>
  load(type, code, more)?.getItemRenderData(size) as BaseItemRenderData;

beforeEach(() => {
  forgetSingles();
  muteLog();
  opened.mockReset();
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation(((key: { name?: string }, _layer: number, data: unknown) =>
    opened(key.name ?? key, data)) as never);
  vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  CommonModule.Ins.onLoad();
  PlayerModule.Ins.onLoad();
});
afterEach(() => vi.restoreAllMocks());

describe('a cell', () => {
  it.each([
    ['money', MONEY, 1, { num: 5 }, { icon: 'shuzhi/diamond', num: 5, name: '' }],
    ['an item whose row holds the full path of its icon', ITEM, CHOICE, {}, { icon: 'shuzhi/box', num: 0 }],
    ['a hero as a reward', HERO, LION, { num: 1 }, { icon: 'shuzhi/lion3', num: 1, level: -1, name: 'lion' }],
    ['no toys', TOY, 90, { num: 0 }, { num: 0, starPos: { x: -50, y: -40 } }],
    ['no artifacts', MAGICAL, 110, { num: 0 }, { num: undefined }],
    ['fish', FISH, 160, { num: 2 }, { num: 2, starInfo: undefined }],
  ])('shows %s', (_what, type, code, more, look) => {
    const { color } = load(type, code) ?? { color: 0 };
    expect(cell(type, code, more)).toMatchObject({ frame: ITEM_COLOR_2_FRAME[color], ...look });
    expect(cell(type, code, more, BaseItemType.Plus).frame).toBe(ITEM_COLOR_2_FRAME_PLUS[color]);
  });

  it('is empty for an unknown currency, while other unknown things have no loader', () => {
    expect(cell(MONEY, 99, { num: 3 })).toMatchObject({ icon: '', frame: '', name: '' });
    expect([ITEM, HERO, TOY, MAGICAL, FISH].map((type) => load(type, 99))).toEqual(Array(5).fill(undefined));
  });

  it('of an owned hero shows its level, its skin and the stars that it earned', () => {
    const hero = { uuid: 'h1', code: LION, dermaCode: 2, transformLevel: 13, level: 40, starLevel: 5 };
    const loader = load(HERO, LION, { originData: hero, num: 1 }) as HeroDataLoader;
    expect([loader.name, loader.desc, loader.color]).toEqual(['lion', 'a skin', 7]);
    const data = loader.getItemRenderData(BaseItemType.Plus);
    expect(data).toMatchObject({
      icon: 'shuzhi/skin3',
      level: 40,
      num: undefined,
      starInfo: { starLevel: 3 },
    });
    expect(data.starInfo?.customStarImg?.length).toBe(2);
    loader.showLevel = 0;
    expect(loader.getItemRenderData(0).level).toBe(0);
  });

  it.each([
    [{ reformSection: 1, reformStar: 1 }, 7],
    [{ reformSection: 1, reformStar: 0 }, 4],
    [{ reformSection: 2, reformStar: 1 }, 4],
  ])('of an artifact reformed to %o has quality %i', (reform, color) => {
    expect(load(MAGICAL, 110, { originData: { uuid: 'm', ...reform } })?.color).toBe(color);
  });
});

describe('an item', () => {
  it('parses each form of the effect column', () => {
    const effects = [PLAIN, CHOICE, CHIPS, LOCKED].map(
      (code) => (load(ITEM, code) as ItemDataLoader).effectData,
    );
    expect(effects).toEqual([[], [[3, 101, 2]], { compoundNum: 60, pool: [[4, 40, 1]] }, {}]);
  });

  it('knows when its stack in the bag expires, and the number in all stacks', () => {
    BagModule.Ins.updateItemInfo([
      { code: PLAIN, num: 2, expiredDt: 500 },
      { code: PLAIN, num: 3 },
    ]);
    const piece = load(ITEM, PLAIN, { uuid: `${PLAIN}_500` }) as ItemDataLoader;
    expect([piece.expiredDt, piece.hasNum]).toEqual([500, 5]);
    expect((load(ITEM, PLAIN) as ItemDataLoader).expiredDt).toBe(0);
  });

  it('says why it cannot be used yet', () => {
    expect([load(ITEM, LOCKED), load(ITEM, PLAIN)].map((loader) => loader?.canUsedTips())).toEqual([
      '等级达到30级可使用',
      '',
    ]);
  });

  it.each([
    [10, 3, 7],
    [5, 7, 1],
  ])('of which %i are needed and %i are owned is offered %i times by the shop', (num, has, buyNum) => {
    BagModule.Ins.updateItemInfo([{ code: PLAIN, num: has }]);
    const ask = vi.spyOn(ItemDataLoader, 'askShop');
    ask.mockImplementation((_type, done) => done([{ id: 8, grid: 1 }, { id: 9, grid: 4 }])); // biome-ignore format: two goods
    load(ITEM, PLAIN, { num })?.showBuyView();
    expect(opened).toHaveBeenCalledWith(
      'ShopBuyNumView',
      expect.objectContaining({ buyNum, id: 9, grid: 4 }),
    );
  });

  it('is no longer offered once the player has left the screen that was tapped', () => {
    let answer = () => {};
    vi.spyOn(ItemDataLoader, 'askShop').mockImplementation((_type, done) => {
      answer = () => done([{ id: 9, grid: 4 }]);
    });
    const place = vi.spyOn(UIMgr.Ins, 'place', 'get');
    const go = (mainScreen: string) => place.mockReturnValue({ covers: [], front: undefined, mainScreen });
    go('BagView');
    load(ITEM, PLAIN)?.showBuyView();
    go('HangUpView');
    answer();
    expect(opened).not.toHaveBeenCalled();
  });
});

it.each<[string, number, number, Partial<PlacedHero>, EntityActionType | undefined, string | undefined]>([
  ['an item on its own', ITEM, PLAIN, {}, undefined, 'ItemDetailView'],
  ['an item in a cell', ITEM, PLAIN, {}, EntityActionType.Detial, 'ItemSimpleDetailView'],
  ['a box with a choice', ITEM, CHOICE, {}, EntityActionType.Detial_Reward, 'ItemSimpleDetailView_Box'],
  ['money in a cell', MONEY, 1, {}, EntityActionType.Detial, 'ItemSimpleDetailView'],
  ['an owned hero', HERO, LION, { uuid: 'h1' }, undefined, 'HeroQuickTrainView'],
  ['a hero whom the player no longer owns', HERO, LION, { uuid: 'h2' }, undefined, 'HandBookHeroDetailView'],
  ["another player's hero", HERO, LION, { playerId: 5 }, undefined, 'CommonHeroInfoDetailView'],
  ['a hero without a record', HERO, LION, {}, EntityActionType.Detial, 'HandBookHeroDetailView'],
  ['a toy without a record', TOY, 90, {}, EntityActionType.Detial, 'ToyDetailView'],
  ['a new toy that is not in the store yet', TOY, 90, { uuid: 't' }, undefined, 'ItemDetailView'],
  ['an artifact among rewards', MAGICAL, 110, {}, EntityActionType.Detial_Reward, undefined],
  [
    'an artifact with its record',
    MAGICAL,
    110,
    { originData: { uuid: 'm' } },
    undefined,
    'MagicalDetailPanel',
  ],
  ['an artifact without a record', MAGICAL, 110, {}, undefined, 'HandBookMagicalDetailView'],
  ['food for artifacts', MAGICAL, 111, {}, undefined, 'ItemSimpleDetailView'],
  ['a fish', FISH, 160, {}, undefined, 'FishingSimpleDetailView'],
])('a tap on %s opens the right screen', (_what, type, code, more, action, view) => {
  const { hero } = ownedPieces;
  ownedPieces.hero = {
    find: (uuid: string) => (uuid === 'h1' ? { uuid } : undefined),
    count: () => 1,
  } as never;
  load(type, code, more)?.showDetails(action);
  ownedPieces.hero = hero;
  expect(opened.mock.calls.map(([name]) => name)).toEqual(view ? [view] : []);
});

it('checks costs against what the player owns now, and says what is missing', () => {
  gear.toy.put(Object.assign(new HeroArtifact_GameDef_S2C(), { uuid: 'four', code: 90, num: 4 }));
  WalletModule.Ins.setCurrency(1, 30);
  const { checkEnough } = EntityDataLoader.prototype;
  const isEnough = (...costs: [number, number, number][]) =>
    checkEnough.call(EntityDataLoader.Ins, costs, true);
  expect([isEnough([TOY, 90, 4], [MONEY, 1, 30]), isEnough([TOY, 90, 5])]).toEqual([true, false]);
  expect(PopMgr.Ins.show).toHaveBeenCalledWith('bear不足');
  load(MONEY, 1)?.showGetWay(EntityGetWayType.Panel);
  expect(opened).toHaveBeenCalledWith('ItemDetailView', expect.objectContaining({ showAccess: true }));
  gear.toy.clear();
});
