import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { GameMgr } from '#core/manager/GameMgr';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { RechargeModule, RechargeModuleEventType } from '#module/recharge/RechargeModule';
import { ActView249Game } from '#module/snow/ActView249Game';
import { placesAround } from '#module/snow/contestPlaces';
import { getPosByIndex, getSnowManIndexByPos } from '#module/snow/fieldPlaces';
import { ActView19Component } from '#module/snow/items/ActView19Component';
import { minutesOf } from '#module/snow/minutesOf';
import { ActView18, ActView19, ActView249, ActView249Reward, Actview23 } from '#module/snow/views';
import { ActivityType, DoCommonOperationR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { find, openStage, show, tap, touches } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';

const store = ActivityModule.Ins;
const [FLAKE, gift] = [[3, 8, 1], [[1, 1, 50]]];
let line: FakeLine;
let toasts: string[];
/** Amount that the player has of each item. */
let owned: number;

const operations = () =>
  line.sent.flatMap(([name, message]) =>
    name === 'DoCommonOperation' ? JSON.parse((message as { jsonArgs: string }).jsonArgs) : [],
  );
const lastArgs = () => line.sent.at(-1)?.[2] ?? [];
/** Answers the last request with new data. The push that updates the store is late. */
async function answer(data: object, milliseconds = 500): Promise<void> {
  const [reply, args] = [new DoCommonOperationR_Activity_S2C(), lastArgs()];
  line.receive(reply, { info: JSON.stringify(data) }, args);
  tellWaiters(args, (waiter) => waiter.reply(reply));
  await clock.advance(milliseconds);
}

beforeAll(() => {
  openStage();
  store.onLoad();
});
beforeEach(() => {
  line = new FakeLine();
  vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
  toasts = [];
  owned = 0;
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(String(text)));
  vi.spyOn(PopMgr.Ins, 'addMidMsg').mockImplementation((text) => void toasts.push(String(text)));
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  vi.spyOn(EntityDataLoader.Ins, 'getDataLoader').mockImplementation(
    () => ({ icon: 'gift', name: 'gift', hasNum: owned, getItemRenderData: () => undefined }) as never,
  );
});
afterEach(async () => {
  for (const [, , args] of line.sent) loseAnswer(args);
  UIMgr.Ins.closeAllViewAndPanel();
  await clock.advance(1000);
  vi.restoreAllMocks();
});

it.each([
  ['the first cell', { x: 60, y: -50 }, 0],
  ['the edge above the field', { x: 60, y: 50 }, 0],
  ['the gap between two cells', { x: 137, y: -50 }, -1],
  ['the second row', { x: 150, y: -120 }, 5],
  ['the area beside the field', { x: 4 * 139 + 1, y: -50 }, -1],
  ['the area below the field', { x: 60, y: -430 }, -1],
])('finds the cell of a touch on %s', (_, point, place) => {
  expect(getSnowManIndexByPos(point, 4, 4)).toBe(place);
  const { x, y } = getPosByIndex(Math.max(0, place), 4);
  if (place > 0) expect(getSnowManIndexByPos({ x: x + 1, y: y - 1 }, 4, 4)).toBe(place);
});

it.each([
  ['on the second rank', [1, 2, 3, 4, 5, 6], 2, [undefined, undefined, 1, 3, 4, 5]],
  ['in the middle', [9, 8, 7, 6, 5, 4, 3], 6, [3, 4, 5, 7, 8, 9]],
  ['without a rank', [1, 2, 3, 4, 5, 6, 7], 0, [1, 2, 3, 4, 5, 6]],
  ['without competitors', [1], 1, [undefined, undefined, undefined]],
])('a player %s sees the neighbouring ranks', (_, ranks, me, neighbours) => {
  const records = ranks.map((rank) => ({ rank, key: 10 - rank, playerBaseInfo: { playerId: rank } }));
  const { ownRecord, places } = placesAround(records, me);
  expect([ownRecord?.rank ?? 0, places.map((place) => place?.rank)]).toEqual([me, neighbours]);
});

it('rounds minutes to two decimals', () => {
  expect([600, 90, 100].map(minutesOf)).toEqual([10, 1.5, 1.67]);
});

describe('the snow field', () => {
  const code = ActivityType.SnowmanMerge;
  const levels = [1, 2, 3, 4].map((level) => [level, 0, 2 ** (level - 1)]);
  const fields = [1, 2].map((field) => [field, 0, gift, 4, [3, 4]]);
  const config = [[FLAKE], levels, 0, 0, 0, 0, 0, [], 0, 0, fields];
  /** The activity's data with snowmen of these levels, cell by cell. */
  const snow = (...land: number[]) => ({
    placeLevel: 1,
    targeted: {},
    score: 0,
    maxLevel: Math.max(0, ...land),
    landInfo: land.flatMap((level, i) => (level ? [[i + 1, level, 0]] : [])),
  });
  const open = async (...land: number[]) => {
    runActivity(code, config, snow(...land));
    await show(ActView249, { activityCode: code });
  };

  it('automatic play places up to five snowmen at a time, and merges pairs when the snow is used up', async () => {
    owned = 7;
    await open(0, 0);
    tap('autoBtn');
    expect(operations()).toEqual([{ id: 1, num: 0, info: [1, 2, 3, 4, 5] }]);
    owned = 2;
    await answer(snow(1, 1, 1, 1, 1));
    expect(operations().slice(1)).toEqual([{ id: 1, num: 0, info: [6, 7] }]);
    owned = 0;
    await answer(snow(1, 1, 1, 1, 1, 1, 1));
    // biome-ignore format: pairs
    expect(operations().slice(2)).toEqual([{ id: 3, num: 0, info: [[1, 7], [2, 6], [3, 5]] }]);
    await answer(snow(2, 2, 2, 1), 6000);
    expect(operations().slice(3)).toEqual([{ id: 3, num: 0, info: [[1, 3]] }]);
    await answer(snow(3, 2, 0, 1), 6000);
    expect([operations().length, toasts, find('gp_touch').active]).toEqual([4, ['道具不足'], false]);
  });

  it('automatic play stops after a lost answer, and when the wanted snowman is there', async () => {
    owned = 9;
    await open(3, 3);
    tap('autoBtn');
    loseAnswer(lastArgs());
    await clock.advance(10_000);
    expect([operations().length, find('gp_touch').active]).toEqual([1, false]);
    store.setData(code, snow(4));
    expect(UIMgr.Ins.isOpen(ActView249Reward)).toBe(true);
    tap('autoBtn');
    expect(operations().length).toBe(1);
    await vi.waitFor(() => find('btn_get'));
    store.setData(code, { ...snow(1), placeLevel: 2, targeted: [1] });
    expect(UIMgr.Ins.isOpen(ActView249Reward), 'after the claim').toBe(false);
  });

  it('the dialog for the reward stays open while the data load anew, as after a reconnect', async () => {
    await open(4);
    await vi.waitFor(() => find('btn_get'));
    store.onUpdateData();
    RechargeModule.Ins.dispatchEvent(RechargeModuleEventType.GoodListUpdated);
    expect(UIMgr.Ins.isOpen(ActView249Reward)).toBe(true);
  });

  it('automatic play goes on once all data were loaded anew after a lost answer, also without its page', async () => {
    owned = 9;
    await open(0, 0);
    tap('autoBtn');
    for (const isClosed of [false, true]) {
      const before = operations().length;
      failAll(lastArgs(), { reason: 'closed' });
      await clock.advance(10_000);
      expect([operations().length, find('gp_touch').active]).toEqual([before, false]);
      if (isClosed) UIMgr.Ins.close(ActView249);
      LostAnswers.Ins.onReloaded();
      await clock.advance(3000);
      expect(operations().length).toBe(before + 1);
    }
    ActView249Game.Ins.onExitGame();
  });

  it.each([
    ['on its page', false],
    ['without its page', true],
  ])('automatic play %s waits while the data load anew, as at midnight', async (_, isClosed) => {
    owned = 9;
    await open(0, 0);
    store.onUpdateData();
    tap('autoBtn');
    if (isClosed) {
      UIMgr.Ins.close(ActView249);
      ActView249Game.Ins.start();
    }
    await clock.advance(3000);
    expect([operations(), toasts]).toEqual([[], []]);
    runActivity(code, config, snow(0, 0));
    await clock.advance(3000);
    expect(operations()).toHaveLength(1);
    ActView249Game.Ins.onExitGame();
  });

  it('automatic play ends with its event: it would keep a new release from loading while the player is away', async () => {
    owned = 9;
    await open(0, 0);
    UIMgr.Ins.close(ActView249);
    Object.assign(ActView249Game.Ins, { isOpenAuto: true }).start();
    store.onUpdateData();
    store.setInfos([]);
    await clock.advance(3000);
    expect([operations(), ActView249Game.Ins.isOpenAuto]).toEqual([[], false]);
  });

  it('automatic play without its page opens no reward screen over others', async () => {
    vi.spyOn(GameMgr.Ins, 'inGame', 'get').mockReturnValue(true);
    owned = 9;
    await open(0, 0);
    UIMgr.Ins.close(ActView249);
    Object.assign(ActView249Game.Ins, { isOpenAuto: true }).start();
    await clock.advance(3000);
    const [reply, args] = [new DoCommonOperationR_Activity_S2C(), lastArgs()];
    line.receive(reply, { info: '{}', clientReward: new SClientReward_GameDef_S2C() }, args);
    tellWaiters(args, (waiter) => waiter.reply(reply));
    const { calls } = vi.mocked(EntityDataParser.Ins.handleClientRewardAndCost).mock;
    expect(calls.map(([, , isShown]) => isShown)).toEqual([false]);
    ActView249Game.Ins.onExitGame();
  });

  it('a page that opens before automatic play goes on after a lost answer can switch it off', async () => {
    owned = 9;
    await open(0, 0);
    UIMgr.Ins.close(ActView249);
    Object.assign(ActView249Game.Ins, { isOpenAuto: true }).start();
    await clock.advance(3000);
    failAll(lastArgs(), { reason: 'closed' });
    await open(0, 0);
    LostAnswers.Ins.onReloaded();
    expect(find('gp_touch').active).toBe(true);
    tap('autoBtn');
    await answer(snow(1));
    const { length } = operations();
    await clock.advance(10_000);
    expect(operations().length).toBe(length);
  });

  const middleOf = (place: number) => {
    const { x, y } = getPosByIndex(place, 4);
    return find('gp_snowMan').toWorld({ x: x + 60, y: y - 50 });
  };

  it('snowmen can be dragged while a thumb rests on another one', async () => {
    await open(1, 1, 2);
    await clock.advance(1000);
    const [thumb, finger] = [1, 2];
    touches.begin(thumb, middleOf(2));
    touches.begin(finger, middleOf(0));
    touches.move(finger, middleOf(1));
    touches.end(finger, middleOf(1));
    touches.end(thumb, middleOf(2));
    expect([operations().map(({ info }) => info), toasts]).toEqual([[[2, 1]], []]);
  });

  it('a drag that the phone ends, as for a call, drops the snowman where it is', async () => {
    await open(1, 1, 2);
    await clock.advance(1000);
    touches.begin(1, middleOf(0));
    touches.move(1, middleOf(1));
    touches.cancel(1);
    expect(operations().map(({ info }) => info)).toEqual([[2, 1]]);
  });

  it('a snowman that was just made can be dragged to its next partner at once', async () => {
    await open(1, 1, 2);
    await clock.advance(1000);
    for (const [place, land] of [snow(0, 2, 2), snow(0, 0, 3)].entries()) {
      touches.begin(1, middleOf(place));
      touches.move(1, middleOf(place + 1));
      touches.end(1, middleOf(place + 1));
      await answer(land, 150);
    }
    expect(operations().map(({ info }) => info)).toEqual([
      [2, 1],
      [3, 2],
    ]);
  });

  it('shows the next field after a claim, and no leftovers when the screen reopens', async () => {
    await open(4, 1);
    await vi.waitFor(async () => {
      await clock.advance(100);
      tap('btn_get');
    });
    expect(operations()).toEqual([{ id: 6, num: 0, info: '' }]);
    await answer({ ...snow(1), placeLevel: 2, targeted: [1] }, 2500);
    expect(find('gp_reward_show').active).toBe(true);
    UIMgr.Ins.close(ActView249);
    await clock.advance(500);
    await show(ActView249, { activityCode: code });
    expect([find('gp_reward_show').active, find('flake').active]).toEqual([false, false]);
  });
});

it('a screen closed during the airship’s flight unblocks touches, and reopens with its ranks', async () => {
  const blocks: boolean[] = [];
  const onBlock = (_: unknown, [isOn]: boolean[]) => void blocks.push(isOn);
  store.addListener(ActivityModuleEventType.BLOCkVIEW, onBlock, blocks);
  const ranks = [{ rank: 1, key: 5, playerBaseInfo: { playerId: 1, name: 'Bella' } }];
  runActivity(ActivityType.NationalExchange, [8], {});
  runActivity(ActivityType.ResourceRanking, [], { ranks });
  owned = 5;
  await show(Actview23, { activityCode: ActivityType.ResourceRanking });
  tap('btn_Touch');
  await vi.waitFor(async () => {
    await clock.advance(100);
    tap('btn_buy');
  });
  expect(operations()).toEqual([{ num: 1 }]);
  line.receive(new DoCommonOperationR_Activity_S2C(), { info: '{}' }, lastArgs());
  expect([blocks.at(-1), find('rankTag').opacity, find('uiSpine_1').active]).toEqual([true, 0, true]);
  UIMgr.Ins.close(Actview23);
  await clock.advance(2000);
  expect(blocks.at(-1)).toBe(false);
  await show(Actview23, { activityCode: ActivityType.ResourceRanking });
  expect([find('rankTag').opacity, find('uiSpine_1').active]).toEqual([255, false]);
  store.removeListener(ActivityModuleEventType.BLOCkVIEW, onBlock, blocks);
});

it('opponents who overtake the player in a contest do so on the open screen, too', async () => {
  runActivity(ActivityType.NationalExchange, [8], {});
  runActivity(ActivityType.ResourceRanking, [], { ranks: [] });
  // Requests that the last test left unanswered are repeated.
  await clock.advance(3000);
  line.sent.length = 0;
  await show(Actview23, { activityCode: ActivityType.ResourceRanking });
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
  const count = () => {
    const codes = line.requests('GetCommonActivityInfoList').map(([, message]) => message);
    line.sent.length = 0;
    return codes.filter((one) => JSON.stringify(one) === `{"codes":[${ActivityType.ResourceRanking}]}`)
      .length;
  };
  const counts = [count()];
  await clock.advance(61_000);
  counts.push(count());
  tap('btn_rank_person');
  expect([...counts, count()], 'at the start, in a minute, with the ranking').toEqual([1, 1, 1]);
  expect(open).toHaveBeenCalledTimes(1);
  open.mockRestore();
  UIMgr.Ins.close(Actview23);
});

it('requests the data again when the next timed reward is due', async () => {
  const tier = [1, 600, 0, 0, 'axe', 2, 'axe', ''];
  const now = Math.ceil(clock.now() / 1000);
  runActivity(ActivityType.CutDownTrees, [0, [tier], []], { rewards: [], cdCodeL: [1], nextDt: now + 600 });
  const countRequests = () => line.requests('GetCommonActivityInfoList').length;
  await clock.advance(300_000);
  const before = countRequests();
  await clock.advance(290_000);
  expect(countRequests()).toBe(before);
  await clock.advance(20_000);
  expect(countRequests()).toBeGreaterThan(before);
});

it('a tool that is slower than the player’s own can’t be bought', async () => {
  const tiers = [
    [1, 3600, 1, 0, 'axe', 2, 'Wooden Axe', ''],
    [2, 1800, 2, 0, 'axe', 3, 'Iron Axe', ''],
    [3, 1200, 3, 0, 'axe', 6, 'Silver Axe', ''],
  ];
  const prices = [1, 2, 3].map((code) => [code, gift]);
  runActivity(ActivityType.CutDownTrees, [0, tiers, prices], { rewards: [], cdCodeL: [2], nextDt: 0 });
  await show(ActView19, { activityCode: ActivityType.CutDownTrees });
  await clock.advance(100);
  const words = find('ActView19')
    .getComponentsInChildren(ActView19Component)
    .map(({ node }) => node.find('btn_buy')?.getComponent(CommonButtonComponent)?.string);
  expect(words).toEqual(['未激活', '正在使用', '激活']);
});

it('several taps send one request to eat, and a lost answer allows the next', async () => {
  owned = 25;
  runActivity(ActivityType.MoonCakeEating, [[[7], [8]], [[1, 20, gift]]], { grade: 15, targeted: [] });
  await show(ActView18, { activityCode: ActivityType.MoonCakeEating });
  const meal = { operType: 1, itemCode: 7, num: 10 };
  for (let i = 0; i < 3; i++) tap('ColorBtn');
  expect(operations()).toEqual([meal]);
  loseAnswer(lastArgs());
  tap('ColorBtn');
  expect(operations()).toEqual([meal, meal]);
  loseAnswer(lastArgs());
  tap('btnNode');
  expect(operations().length, 'not enough points').toBe(2);
  store.setData(ActivityType.MoonCakeEating, { grade: 20, targeted: [] });
  tap('btnNode');
  expect(operations().at(-1)).toEqual({ operType: 2, itemCode: 1, num: 1 });
});

it('nobody eats without a connection', async () => {
  owned = 25;
  runActivity(ActivityType.MoonCakeEating, [[[7], [8]], [[1, 20, gift]]], { grade: 15, targeted: [] });
  await show(ActView18, { activityCode: ActivityType.MoonCakeEating });
  const eater = find('eater');
  const bite = async () => {
    tap('ColorBtn');
    await clock.advance(80);
    return eater.scaleY < 1;
  };
  vi.mocked(SocketMgr.Ins.isConnecting).mockReturnValueOnce(false);
  expect([await bite(), await bite()]).toEqual([false, true]);
});

it('shows the rewards of a meal if the player leaves before the answer', async () => {
  owned = 25;
  vi.spyOn(GameMgr.Ins, 'inGame', 'get').mockReturnValue(true);
  runActivity(ActivityType.MoonCakeEating, [[[7], [8]], [[1, 20, gift]]], { grade: 15, targeted: [] });
  const shown = () =>
    vi.mocked(EntityDataParser.Ins.handleClientRewardAndCost).mock.calls.filter(([, , isShown]) => isShown);
  for (const isClosedEarly of [false, true]) {
    await show(ActView18, { activityCode: ActivityType.MoonCakeEating });
    tap('ColorBtn');
    if (isClosedEarly) UIMgr.Ins.close(ActView18);
    const reply = new DoCommonOperationR_Activity_S2C();
    const args = lastArgs();
    line.receive(reply, { info: '{"bingo":[]}', clientReward: new SClientReward_GameDef_S2C() }, args);
    tellWaiters(args, (waiter) => waiter.reply(reply));
    expect(shown()).toHaveLength(Number(isClosedEarly));
  }
});

it('shows the prize of a meal also if the player has left and come back before the answer', async () => {
  owned = 25;
  const activityCode = ActivityType.MoonCakeEating;
  runActivity(activityCode, [[[7], [8]], [[1, 20, gift]]], { grade: 15, targeted: [] });
  await show(ActView18, { activityCode });
  tap('ColorBtn');
  UIMgr.Ins.close(ActView18, false);
  await show(ActView18, { activityCode });
  line.receive(new DoCommonOperationR_Activity_S2C(), { info: JSON.stringify({ bingo: gift }) }, lastArgs());
  expect(UIMgr.Ins.isOpen(CommonRewardView)).toBe(true);
});
