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

const [HIGH, RACE] = [2, 3];
const [CHIPS, PLAIN_CHIPS, OWN, STRANGER] = [501, 502, 41, 42];

fillTable(ItemLO, [
  { id: CHIPS, type: 12, color: 6, effect: JSON.stringify({ pool: [[4, OWN, 1]] }) },
  { id: PLAIN_CHIPS, type: 12, color: 5, effect: JSON.stringify({ pool: [[4, OWN, 1]] }) },
  { id: CHIPS + 10, type: 12, color: 6, effect: JSON.stringify({ pool: [[4, STRANGER, 1]] }) },
]);
fillTable(
  HeroLO,
  [OWN, STRANGER].map((code) => ({ code, chipRewards: [[3, CHIPS, 30]] })),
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
  vi.spyOn(HeroModule.Ins, 'containsHeroInHistroy').mockImplementation((code) => code === OWN);
  store = GashaponModule.Ins;
  store.onLoad();
});
afterEach(() => vi.restoreAllMocks());

const info = (type: number, freeTimes: number) =>
  Object.assign(new GashaponInfo_Gashapon_S2C(), { type, freeTimes });

it('knows the latest of each pool', () => {
  for (const news of [info(RACE, 1), info(HIGH, 1), info(RACE, 0)]) store.updateInfo(news);
  expect(store.infos.map(({ type, freeTimes }) => [type, freeTimes])).toEqual([
    [RACE, 0],
    [HIGH, 1],
  ]);
  expect(store.getInfoByType(1)).toBeUndefined();
});

it('marks the chips that have come in place of a known hero', () => {
  const rewardShow = [
    [CHIPS, 30],
    [CHIPS, 29],
    [PLAIN_CHIPS, 30],
    [CHIPS + 10, 30],
  ].map(([code, num]) => ({ type: 3, code, num }));
  // Too late to bring its request along.
  line.receive(new MakeGashaponR_Gashapon_S2C(), { rewardShow, info: info(HIGH, 0) });
  expect([...opened[0].entityList.entites].map(({ isChange }) => isChange)).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(store.getInfoByType(HIGH)?.freeTimes).toBe(0);
});

it('presents everyone who joined together, also after the next draw', () => {
  store.onEnterGame();
  const present = () => {
    store.temData = { s2c: new MakeGashaponR_Gashapon_S2C(), effectPlayDone: true };
    opened = [];
    CommonModule.Ins.callOrderCommend(OrderCommendType.OnRewardGet, 0);
    UIMgr.Ins.dispatchEvent(UIEventType.Close, 'GashaponResultView');
    return opened.length;
  };
  expect([present(), present()]).toEqual([1, 1]);
  store.onExitGame();
});

it('asks once until it has an answer, and is free again after a refusal', () => {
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
  expect(line.sent.filter(([name]) => name === 'MakeGashapon')).toHaveLength(2);
});

it('after a lost answer nobody pays again until he has seen who has come', () => {
  const heroes = vi.spyOn(HeroModule.Ins, 'heroList', 'get').mockReturnValue([]);
  const asked = () => line.sent.filter(([name]) => name === 'MakeGashapon').length;
  const ended = vi.fn();
  store.draw(7, false, ended);
  (line.sent[0][2].at(-1) as RequestWaiter).fail({ reason: 'timeout' });
  expect(ended).toHaveBeenCalledOnce();
  store.draw(7, false);
  expect(asked()).toBe(1);

  heroes.mockReturnValue([Object.assign(new Hero_GameDef_S2C(), { uuid: 'new', code: OWN })]);
  LostAnswers.Ins.tell();
  expect(opened.map(({ entityList }) => [...entityList.entites].map(({ code }) => code))).toEqual([[OWN]]);
  store.draw(7, false);
  expect(asked()).toBe(2);
});
