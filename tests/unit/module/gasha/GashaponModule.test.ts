import '#module/features';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HeroLO } from '#config/table/heroes';
import { ItemLO } from '#config/table/items';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ItemDataLoader } from '#module/bag/ItemDataLoader';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { OrderCommendType } from '#module/common/OrderCommands';
import { EGashaEventType, GashaponModule } from '#module/gasha/GashaponModule';
import { HeroModule } from '#module/hero/HeroModule';
import { LostAnswers } from '#module/net/LostAnswers';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { GashaponInfo_Gashapon_S2C, MakeGashaponR_Gashapon_S2C } from '#proxy/proto/GashaponProto';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { fillTable } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const [HIGH_POOL, RACE_POOL] = [2, 3];
const [SHARDS, LESSER_SHARDS, KNOWN_HERO, NEW_HERO] = [501, 502, 41, 42];

fillTable(ItemLO, [
  { id: SHARDS, type: 12, color: 6, effect: JSON.stringify({ pool: [[4, KNOWN_HERO, 1]] }) },
  { id: LESSER_SHARDS, type: 12, color: 5, effect: JSON.stringify({ pool: [[4, KNOWN_HERO, 1]] }) },
  { id: SHARDS + 10, type: 12, color: 6, effect: JSON.stringify({ pool: [[4, NEW_HERO, 1]] }) },
]);
fillTable(
  HeroLO,
  [KNOWN_HERO, NEW_HERO].map((code) => ({ code, chipRewards: [[3, SHARDS, 30]] })),
);

let line: FakeLine;
let store: GashaponModule;
let opened: { entityList: { entites: Iterable<ItemDataLoader> } }[];

beforeEach(() => {
  forgetSingles();
  vi.spyOn(LogMgr, 'log').mockReturnValue();
  line = new FakeLine();
  vi.spyOn(SocketMgr.Ins, 'showError').mockReturnValue();
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  opened = [];
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation((_view: unknown, _layer: unknown, data: unknown) => {
    opened.push(data as never);
  });
  vi.spyOn(HeroModule.Ins, 'containsHeroInHistroy').mockImplementation((code) => code === KNOWN_HERO);
  store = GashaponModule.Ins;
  store.onLoad();
});
afterEach(() => vi.restoreAllMocks());

const info = (type: number, freeTimes: number) =>
  Object.assign(new GashaponInfo_Gashapon_S2C(), { type, freeTimes });

it('keeps the latest record of each pool', () => {
  for (const record of [info(RACE_POOL, 1), info(HIGH_POOL, 1), info(RACE_POOL, 0)]) store.updateInfo(record);
  expect(store.infos.map(({ type, freeTimes }) => [type, freeTimes])).toEqual([
    [RACE_POOL, 0],
    [HIGH_POOL, 1],
  ]);
  expect(store.getInfoByType(1)).toBeUndefined();
});

it('marks shards that replace a hero whom the player has had', () => {
  const rewardShow = [
    [SHARDS, 30],
    [SHARDS, 29],
    [LESSER_SHARDS, 30],
    [SHARDS + 10, 30],
  ].map(([code, num]) => ({ type: 3, code, num }));
  // A late reply comes without its request.
  line.receive(new MakeGashaponR_Gashapon_S2C(), { rewardShow, info: info(HIGH_POOL, 0) });
  expect([...opened[0].entityList.entites].map(({ isChange }) => isChange)).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(store.getInfoByType(HIGH_POOL)?.freeTimes).toBe(0);
});

it('opens one result screen for each draw', () => {
  store.onEnterGame();
  const finishDraw = () => {
    store.temData = { s2c: new MakeGashaponR_Gashapon_S2C(), effectPlayDone: true };
    opened = [];
    CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, 0);
    UIMgr.Ins.dispatchEvent(UIEventType.Close, 'GashaponResultView');
    return opened.length;
  };
  expect([finishDraw(), finishDraw()]).toEqual([1, 1]);
  store.onExitGame();
});

it('sends one draw at a time, and allows another after a refusal', () => {
  const failed = vi.fn();
  const ended = vi.fn();
  store.addListener(EGashaEventType.GASHA_RESPONSE_ERR, failed);
  store.draw(7, false, ended);
  store.draw(7, false, ended);
  expect(line.sent.map(([name, message]) => [name, message])).toEqual([['MakeGashapon', { entryCode: 7 }]]);
  const [[, , args]] = line.sent;
  line.receive(new MakeGashaponR_Gashapon_S2C(), { err: 10006 }, args);
  (args.at(-1) as RequestWaiter).fail({ reason: 'refused', err: 10006 });
  expect([failed.mock.calls.length, ended.mock.calls.length]).toEqual([1, 1]);
  expect([store.temData, opened]).toEqual([undefined, []]);
  store.draw(7, false);
  expect(line.requests('MakeGashapon')).toHaveLength(2);
});

it('after a lost answer, allows no other draw until the new heroes have been shown', () => {
  const heroes = vi.spyOn(HeroModule.Ins, 'heroList', 'get').mockReturnValue([]);
  const drawRequests = () => line.requests('MakeGashapon').length;
  const ended = vi.fn();
  store.draw(7, false, ended);
  line.close();
  expect(ended).toHaveBeenCalledOnce();
  store.draw(7, false);
  expect(drawRequests()).toBe(1);

  heroes.mockReturnValue([Object.assign(new Hero_GameDef_S2C(), { uuid: 'new', code: KNOWN_HERO })]);
  LostAnswers.Ins.onReloaded();
  expect(opened.map(({ entityList }) => [...entityList.entites].map(({ code }) => code))).toEqual([
    [KNOWN_HERO],
  ]);
  store.draw(7, false);
  expect(drawRequests()).toBe(2);
});
