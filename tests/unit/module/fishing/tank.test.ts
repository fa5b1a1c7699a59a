import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import type { CommonTip } from '#module/common/CommonTip';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { askToSell } from '#module/fishing/askToSell';
import { FishingModule } from '#module/fishing/FishingModule';
import '#module/fishing/index';
import { refreshOrder } from '#module/fishing/orders';
import { tankRequests } from '#module/fishing/tankRequests';
import { FishAllSellView, FishingBoxAttrView, FishingDailyTaskView } from '#module/fishing/views';
import { TaskModule } from '#module/task/TaskModule';
import { FishingSystemInfo_Fishing_S2C, FishType } from '#proxy/proto/FishingProto';
import {
  Fish_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { roomForAll } from '#rules/fishing/tank';
import { clock } from '#runtime/Clock';
import { adventureOf } from '#server/game/adventure/state';
import { dayOf } from '#server/game/days';
import { give } from '#server/game/entities';
import { fishingOf } from '#server/game/fishing/angler';
import { fishAt } from '#server/game/fishing/samples';
import bag from '#server/modules/Bag';
import fishing from '#server/modules/Fishing';
import tasks from '#server/modules/Task';
import { Item, item } from '#tables/game/codes';
import { startTestWorld, type TestPlayer } from '../../server/testWorld';
import { find, openStage, show, tapAt, textOf } from '../common/view/stage';
import { ServedLine } from '../ServedLine';

const [KOI, CROC] = [160_000_107, 160_000_109];
/** Orders: EASY has one star, RARE has four. */
const [EASY, RARE, OTHER] = [40_001, 40_117, 40_005];
const stores = [BagModule.Ins, TaskModule.Ins, FishingModule.Ins];
let anna: TestPlayer;
let line: ServedLine;

const handleReplies = () => clock.advance(0);

beforeAll(() => {
  openStage();
  for (const store of stores) store.onLoad();
});
beforeEach(async () => {
  openStage();
  const testWorld = await startTestWorld();
  anna = await testWorld.join('anna');
  adventureOf(anna.player).record = 100;
  line = new ServedLine(anna, [fishing, tasks, bag]);
});
afterEach(() => {
  FishingModule.Ins.onExitGame();
  FishingModule.Ins.hearing.end();
  vi.restoreAllMocks();
});

const tankOf = (codes: readonly number[]) =>
  codes.map((code, i) => ({
    uuid: `friend${i}`,
    code,
    size: 4000,
    dt: 1,
    isNewSize: false,
    isNewHandBook: false,
  }));

it('selling several fish shows their coins together, even if one request gets lost', async () => {
  const tank = tankOf([KOI, CROC, KOI]);
  fishAt(anna.player, { tank });
  FishingModule.Ins.onEnterGame();
  await handleReplies();
  const shown = vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  line.fates.set('SellFish', 'unheard');
  tankRequests.sell(tank.map(({ uuid }) => uuid));
  await handleReplies();
  const rewards = shown.mock.calls.map(([reward]) => [...(reward as SClientReward_GameDef_S2C).money]);
  expect(rewards.map((coins) => coins.map(({ num }) => num))).toEqual([[40]]);
  expect(FishingModule.Ins.fishList.map(({ uuid }) => uuid)).toEqual(['friend0']);
});

it('rewards add fish, and costs remove them', () => {
  const fish = Object.assign(new Fish_GameDef_S2C(), { uuid: 'gift', code: KOI });
  const [reward, cost] = [new SClientReward_GameDef_S2C(), new SClientCost_GameDef_S2C()];
  reward.fishes.add(fish);
  cost.fisheUuids.add(fish.uuid);
  EntityDataParser.Ins.handleClientRewardAndCost(reward, undefined, false);
  expect(FishingModule.Ins.getNumByCode(KOI)).toBe(1);
  EntityDataParser.Ins.handleClientRewardAndCost(undefined, cost);
  expect(FishingModule.Ins.getNumByCode(KOI)).toBe(0);
});

it.each([
  ['is replaced at once', EASY, 0, 1, undefined],
  ['stays when it is done', EASY, 8, 1, '任务已完成无法刷新'],
  ['stays without a ticket', RARE, 0, 0, '订单刷新券不足'],
  ['with four stars is replaced after a question', RARE, 0, 1, 'asked'],
])('an order %s', async (_, code, caught, tickets, message) => {
  const orders = [code, OTHER].map((each) => ({ code: each, caught: each === code ? caught : 0 }));
  fishAt(anna.player, { day: dayOf(Math.floor(clock.now() / 1000)), orders });
  give(anna.player, [item(Item.OrderTicket, tickets)]);
  vi.spyOn(BagModule.Ins, 'getItemNumByID').mockReturnValue(tickets);
  const messages: string[] = [];
  vi.spyOn(PopMgr.Ins, 'addMidMsg').mockImplementation((text) => void messages.push(text));
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation((...[, , tip]: unknown[]) => {
    messages.push('asked');
    (tip as CommonTip).onConfirm?.();
  });
  TaskModule.Ins.fetch(TaskType.FishingDaily);
  await handleReplies();
  const order = TaskModule.Ins.taskAllInfo.get(TaskType.FishingDaily)?.get(code);
  if (order) refreshOrder(order);
  await handleReplies();
  expect(messages).toEqual(message ? [message] : []);
  const isReplaced = !fishingOf(anna.player).orders.some((each) => each.code === code);
  expect(isReplaced).toBe(message === undefined || message === 'asked');
});

it('dialogs about an order and a fish know what auto fishing has changed while they were open', async () => {
  const [day, tank] = [dayOf(Math.floor(clock.now() / 1000)), tankOf([KOI, CROC])];
  const orders = [RARE, OTHER].map((code) => ({ code, caught: 0 }));
  fishAt(anna.player, { day, orders, tank });
  give(anna.player, [item(Item.OrderTicket, 1)]);
  vi.spyOn(BagModule.Ins, 'getItemNumByID').mockReturnValue(1);
  const messages = vi.spyOn(PopMgr.Ins, 'addMidMsg').mockReturnValue();
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  FishingModule.Ins.onEnterGame();
  TaskModule.Ins.fetch(TaskType.FishingDaily);
  await handleReplies();
  const order = TaskModule.Ins.getFishingDailyTask()?.get(RARE);
  if (order) refreshOrder(order);
  askToSell([FishingModule.Ins.fishList[0]]);

  fishAt(anna.player, { orders: orders.map(({ code }) => ({ code, caught: 99 })), tank: tank.slice(1) });
  FishingModule.Ins.onUpdateData();
  TaskModule.Ins.fetch(TaskType.FishingDaily);
  await handleReplies();
  line.orders.length = 0;
  for (const [, , tip] of open.mock.calls as unknown[][]) (tip as CommonTip).onConfirm?.();
  expect([line.orders, messages.mock.calls]).toEqual([[], [['任务已完成无法刷新'], ['已经卖掉了']]]);
});

it('a double tap exchanges only one order, and not the new one in its place', async () => {
  const orders = [EASY, OTHER, RARE].map((code) => ({ code, caught: 0 }));
  fishAt(anna.player, { day: dayOf(Math.floor(clock.now() / 1000)), orders });
  give(anna.player, [item(Item.OrderTicket, 5)]);
  vi.spyOn(BagModule.Ins, 'getItemNumByID').mockReturnValue(5);
  TaskModule.Ins.fetch(TaskType.FishingDaily);
  await handleReplies();
  await show(FishingDailyTaskView);
  await clock.advance(500);
  const place = find('btn_refresh').toWorld();
  for (const time of [1, 1.2]) {
    tapAt(place, time);
    await clock.advance(100);
  }
  expect(line.sent.filter((name) => name === 'ReplaceFishTask')).toHaveLength(1);
});

it('a tap on the button that exchanges an order says why a finished one stays', async () => {
  const orders = [EASY, OTHER].map((code) => ({ code, caught: 99 }));
  fishAt(anna.player, { day: dayOf(Math.floor(clock.now() / 1000)), orders });
  const message = vi.spyOn(PopMgr.Ins, 'addMidMsg').mockReturnValue();
  TaskModule.Ins.fetch(TaskType.FishingDaily);
  await handleReplies();
  await show(FishingDailyTaskView);
  await clock.advance(500);
  tapAt(find('btn_refresh').toWorld());
  expect(message.mock.calls).toEqual([['任务已完成无法刷新']]);
});

it('the list of fish shows the new size when the tank grows', async () => {
  fishAt(anna.player, {});
  FishingModule.Ins.onEnterGame();
  await handleReplies();
  await show(FishingBoxAttrView);
  const before = textOf('capacity_lb');
  const level = (FishingModule.Ins.fishingInfo?.level ?? 0) + 1;
  FishingModule.Ins.updateFishingInfo(Object.assign(new FishingSystemInfo_Fishing_S2C(), { level }));
  expect([before, textOf('capacity_lb')]).toEqual([level - 1, level].map((each) => `0/${roomForAll(each)}`));
});

it('the bulk sale opens with all fish, from the first one on, whatever the player chose last time', async () => {
  fishAt(anna.player, { tank: tankOf(Array.from({ length: 20 }, (_, i) => (i ? KOI : CROC))) });
  FishingModule.Ins.onEnterGame();
  await handleReplies();
  await show(FishAllSellView);
  const tabs = find('tabbar').getComponent(TabBarComponent) as TabBarComponent;
  const list = find('fishes').getComponent(ScrollerListComponent) as ScrollerListComponent;
  const state = () => [
    tabs.currentIndex,
    list.dataProvider.length,
    list.scrollerView.getScrollOffset().y > 0,
  ];
  tabs.setIndex(FishType.Middle);
  list.scrollToIndex(15);
  const before = state();
  UIMgr.Ins.close(FishAllSellView, false);
  await show(FishAllSellView);
  expect([before, state()]).toEqual([[FishType.Middle, 19, true], [0, 20, false]]); // biome-ignore format: before, after
});
