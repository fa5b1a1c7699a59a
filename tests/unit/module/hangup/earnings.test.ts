import '#module/features';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { HeroArtifactLO, RuneLO } from '#config/table/gear';
import { ItemLO } from '#config/table/items';
import { MagicalLO } from '#config/table/magicals';
import { ADV_FUNTION_NAME } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { SDKMgrEvents } from '#core/sdk/SDKMgrEvents';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import type { RewardList } from '#framework/service/entity/RewardList';
import { WalletModule } from '#framework/service/WalletModule';
import { fetchView } from '#framework/view/fetchView';
import { MomentMgr } from '#framework/view/MomentMgr';
import { OpenView } from '#framework/view/OpenViews';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { crystalRequests } from '#module/crystal_tower/crystalRequests';
import { friendRequests } from '#module/friend/friendRequests';
import { friendPetRequests } from '#module/friendPet/friendPetRequests';
import { guildRequests } from '#module/guild/guildRequests';
import { AdvertEarnings } from '#module/hangup/AdvertEarnings';
import { earningsRequests } from '#module/hangup/earningsRequests';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { offersLeft, offlineTimeSale } from '#module/hangup/offlineTimeSale';
import { EarningTicks } from '#module/hangup/view/earnings/EarningTicks';
import { heroRequests } from '#module/hero/heroRequests';
import { HeroArtifactModule } from '#module/hero_artifact/HeroArtifactModule';
import { HeroEquipModule } from '#module/heroEquip/HeroEquipModule';
import { MagicalModule } from '#module/magical/MagicalModule';
import { magicalRequests } from '#module/magical/magicalRequests';
import { LostAnswers } from '#module/net/LostAnswers';
import { QualifyingModule } from '#module/qualifying/QualifyingModule';
import { RuneModule } from '#module/rune/RuneModule';
import { TaskModule } from '#module/task/TaskModule';
import { EntityType } from '#proxy/proto/CommonProto';
import {
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
  Rune_GameDef_S2C,
  SClientCost_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SCost_GameDef_S2C,
  SReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { HangUpInfo_HangUpSystem_S2C } from '#proxy/proto/HangUpSystemProto';
import { TaskType } from '#proxy/proto/TaskProto';
import { clock } from '#runtime/Clock';
import { forgetSingles } from '#runtime/single';
import { fillTable, openStage } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const HONEY = 101;
fillTable(ItemLO, [{ id: HONEY, name: 'honey' }]);
const [RUNE, ARTIFACT, TOY] = [201, 301, 401];
fillTable(RuneLO, [{ code: RUNE, name: 'rune' }]);
fillTable(HeroArtifactLO, [{ code: TOY, name: 'toy' }]);
fillTable(MagicalLO, [{ code: ARTIFACT, name: 'artifact' }]);

let line: FakeLine;
let player = 0;
let day = 0;
beforeEach(() => {
  openStage();
  forgetSingles();
  UserCacheMgr.Ins.login(`${++player}`);
  line = new FakeLine();
  AdvertEarnings.Ins.onEnterGame();
});
afterEach(() => {
  LostAnswers.Ins.onReloaded(false);
  vi.restoreAllMocks();
});

const watch = (ad_position: string) => SDKMgr.Ins.dispatchEvent(SDKMgrEvents.AdWatchDone, { ad_position });

it('an advertisement that was watched to its end is reported until the server has paid for it', () => {
  const watch = (ad_position: string) => SDKMgr.Ins.dispatchEvent(SDKMgrEvents.AdWatchDone, { ad_position });
  const load = (hangUpADDt: number) =>
    HangUpModule.Ins.updateInfo(Object.assign(new HangUpInfo_HangUpSystem_S2C(), { hangUpADDt }));
  load(100);
  watch(ADV_FUNTION_NAME.ShopRefreshCount);
  expect(line.sent).toEqual([]);
  watch(ADV_FUNTION_NAME.HangupReward);
  for (const reason of ['unsent', 'timeout', 'closed'] as const) {
    failAll(line.sent.at(-1)?.[2] ?? [], { reason });
    // Until then, another advertisement would be watched for nothing.
    expect(AdvertEarnings.Ins.isClaiming).toBe(true);
    load(reason === 'closed' ? 200 : 100);
  }
  expect(line.sent.map(([name]) => name)).toEqual(Array(3).fill('GetADHangUpRewards'));
  expect(AdvertEarnings.Ins.isClaiming).toBe(false);
});

it.each([
  ['without a connection', true],
  ['right before the game was closed', false],
])('an advertisement watched %s is paid at the next login, even days later', (_when, isNoticed) => {
  const load = () => HangUpModule.Ins.updateInfo(new HangUpInfo_HangUpSystem_S2C());
  const leave = () => {
    // The connection closes first.
    for (const [, , args] of line.sent) failAll(args, { reason: 'closed' });
    AdvertEarnings.Ins.onExitGame();
    AdvertEarnings.Ins.hearing.end();
    line.sent.length = 0;
    UserCacheMgr.Ins.setDateStr(`day ${++day}`);
    AdvertEarnings.Ins.onEnterGame();
    load();
  };
  load();
  watch(ADV_FUNTION_NAME.HangupReward);
  if (isNoticed) failAll(line.sent[0][2], { reason: 'unsent' });
  leave();
  const [[name, , args]] = line.sent;
  expect(name).toBe('GetADHangUpRewards');
  tellWaiters(args, (waiter) => waiter.reply({}));
  leave();
  expect(line.sent).toEqual([]);
});

it.each([
  ['the pot', () => earningsRequests.claim()],
  ['a cup', () => HangUpModule.Ins.claimSectionReward(3)],
  ['the score of the crystals', () => crystalRequests.claimTarget()],
  ['an advertisement', () => watch(ADV_FUNTION_NAME.HangupReward)],
  ['the work of a pet', () => friendPetRequests.claim('work')],
  ['a game with a pet', () => friendPetRequests.play(8, 1, () => {})],
  ['a like for the news of pets', () => friendPetRequests.like(1)],
  ["friends' hearts", () => friendRequests.exchangeAll(true)],
  ['praise for a fighter of the ladder', () => QualifyingModule.Ins.praise(8, 1)],
  ['the score of the collection', () => heroRequests.claimScore(1)],
  ['a task', () => TaskModule.Ins.GetTaskReward(TaskType.Daily, 2)],
  ['the reset of an artifact', () => magicalRequests.rebirth('artifact')],
  ['the reset of an improved artifact', () => magicalRequests.resetReform('artifact')],
  ['the reset of equipment', () => HeroEquipModule.Ins.oneKeyReborn('hero')],
  ['the reset of skills', () => guildRequests.resetSkills(1)],
])('shows what %s has brought also if the answer gets lost', (_what, claim) => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  claim();
  failAll(line.sent[0][2], { reason: 'closed' });
  BagModule.Ins.addItem({ code: HONEY, num: 5 });
  LostAnswers.Ins.onReloaded();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  expect(shown.entityList.entites.map(({ code, num }) => [code, num])).toEqual([[HONEY, 5]]);
});

it('shows all money that a lost answer has brought, also if some is spent, but not what is known or was there before', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  const [DIAMONDS, GOLD] = [1, 2];
  const purse = (diamonds: number, gold: number) => WalletModule.Ins.updateForm({ money: [diamonds, gold] });
  const claim = () => {
    earningsRequests.claim();
    failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'timeout' });
  };
  claim();
  purse(20, 500);
  LostAnswers.Ins.onReloaded();
  expect(open, 'all money came only after the loss').not.toHaveBeenCalled();
  claim();
  const coins = new SClientReward_GameDef_S2C();
  const type = EntityType.EEntityTypeMoney;
  coins.money.add(Object.assign(new SReward_GameDef_S2C(), { type, code: GOLD, num: 70 }));
  const price = new SClientCost_GameDef_S2C();
  price.money.add(Object.assign(new SCost_GameDef_S2C(), { type, code: DIAMONDS, num: 15 }));
  EntityDataParser.Ins.handleClientRewardAndCost(coins, price, false);
  purse(35, 570);
  LostAnswers.Ins.onReloaded();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  expect(shown.entityList.entites.map(({ code, num }) => [code, num])).toEqual([[DIAMONDS, 30]]);
});

it('during a battle, gains that come late wait until the player has left it', async () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  vi.spyOn(BattleMgr.Ins, 'isWatched', 'get').mockReturnValue(true);
  await fetchView(CommonRewardView);
  const battle = Object.assign(new OpenView('BattleShellView', UILayerType.View, {}), { view: {} as never });
  const place = vi.spyOn(UIMgr.Ins, 'place', 'get');
  place.mockReturnValue({ covers: [battle], front: battle, mainScreen: 'Home' });
  earningsRequests.claim();
  failAll(line.sent[0][2], { reason: 'timeout' });
  BagModule.Ins.addItem({ code: HONEY, num: 5 });
  LostAnswers.Ins.onReloaded();
  await clock.advance(3000);
  expect(open).not.toHaveBeenCalled();
  place.mockReturnValue({ covers: [], front: undefined, mainScreen: 'Home' });
  await clock.advance(1000);
  expect(open.mock.calls.map(([view]) => view)).toEqual([CommonRewardView]);
  MomentMgr.Ins.clear();
});

it('shows runes and artifacts that a cup has brought also if the answer gets lost', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  const rune = (uuid: string, num: number, heroUuid = '') =>
    Object.assign(new Rune_GameDef_S2C(), { uuid, code: RUNE, num, heroUuid });
  RuneModule.Ins.setRuneList([rune('stack', 2)]);
  MagicalModule.Ins.updateMagicalByList([], true);
  HangUpModule.Ins.claimSectionReward(3);
  failAll(line.sent[0][2], { reason: 'closed' });
  // A hero has put one of them on meanwhile.
  RuneModule.Ins.setRuneList([rune('stack', 2), rune('worn', 1, 'hero')]);
  const artifact = { uuid: 'new', code: ARTIFACT, num: 1 };
  MagicalModule.Ins.addOrUpdateMagical(Object.assign(new Magical_GameDef_S2C(), artifact));
  LostAnswers.Ins.onReloaded();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  const gains = new Map(shown.entityList.entites.map(({ code, num }) => [code, num]));
  expect(gains).toEqual(
    new Map([
      [ARTIFACT, 1],
      [RUNE, 1],
    ]),
  );
});

it('shows no runes and toys as new that the player had before, but whose lists came only after the lost answer', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  earningsRequests.claim();
  failAll(line.sent[0][2], { reason: 'closed' });
  const old = Object.assign(new Rune_GameDef_S2C(), { uuid: 'old', code: RUNE, num: 2 });
  RuneModule.Ins.setRuneList([old]);
  const toy = Object.assign(new HeroArtifact_GameDef_S2C(), { uuid: 'toy', code: TOY, num: 1 });
  HeroArtifactModule.Ins.setToys([toy], []);
  LostAnswers.Ins.onReloaded();
  expect(open).not.toHaveBeenCalled();
});

it('shows rewards once that come shortly before and after another answer gets lost', () => {
  const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue();
  const reward = (num: number) => {
    const all = new SClientReward_GameDef_S2C();
    const type = EntityType.EEntityTypeItem;
    all.items.add(Object.assign(new SReward_GameDef_S2C(), { type, code: HONEY, num }));
    return all;
  };
  EntityDataParser.Ins.holdBack(reward(5));
  earningsRequests.claim();
  failAll(line.sent[0][2], { reason: 'timeout' });
  EntityDataParser.Ins.handleClientRewardAndCost(reward(3));
  open.mockClear();
  // The lost answer has brought two.
  BagModule.Ins.updateItemInfo([{ code: HONEY, num: 10 }]);
  LostAnswers.Ins.onReloaded();
  const [[, , shown]] = open.mock.calls as unknown as [[unknown, unknown, { entityList: RewardList }]];
  expect(shown.entityList.entites.map(({ code, num }) => [code, num])).toEqual([[HONEY, 2]]);
});

describe('the sale of offline time', () => {
  const sale = (content: string, bought: number[] = [], endDt = 9e9) => {
    vi.spyOn(offlineTimeSale, 'current').mockReturnValue({ content, bought, endDt });
    return offersLeft().map(({ code, goodsId, seconds }) => [code, goodsId, seconds]);
  };

  it('lists the offers that are left, in their order', () => {
    const content = '[[11, 501, 0, 3600], [12, 502, 0, 7200]]';
    expect(sale(content)).toEqual([[11, 501, 3600], [12, 502, 7200]]); // biome-ignore format: a short table
    expect(sale(content, [11])).toEqual([[12, 502, 7200]]);
    expect(sale(content, [11, 12])).toEqual([]);
    expect(sale(content, [], 1)).toEqual([]);
  });

  it.each(['', '{}', 'null', '[7, [], [1, 2]]', '[[11, 501'])('finds no offers in %j', (content) => {
    expect(sale(content)).toEqual([]);
  });
});

it('the earnings grow once per interval, even if some seconds are skipped', () => {
  const setInterval = (constValue: string) => fillTable(ConstLO, [{ key: 'HangUpSystemCD', constValue }]);
  setInterval('600');
  const ticks = new EarningTicks();
  const seconds = [1198, 1199, 1201, 1202, 1799, 2405, 2406, -1, 0, 599, 600];
  expect(seconds.filter((passed) => ticks.hasGrown(passed))).toEqual([1201, 2405, 600]);
  setInterval('0');
  expect(ticks.hasGrown(9999)).toBe(false);
});
