import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { GameMgr } from '#core/manager/GameMgr';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { placesAround } from '#module/snow/contestPlaces';
import { getPosByIndex, getSnowManIndexByPos } from '#module/snow/fieldPlaces';
import { minutesOf } from '#module/snow/minutesOf';
import { ActView18, ActView249, ActView249Reward, Actview23 } from '#module/snow/views';
import { ActivityType, DoCommonOperationR_Activity_S2C } from '#proxy/proto/ActivityProto';
import { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { clock } from '#runtime/Clock';
import { runActivity } from '../activity/runActivity';
import { find, openStage, show, tap } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { loseAnswer } from '../loseAnswer';

const store = ActivityModule.Ins;
const [FLAKE, gift] = [[3, 8, 1], [[1, 1, 50]]];
let line: FakeLine;
let toasts: string[];
/** How much the player has of everything. */
let owned: number;

const asked = () =>
  line.sent.flatMap(([name, message]) =>
    name === 'DoCommonOperation' ? JSON.parse((message as { jsonArgs: string }).jsonArgs) : [],
  );
const lastArgs = () => line.sent.at(-1)?.[2] ?? [];
/** The answer tells the new data; the news of them is late. */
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
  ['the first place', { x: 60, y: -50 }, 0],
  ['a little above the field', { x: 60, y: 50 }, 0],
  ['between two places', { x: 137, y: -50 }, -1],
  ['the second row', { x: 150, y: -120 }, 5],
  ['beside the field', { x: 4 * 139 + 1, y: -50 }, -1],
  ['below the field', { x: 60, y: -430 }, -1],
])('a finger on %s', (_, point, place) => {
  expect(getSnowManIndexByPos(point, 4, 4)).toBe(place);
  const { x, y } = getPosByIndex(Math.max(0, place), 4);
  if (place > 0) expect(getSnowManIndexByPos({ x: x + 1, y: y - 1 }, 4, 4)).toBe(place);
});

it.each([
  ['second of many', [1, 2, 3, 4, 5, 6], 2, [undefined, undefined, 1, 3, 4, 5]],
  ['in the middle', [9, 8, 7, 6, 5, 4, 3], 6, [3, 4, 5, 7, 8, 9]],
  ['without a place', [1, 2, 3, 4, 5, 6, 7], 0, [1, 2, 3, 4, 5, 6]],
  ['alone', [1], 1, [undefined, undefined, undefined]],
])('whoever is %s sees those around him', (_, ranks, me, seen) => {
  const records = ranks.map((rank) => ({ rank, key: 10 - rank, playerBaseInfo: { playerId: rank } }));
  const { own, places } = placesAround(records, me);
  expect([own?.rank ?? 0, places.map((place) => place?.rank)]).toEqual([me, seen]);
});

it('tells minutes in two decimals at most', () => {
  expect([600, 90, 100].map(minutesOf)).toEqual([10, 1.5, 1.67]);
});

describe('the snow field', () => {
  const code = ActivityType.SnowmanMerge;
  const levels = [1, 2, 3, 4].map((level) => [level, 0, 2 ** (level - 1)]);
  const fields = [1, 2].map((field) => [field, 0, gift, 4, [3, 4]]);
  const config = [[FLAKE], levels, 0, 0, 0, 0, 0, [], 0, 0, fields];
  /** Levels of places that follow one another. */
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

  it('plants five at a time, as far as there is snow, and then lets all find partners', async () => {
    owned = 7;
    await open(0, 0);
    tap('autoBtn');
    expect(asked()).toEqual([{ id: 1, num: 0, info: [1, 2, 3, 4, 5] }]);
    owned = 2;
    await answer(snow(1, 1, 1, 1, 1));
    expect(asked().slice(1)).toEqual([{ id: 1, num: 0, info: [6, 7] }]);
    owned = 0;
    await answer(snow(1, 1, 1, 1, 1, 1, 1));
    // biome-ignore format: pairs
    expect(asked().slice(2)).toEqual([{ id: 3, num: 0, info: [[1, 7], [2, 6], [3, 5]] }]);
    await answer(snow(2, 2, 2, 1), 6000);
    expect(asked().slice(3)).toEqual([{ id: 3, num: 0, info: [[1, 3]] }]);
    await answer(snow(3, 2, 0, 1), 6000);
    expect([asked().length, toasts, find('gp_touch').active]).toEqual([4, ['道具不足'], false]);
  });

  it('stops when it is refused, and when the one who is wanted stands there', async () => {
    owned = 9;
    await open(3, 3);
    tap('autoBtn');
    loseAnswer(lastArgs());
    await clock.advance(10_000);
    expect([asked().length, find('gp_touch').active]).toEqual([1, false]);
    store.setData(code, snow(4));
    expect(UIMgr.Ins.isOpen(ActView249Reward)).toBe(true);
    tap('autoBtn');
    expect(asked().length).toBe(1);
  });

  it('shows the next field at once when no reward keeps the player, and lets him leave', async () => {
    await open(4, 1);
    await vi.waitFor(async () => {
      await clock.advance(100);
      tap('btn_get');
    });
    expect(asked()).toEqual([{ id: 6, num: 0, info: '' }]);
    await answer({ ...snow(1), placeLevel: 2, targeted: [1] }, 2500);
    expect(find('gp_reward_show').active).toBe(true);
    UIMgr.Ins.close(ActView249);
    await clock.advance(500);
    await show(ActView249, { activityCode: code });
    expect([find('gp_reward_show').active, find('flake').active]).toEqual([false, false]);
  });
});

it('an airship that was left in its flight takes touches and shows its places again', async () => {
  const blocks: boolean[] = [];
  const hear = (_: unknown, [isOn]: boolean[]) => void blocks.push(isOn);
  store.addListener(ActivityModuleEventType.BLOCkVIEW, hear, blocks);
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
  expect(asked()).toEqual([{ num: 1 }]);
  line.receive(new DoCommonOperationR_Activity_S2C(), { info: '{}' }, lastArgs());
  expect([blocks.at(-1), find('rankTag').opacity, find('uiSpine_1').active]).toEqual([true, 0, true]);
  UIMgr.Ins.close(Actview23);
  await clock.advance(2000);
  expect(blocks.at(-1)).toBe(false);
  await show(Actview23, { activityCode: ActivityType.ResourceRanking });
  expect([find('rankTag').opacity, find('uiSpine_1').active]).toEqual([255, false]);
  store.removeListener(ActivityModuleEventType.BLOCkVIEW, hear, blocks);
});

it('what grows by itself is asked for when it is there', async () => {
  const tier = [1, 600, 0, 0, 'axe', 2, 'axe', ''];
  const now = Math.ceil(clock.now() / 1000);
  runActivity(ActivityType.CutDownTrees, [0, [tier], []], { rewards: [], cdCodeL: [1], nextDt: now + 600 });
  const questions = () => line.sent.filter(([name]) => name === 'GetCommonActivityInfoList').length;
  await clock.advance(300_000);
  const before = questions();
  await clock.advance(290_000);
  expect(questions()).toBe(before);
  await clock.advance(20_000);
  expect(questions()).toBeGreaterThan(before);
});

it('a quick hand eats once, and again after a lost answer', async () => {
  owned = 25;
  runActivity(ActivityType.MoonCakeEating, [[[7], [8]], [[1, 20, gift]]], { grade: 15, targeted: [] });
  await show(ActView18, { activityCode: ActivityType.MoonCakeEating });
  const meal = { operType: 1, itemCode: 7, num: 10 };
  for (let i = 0; i < 3; i++) tap('ColorBtn');
  expect(asked()).toEqual([meal]);
  loseAnswer(lastArgs());
  tap('ColorBtn');
  expect(asked()).toEqual([meal, meal]);
  loseAnswer(lastArgs());
  tap('btnNode');
  expect(asked().length, 'not enough points').toBe(2);
  store.setData(ActivityType.MoonCakeEating, { grade: 20, targeted: [] });
  tap('btnNode');
  expect(asked().at(-1)).toEqual({ operType: 2, itemCode: 1, num: 1 });
});

it('whoever leaves the table before the answer learns what was hidden in the meal', async () => {
  owned = 25;
  vi.spyOn(GameMgr.Ins, 'inGame', 'get').mockReturnValue(true);
  runActivity(ActivityType.MoonCakeEating, [[[7], [8]], [[1, 20, gift]]], { grade: 15, targeted: [] });
  const shown = () =>
    vi.mocked(EntityDataParser.Ins.handleClientRewardAndCost).mock.calls.filter(([, , isShown]) => isShown);
  for (const leaves of [false, true]) {
    await show(ActView18, { activityCode: ActivityType.MoonCakeEating });
    tap('ColorBtn');
    if (leaves) UIMgr.Ins.close(ActView18);
    const reply = new DoCommonOperationR_Activity_S2C();
    const args = lastArgs();
    line.receive(reply, { info: '{"bingo":[]}', clientReward: new SClientReward_GameDef_S2C() }, args);
    tellWaiters(args, (waiter) => waiter.reply(reply));
    expect(shown()).toHaveLength(Number(leaves));
  }
});
