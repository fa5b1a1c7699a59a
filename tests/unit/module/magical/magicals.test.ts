import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { failAll, type RequestWaiter } from '#extension/socket/RequestWaiter';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { FeedChoice, Limit } from '#module/magical/FeedChoice';
import { MagicalModuleEventType as Event, MagicalModule } from '#module/magical/MagicalModule';
import { MagicalUtil } from '#module/magical/MagicalUtil';
import { magicalRequests } from '#module/magical/magicalRequests';
import { MagicalTrainSubViewType as Page } from '#module/magical/view/MagicalTrainPanel';
import { MagicalRebornPanel, MagicalSelectPanel, MagicalTrainPanel } from '#module/magical/views';
import {
  entryInfo_GameDef_S2C,
  Magical_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import {
  GetMagicalInfoR_Magical_S2C,
  MagicalPointList_Magical_S2C,
  RollbackMagicalPreviewR_Magical_S2C,
  UpGradeMagicalR_Magical_S2C,
  UpStarMagicalR_Magical_S2C,
} from '#proxy/proto/MagicalProto';
import { clock } from '#runtime/Clock';
import { Dictionary } from '#runtime/Dictionary';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, textOf, touches } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const [CRYSTAL, TRIDENT, AMULET, ESSENCE, STONE] = [1, 4, 5, 102, 201].map((number) => 110_000_000 + number);

type Line = readonly [id: number, level: number];
const entry = (lines: readonly Line[]) => {
  const map = new Dictionary<number, entryInfo_GameDef_S2C>();
  lines.forEach(([id, level], i) => {
    map.add(i + 1, Object.assign(new entryInfo_GameDef_S2C(), { id, level, isShow: id > 0 }));
  });
  return map;
};
const NEW_LINES: readonly Line[] = [
  [1, 0],
  [2, 0],
  [0, 0],
  [0, 0],
];
const record = (uuid: string, code: number, values: Partial<Magical_GameDef_S2C> = {}) =>
  Object.assign(new Magical_GameDef_S2C(), {
    uuid,
    code,
    num: 1,
    level: 1,
    isInit: true,
    entry: entry(code < STONE - 100 ? NEW_LINES : []),
    ...values,
  });
const listOf = (...records: Magical_GameDef_S2C[]) => ({ magicalList: List.from(records) });

let line: FakeLine;
const magicals = () => MagicalModule.Ins;
const lastWaiter = (request: string) =>
  (line.requests(request).at(-1)?.[2][0] as RequestWaiter) ?? expect.fail(request);
const counts = () => [...magicals().uuid2MagicalMap.values()].map(({ uuid, num }) => [uuid, num]);
const setArtifacts = (...records: Magical_GameDef_S2C[]) => magicals().updateMagicalByList(records, true);

beforeAll(() => {
  readGame(main, preload);
  magicals().onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  magicals().onEnterGame();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  magicals().onExitGame();
});

it('an artifact has one wearer, and a hero wears one artifact', () => {
  const onUpdate = vi.fn();
  magicals().addListener(Event.HeroMagicalListUpdate, onUpdate);
  setArtifacts(record('a', TRIDENT, { heroUuid: 'h' }), record('b', CRYSTAL));
  magicals().addOrUpdateMagical(record('b', CRYSTAL, { heroUuid: 'h' }));
  expect(magicals().getMagical('a')?.heroUuid).toBe('');
  expect(magicals().getHeroMagical('h')?.uuid).toBe('b');
  magicals().addOrUpdateMagical(record('b', CRYSTAL));
  expect(magicals().getHeroMagical('h')).toBeUndefined();
  expect(onUpdate).toHaveBeenCalledTimes(3);
});

it('applies costs and rewards once, also when a reply lists them twice', () => {
  line.receive(
    new GetMagicalInfoR_Magical_S2C(),
    listOf(record('t', TRIDENT), record('x', AMULET), record('s', ESSENCE, { num: 10 })),
  );
  const clientCost = new SClientCost_GameDef_S2C();
  clientCost.magicals.addAll([record('x', AMULET), record('s', ESSENCE, { num: 4 })]);
  const clientReward = new SClientReward_GameDef_S2C();
  clientReward.magicals.add(record('new', CRYSTAL));
  const magicalList = [
    record('t', TRIDENT, { level: 3 }),
    record('x', AMULET, { num: 0 }),
    record('new', CRYSTAL),
  ];
  const reply = { clientCost, clientReward, ...listOf(...magicalList, record('s', ESSENCE, { num: 6 })) };
  line.receive(new UpGradeMagicalR_Magical_S2C(), reply);
  UIMgr.Ins.closeAllViewAndPanel();
  expect(counts().sort()).toEqual([
    ['new', 1],
    ['s', 6],
    ['t', 1],
  ]);
  expect(magicals().getMagicalNum(ESSENCE)).toBe(6);
});

it('previews the levels gained by feeding, drops food that is gone, and stops at the top level', () => {
  const target = record('t', TRIDENT, { level: 18, exp: 30 });
  const food = record('s', ESSENCE, { num: 40 });
  setArtifacts(target, food, record('w', AMULET, { heroUuid: 'h' }), record('stone', STONE));
  const choice = new FeedChoice();
  const add = (times: number) => {
    for (let i = 0; i < times; i++) choice.change(food, 1);
  };
  choice.begin(target);
  // Worn artifacts are locked, and star stones aren't listed.
  expect(choice.candidates.map(({ record: { uuid }, locked }) => [uuid, locked])).toEqual([
    ['s', false],
    ['w', true],
  ]);
  add(5);
  expect([choice.gain, choice.bar]).toEqual([1, { value: 80, most: 1000 }]);
  add(5);
  expect([choice.gain, choice.bar, choice.fed.lost]).toEqual([2, { value: 1080, most: 1000 }, 80]);
  expect(choice.change(food, 1)).toBe(Limit.Full);
  choice.change(food, -1);
  expect([choice.gain, choice.bar]).toEqual([1, { value: 880, most: 1000 }]);
  magicals().handleClientRewardAndCost({ uuid: 's', num: -37 });
  choice.renew(target);
  expect(choice.portions).toEqual([{ uuid: 's', num: 3 }]);
  magicals().removeMagical('s');
  choice.renew(target);
  expect([choice.portions, choice.addLevel()]).toEqual([[], false]);
});

it('star material is an unchanged, unworn artifact of the same kind, or a star stone', () => {
  const target = record('t', TRIDENT, { entry: entry([[1, 2]]), starLevel: 2 });
  const can = () => magicals().isMagicalCanUpStar('t');
  setArtifacts(
    target,
    record('a', TRIDENT, { isInit: false }),
    record('b', TRIDENT, { heroUuid: 'h' }),
    record('c', CRYSTAL),
  );
  expect(can()).toBe(false);
  // The third star of the first entry takes two pieces.
  magicals().updateMagicalByList([record('d', TRIDENT), record('s', STONE)]);
  expect(can()).toBe(true);
  expect(MagicalUtil.isMagicalCanUpStar(target, { id: 1, level: 3, isShow: true })).toBe(false);
});

it('the handbook has a reward for each star that an artifact ever had', () => {
  const points = (...claimed: number[]) => {
    const list = new MagicalPointList_Magical_S2C();
    list.pointList.addAll(claimed);
    return new Map([[TRIDENT, list]]);
  };
  magicals().updateHisToryList([{ code: TRIDENT, num: 2 }]);
  magicals().updateHisToryList([{ code: TRIDENT, num: 1 }]);
  expect(magicals().checkMagicHasCanReceive(TRIDENT)).toEqual([0, -1]);
  magicals().updateHandBookList(points(0, 2));
  expect(magicals().checkMagicHasCanReceive(TRIDENT)).toEqual([1, 2]);
  magicals().updateHandBookList(points(0, 1, 2));
  expect(magicals().checkOneMagicHasRedPoint(TRIDENT)).toBe(false);
});

async function openPage(viewType: Page, target: Magical_GameDef_S2C): Promise<void> {
  await show(MagicalTrainPanel, { magicalInfo: target, viewType });
  await vi.waitFor(async () => {
    await clock.advance(100);
    find(['upLevelBtn', 'upStarBtn', 'engraveBtn'][viewType]);
  });
  await clock.advance(500);
}

/** Chooses the materials for the next star. */
async function chooseUnits(): Promise<void> {
  tap('selectMaigcalItem');
  await vi.waitFor(async () => {
    await clock.advance(100);
    find('confirmBtn');
  });
  await clock.advance(300);
  tap('selectBtn');
  tap('confirmBtn');
}

it.each([
  [100, '+1'],
  [350, '+1'],
  [450, '+1'],
  [620, '+3'],
])('a press of %i ms on the button for automatic selection adds food for %s levels', async (time, levels) => {
  const target = record('t', TRIDENT);
  setArtifacts(target, record('e', ESSENCE, { num: 99 }));
  await openPage(Page.UpLevel, target);
  const at = find('autoSelectBtn').toWorld();
  touches.begin(1, at);
  await clock.advance(time);
  touches.end(1, at);
  expect(textOf('upLevelTxt')).toBe(levels);
});

it('two taps send one request for a star, a refusal frees the page, and at the top none is sent', async () => {
  const starLines: readonly Line[] = [[1, 1], [2, 1], [0, 1], [0, 0]]; // biome-ignore format: a short table
  const target = record('t', TRIDENT, { entry: entry(starLines) });
  setArtifacts(target, record('s', STONE, { num: 5 }));
  await openPage(Page.UpStar, target);
  const press = async () => {
    await chooseUnits();
    tap('upStarBtn');
    tap('upStarBtn');
    await clock.advance(500);
  };
  await press();
  const request = { uuid: 't', pos: 4, uuidInfo: [{ uuid: 's', num: 1 }] };
  expect(line.requests('UpStarMagical').map(([, message]) => message)).toEqual([request]);
  lastWaiter('UpStarMagical').fail({ reason: 'refused', err: 1 });
  await press();
  expect(line.requests('UpStarMagical')).toHaveLength(2);
  const maxed = record('t', TRIDENT, {
    starLevel: 5,
    isInit: false,
    entry: entry(starLines.map(([id]) => [id, 5])),
  });
  line.receive(new UpStarMagicalR_Magical_S2C(), listOf(maxed));
  lastWaiter('UpStarMagical').reply({});
  // The page goes on even if its animation never ends.
  await clock.advance(2500);
  expect(find('notMaxStarGroup').active).toBe(false);
  tap('upStarBtn');
  expect(line.requests('UpStarMagical')).toHaveLength(2);
});

it('units chosen for an expensive star are kept back if a rebirth has made the next one cheaper', async () => {
  const at = (star: number) =>
    record('t', TRIDENT, { starLevel: star, entry: entry(NEW_LINES.map(([id]) => [id, star])) });
  setArtifacts(at(2), record('s', STONE, { num: 5 }));
  await openPage(Page.UpStar, at(2));
  await chooseUnits();
  await clock.advance(500);
  expect(textOf('costNum')).toBe('2/2');
  magicals().addOrUpdateMagical(at(0));
  tap('upStarBtn');
  expect(line.requests('UpStarMagical').map(([, message]) => message)).toEqual([
    { uuid: 't', pos: 1, uuidInfo: [{ uuid: 's', num: 1 }] },
  ]);
  lastWaiter('UpStarMagical').fail({ reason: 'closed' });
});

it('two taps send one engraving request, and a lost answer frees the page', async () => {
  const target = record('t', TRIDENT);
  const code = 30_000_903;
  setArtifacts(target);
  BagModule.Ins.updateItem({ code, num: 2 });
  UserCacheMgr.Ins.saveTodayData('MagicalEngraveTips', { isSkip: true });
  await openPage(Page.Engrave, target);
  tap('engraveBtn');
  tap('engraveBtn');
  // Position 3 is the first free one.
  expect(line.requests('EngraveMagical').map(([, message]) => message)).toEqual([
    { uuid: 't', itemCode: code, pos: 3 },
  ]);
  lastWaiter('EngraveMagical').fail({ reason: 'timeout' });
  tap('engraveBtn');
  expect(line.requests('EngraveMagical')).toHaveLength(2);
  lastWaiter('EngraveMagical').fail({ reason: 'closed' });
});

it('a confirmation stays open while another request blocks its own', async () => {
  magicalRequests.putDown('worn', 'hero');
  await show(MagicalRebornPanel, { uuid: 'other' });
  tap('confirmBtn');
  expect([UIMgr.Ins.isOpen(MagicalRebornPanel), line.requests('RollbackMagical')]).toEqual([true, []]);
  lastWaiter('PutDownMagical').reply({});
  tap('confirmBtn');
  expect([UIMgr.Ins.isOpen(MagicalRebornPanel), line.requests('RollbackMagical').length]).toEqual([false, 1]);
  lastWaiter('RollbackMagical').reply({});
});

it('the buttons of a rebirth appear below its materials, or when these can’t be loaded', async () => {
  const isTouchable = () => {
    const button = find('confirmBtn');
    return touches.ownerAt(button.toWorld({ x: 0, y: 0 })) === button;
  };
  const request = () => line.requests('RollbackMagicalPreview').at(-1)?.[2] ?? [];
  await show(MagicalRebornPanel, { uuid: 'worn' });
  await clock.advance(500);
  expect(isTouchable()).toBe(false);
  failAll(request(), { reason: 'timeout' });
  expect(isTouchable()).toBe(true);

  await show(MagicalRebornPanel, { uuid: 'other' });
  expect(isTouchable()).toBe(false);
  const clientRewardPreview = { rewards: List.from([{ type: 1, code: 1, num: 5 }]) };
  line.receive(new RollbackMagicalPreviewR_Magical_S2C(), { clientRewardPreview }, request());
  await clock.advance(20);
  expect(isTouchable()).toBe(true);
});

it('panels follow late answers: no spent artifact is offered, and none is reset twice', async () => {
  setArtifacts(record('a', TRIDENT), record('b', TRIDENT, { isInit: false }));
  await show(MagicalSelectPanel, { heroUuid: 'hero' });
  const offered = () => find('ScrollView').getComponent(ScrollerListComponent)?.dataProvider.length;
  expect(offered()).toBe(2);
  magicals().removeMagical('a');
  expect(offered()).toBe(1);
  await show(MagicalRebornPanel, { uuid: 'b' });
  magicals().addOrUpdateMagical(record('b', TRIDENT));
  expect(UIMgr.Ins.isOpen(MagicalRebornPanel)).toBe(false);
});
