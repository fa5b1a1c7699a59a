import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { FishLO } from '#config/table/fishing';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { OpenView } from '#framework/view/OpenViews';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { FishingEventType, FishingModule, FishingStatusType as Status } from '#module/fishing/FishingModule';
import { fishingRequests } from '#module/fishing/fishingRequests';
import { hostFilter } from '#module/fishing/hostFilter';
import { FishDetailView, FishingMainView } from '#module/fishing/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { NoticeType } from '#module/notice/NoticeType';
import { TaskModule } from '#module/task/TaskModule';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { FishingGear } from '#proxy/proto/FishingProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { entityKinds, give } from '#server/game/entities';
import { fishingOf, kindsOf } from '#server/game/fishing/angler';
import { fishingPower } from '#server/game/fishing/power';
import { fishAt, hook } from '#server/game/fishing/samples';
import bag from '#server/modules/Bag';
import fishing from '#server/modules/Fishing';
import tasks from '#server/modules/Task';
import { fishCoins, Item, item } from '#tables/game/codes';
import { startTestWorld, type TestPlayer } from '../../server/testWorld';
import { openStage } from '../common/view/stage';
import { ServedLine } from '../ServedLine';

const [CRUCIAN, KOI] = [160_000_101, 160_000_107];
/** Rubbish that can be caught everywhere. */
const BOOT = 160_000_801;
const SMALL_ORDER = 40_001;
const store = FishingModule.Ins;
let anna: TestPlayer;
let line: ServedLine;
let opened: unknown[];
let toasts: string[];
/** Names of the open screens, the topmost last. */
let covers: string[];

const pass = (seconds: number) => clock.advance(seconds * 1000);
const coins = () => WalletModule.Ins.getCurrency(Currency.EPropertyTypeFishGold);
const casts = () => line.sent.filter((name) => name === 'Fishing').length;
const plain = (value: unknown) => JSON.parse(JSON.stringify(value));
const setNextCatch = (code: number) => fishAt(anna.player, { comeback: { code, casts: 1 } });

/** Sets the player's state on the server, and enters the game. */
async function enter(state: Parameters<typeof fishAt>[1] = {}): Promise<void> {
  fishAt(anna.player, state);
  store.onEnterGame();
  TaskModule.Ins.onUpdateData();
  WalletModule.Ins.setCurrency(
    Currency.EPropertyTypeFishGold,
    entityKinds[EntityType.EEntityTypeMoney]?.count?.(anna.player, Currency.EPropertyTypeFishGold) ?? 0,
  );
  await pass(0);
}

function leave(): void {
  store.onExitGame();
  store.hearing.end();
}

/** Checks that client and server agree, after the pending coins of a sale were added. */
async function expectAgreement(): Promise<void> {
  store.delayHandleReward();
  const { fishingInfo, fishEquipList } = await anna.ask(fishing, 'GetFishingSystemInfo');
  const { historyList } = await anna.ask(fishing, 'GetFishingHistoryInfo');
  const { fishList } = await anna.ask(fishing, 'GetFishList');
  // The protocol leaves out fields that are 0.
  expect({ power: 0, ...plain(store.fishingInfo) }).toEqual({ power: 0, ...plain(fishingInfo) });
  expect(plain(store.fishEquipInfoList)).toEqual(plain(fishEquipList));
  const byCode = (list: Iterable<{ code: number }>) => [...list].sort((a, b) => a.code - b.code);
  expect(plain(byCode(store.fishingHistoryInfoMap.getValues()))).toEqual(plain(byCode(historyList)));
  expect(plain(store.fishList)).toEqual(plain(fishList));
  const coinsOnServer = entityKinds[EntityType.EEntityTypeMoney]?.count?.(
    anna.player,
    Currency.EPropertyTypeFishGold,
  );
  expect(coins()).toBe(coinsOnServer);
}

beforeAll(() => {
  openStage();
  for (const each of [BagModule.Ins, TaskModule.Ins, store]) each.onLoad();
});
beforeEach(async () => {
  openStage();
  const testWorld = await startTestWorld();
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 100;
  // Draws are predictable, and no fish escapes.
  vi.spyOn(testWorld.world, 'random').mockReturnValue(0.3);
  line = new ServedLine(anna, [fishing, tasks, bag]);
  opened = [];
  toasts = [];
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation((view) => {
    opened.push(view);
  });
  covers = [FishingMainView.name];
  vi.spyOn(UIMgr.Ins, 'place', 'get').mockImplementation(() => ({
    covers: covers.map((name) => new OpenView(name, UILayerType.View, undefined)),
    front: undefined,
    mainScreen: undefined,
  }));
  vi.spyOn(PopMgr.Ins, 'addMidMsg').mockImplementation((text) => {
    toasts.push(text);
  });
});
afterEach(() => {
  leave();
  vi.restoreAllMocks();
});

it('a cast shows its catch only after the float’s animation, and a sale adds its coins later', async () => {
  await enter();
  setNextCatch(CRUCIAN);
  const statuses: Status[] = [];
  store.addListener(FishingEventType.FishingStatueUpdate, (_, [status]) => statuses.push(status as Status));
  store.startFishing();
  store.startFishing();
  await pass(1);
  store.startFishing();
  // The reply to another request contains the catch, too.
  FishingProxy.Ins.FishingToGroundRequest({ code: 1 });
  await pass(1);
  expect([casts(), store.waitingFishing, store.fishingInfo?.power]).toEqual([1, true, 59]);
  expect([store.currentfish, store.fishingHistoryInfoMap.length, statuses]).toEqual([
    undefined,
    0,
    [Status.Start],
  ]);
  await pass(3.5);
  expect([store.currentfish?.code, opened, statuses]).toEqual([CRUCIAN, [], [Status.Start, Status.Result]]);
  await pass(1);
  expect([opened, store.waitingFishing, store.fishingInfo?.fishingExp]).toEqual([[FishDetailView], false, 0]);
  store.startFishing();
  expect(casts()).toBe(1);

  // The player sells the fish, and casts again before the answer.
  store.sellFish(true);
  store.startFishing();
  await pass(0);
  expect([casts(), coins(), store.fishingInfo?.fishingExp]).toEqual([2, 0, 6]);
  expect(store.fishingHistoryInfoMap.get(CRUCIAN)?.num).toBe(1);
  await pass(6);
  expect(coins()).toBe(3);
  await pass(3);
  await expectAgreement();
});

it('a catch waits until the player closes the screen over the water, and shows once', async () => {
  await enter();
  setNextCatch(CRUCIAN);
  covers.push('FishingDailyTaskView');
  store.startFishing();
  await pass(10);
  expect([store.currentfish?.code, opened]).toEqual([CRUCIAN, []]);
  covers.pop();
  for (let i = 0; i < 2; i++) UIMgr.Ins.dispatchEvent(UIEventType.Close, 'FishingDailyTaskView');
  expect(opened).toEqual([FishDetailView]);
});

it('a catch that the player has opened by hand does not come back when closed', async () => {
  await enter();
  setNextCatch(CRUCIAN);
  covers.push('FishingHostView');
  store.startFishing();
  await pass(10);
  covers.pop();
  store.openCurrenFishDetailView();
  UIMgr.Ins.dispatchEvent(UIEventType.Close, FishDetailView.name);
  expect(opened).toEqual([FishDetailView]);
});

it('rubbish without a price doesn’t block the next cast', async () => {
  vi.spyOn(FishLO.get(BOOT) as FishLO, 'basePrice', 'get').mockReturnValue([]);
  hook(anna.player, BOOT);
  await enter();
  expect([store.currentfish?.code, store.mustDecide]).toEqual([BOOT, false]);
  store.startFishing();
  expect(casts()).toBe(1);
});

it('auto fishing goes on until the power ends, and a full tank never stops it', async () => {
  const friend = (i: number) => ({
    uuid: `old${i}`,
    code: KOI,
    size: 3000,
    isNewSize: false,
    isNewHandBook: false,
    dt: 1,
  });
  await enter({ power: 3, tank: [0, 1, 2, 3, 4, 5].map(friend) });
  setNextCatch(KOI);
  store.hostFishing = true;
  store.startFishing();
  await pass(60);
  expect([casts(), store.hostFishing, toasts]).toEqual([
    3,
    false,
    ['该物品已放入我的鱼缸', '体力不足', '已停止钓鱼托管'],
  ]);
  expect([store.fishList.length, store.getFish('old0'), opened]).toEqual([6, undefined, []]);
  await expectAgreement();
});

it('who has just bought stamina isn’t told that it is lacking', async () => {
  await enter({ power: 0 });
  give(anna.player, [[EntityType.EEntityTypeMoney, Currency.EPropertyTypeDiamond, 100]]);
  fishingRequests.buyPower(2);
  store.startFishing();
  expect([casts(), toasts]).toEqual([0, []]);
  await pass(1);
  store.startFishing();
  expect(casts()).toBe(1);
});

it('auto fishing pauses at a catch of the chosen quality until the player has decided', async () => {
  await enter({ power: 9 });
  hostFilter.color = ColorType.EColorTypeOrange;
  setNextCatch(KOI);
  store.hostFishing = true;
  store.startFishing();
  await pass(20);
  expect([casts(), store.currentfish?.code, opened]).toEqual([1, KOI, [FishDetailView]]);
  // A red dot shows it on other screens.
  expect(NoticeMgr.Ins.isNoticeShow(NoticeType.FishingHasFish)).toBe(true);
  store.placeFish();
  await pass(1);
  expect([casts(), store.hostFishing, store.fishList.length]).toEqual([2, true, 1]);
  hostFilter.color = 0;
});

it('client and server agree after an order, a sale and upgrades of tackle, tank, level and ground', async () => {
  const kinds = kindsOf(1);
  await enter({
    level: 5,
    exp: 300,
    landed: 60,
    coins: 500,
    day: Math.floor((clock.now() / 1000 + 8 * 3600) / 86400),
    orders: [SMALL_ORDER, 40_005, 40_008].map((code) => ({ code, caught: 7 })),
    history: Object.fromEntries(kinds.map((code) => [code, { num: 1, maxSize: 900 }])),
    gear: { [FishingGear.Rod]: { level: 5, refined: [], offered: [], hasRecord: true } },
  });
  give(anna.player, [
    fishCoins(500),
    item(Item.GearStone, 9),
    item(Item.TackleWax, 1),
    item(Item.OrderTicket, 1),
  ]);
  WalletModule.Ins.setCurrency(Currency.EPropertyTypeFishGold, 500);
  const proxy = FishingProxy.Ins;
  setNextCatch(CRUCIAN);
  store.startFishing();
  await pass(7);
  store.sellFish(true);
  await pass(0);
  const order = () => TaskModule.Ins.taskAllInfo.get(TaskType.FishingDaily)?.get(SMALL_ORDER);
  expect([order()?.key, order()?.isDone]).toEqual([8, true]);
  TaskModule.Ins.GetTaskReward(TaskType.FishingDaily, SMALL_ORDER, false);
  await pass(0);
  expect(order()?.isTarget).toBe(true);

  proxy.UpLevelRequest();
  proxy.FishingEquipUpGradeRequest({ code: FishingGear.Rod });
  proxy.FishingEquipUpGradeRequest({ code: FishingGear.Hook });
  proxy.FishingEquipRefreshAttrRequest({ code: FishingGear.Hook, useType: 0 });
  proxy.FishingEquipSaveAttrRequest({ code: FishingGear.Hook });
  proxy.ActiveHandBookRequest({ code: 101 }, [101]);
  proxy.GetHandbookTargetRewardRequest({ chapterId: 1 });
  store.hostFishing = true;
  proxy.UpgradeFishingLevelRequest();
  await pass(0);
  // Auto fishing stops when a new pond opens, even if its level was skipped.
  expect([store.fishingInfo?.fishingLevel, store.hostFishing]).toEqual([7, false]);
  proxy.FishingToGroundRequest({ code: 2 });
  await pass(0);
  expect(store.goundEnterCache).toEqual([1, 2]);
  expect(store.fishEquipInfoList.map(({ levelId }) => levelId)).toEqual([6, 2, 1, 1]);
  expect(store.getFishEquipInfoByType(FishingGear.Hook)?.currentAttr).toHaveLength(2);
  expect([store.fishingInfo?.level, store.isHandBookChapterRewardAchieve(1)]).toEqual([2, false]);
  await expectAgreement();
});

it('several entries of the fishing book can be activated in quick succession, each once', async () => {
  await enter({ history: Object.fromEntries(kindsOf(1).map((code) => [code, { num: 1, maxSize: 900 }])) });
  for (const entry of [101, 102, 101]) fishingRequests.activate(entry);
  await pass(0);
  expect(fishingOf(anna.player).active).toEqual([101, 102]);
});

it.each([
  ['unheard', 'Fishing'],
  ['unanswered', 'Fishing'],
  ['unheard', 'SellFish'],
  ['unanswered', 'SellFish'],
  ['unanswered', 'PlaceFish'],
] as const)('auto fishing continues after one %s %s request, and loses no catch', async (fate, name) => {
  await enter();
  setNextCatch(name === 'PlaceFish' ? KOI : CRUCIAN);
  line.fates.set(name, fate);
  store.hostFishing = true;
  store.startFishing();
  await pass(30);
  expect([store.hostFishing, casts() > 3]).toEqual([true, true]);
  store.hostFishing = false;
  await pass(12);
  const landed = Object.values(fishingOf(anna.player).history).reduce((sum, { num }) => sum + num, 0);
  expect(landed + Number(store.currentfish !== undefined)).toBe(60 - fishingPower.left(anna.player));
  WalletModule.Ins.setCurrency(Currency.EPropertyTypeFishGold, coins());
});

it.each(['Fishing', 'SellFish'])(
  'auto fishing casts again once all stores were reloaded after a lost %s',
  async (name) => {
    await enter();
    line.fates.set(name, 'unanswered');
    store.hostFishing = true;
    store.startFishing();
    await pass(15);
    const before = casts();
    // The fishing record arrives before the reload is complete, perhaps several times. Casts are still held back then.
    for (let i = 0; i < 3; i++) {
      store.onUpdateData();
      await pass(1);
    }
    LostAnswers.Ins.onReloaded();
    await pass(30);
    expect([store.hostFishing, casts() > before + 1]).toEqual([true, true]);
  },
);

it('a refused cast ends auto fishing, and the player can cast again at once', async () => {
  await enter();
  line.fates.set('Fishing', 'refused');
  store.hostFishing = true;
  store.startFishing();
  await pass(0);
  expect([store.hostFishing, store.waitingFishing]).toEqual([false, false]);
  store.startFishing();
  await pass(8);
  expect(store.currentfish).toBeDefined();
});

it('auto fishing ends after several casts without an answer', async () => {
  await enter();
  store.hostFishing = true;
  vi.mocked(SocketMgr.Ins.send).mockImplementation((_module, _cmd, _message, args = []) => {
    for (const arg of args) (arg as { fail?(why: object): void }).fail?.({ reason: 'timeout' });
  });
  for (let i = 0; i < 6; i++) store.startFishing();
  expect(store.hostFishing).toBe(false);
});

it('a catch survives a reload during its cast, and auto fishing continues after a day in the background', async () => {
  await enter();
  store.startFishing();
  await pass(2);
  leave();
  await enter();
  expect([store.waitingFishing, store.currentfish?.uuid]).toEqual([false, fishingOf(anna.player).fish?.uuid]);
  store.startFishing();
  expect(casts()).toBe(1);
  store.hostFishing = true;
  store.onUpdateData();
  await pass(20);
  expect(casts()).toBeGreaterThan(2);
  // The page is in the background for a day.
  clock.pauseFrames(true);
  await pass(86_400);
  clock.pauseFrames(false);
  const before = casts();
  store.onUpdateData();
  await pass(20);
  expect(casts()).toBeGreaterThan(before);
  store.hostFishing = false;
  await pass(10);
  await expectAgreement();
});

it('nothing is left of a player who has left the game', async () => {
  await enter();
  setNextCatch(CRUCIAN);
  store.hostFishing = true;
  store.startFishing();
  await pass(5.5);
  const holdBack = vi.spyOn(EntityDataParser.Ins, 'holdBack');
  await pass(1);
  expect(holdBack).toHaveBeenCalledTimes(1);
  leave();
  const requestCount = line.sent.length;
  await pass(30);
  expect([line.sent.length - requestCount, coins(), store.fishingInfo, store.fishList.length]).toEqual([
    0,
    0,
    undefined,
    0,
  ]);
});
