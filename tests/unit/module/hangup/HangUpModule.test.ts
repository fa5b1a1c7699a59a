import '#module/features';
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { HangUpCreepLO, HangUpLO } from '#config/table/hangUp';
import { GameMgr } from '#core/manager/GameMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { app } from '#engine/host/App';
import { page } from '#engine/host/page';
import { failAll, RequestWaiter, tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import {
  AI_TORCH_ENTITY_ID,
  BattleAIMode,
  BattleEnterSceneType,
} from '#framework/battle/data/BattleClientDef';
import { WalletModule } from '#framework/service/WalletModule';
import { MomentMgr } from '#framework/view/MomentMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { adventure } from '#module/battle/adventure';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { earningsRequests } from '#module/hangup/earningsRequests';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import type { OfflineProgress } from '#module/hangup/view/earnings/HangupBattleOfflineRewardView';
import { HeroModule } from '#module/hero/HeroModule';
import { LostAnswers } from '#module/net/LostAnswers';
import {
  SBattleEntity_BattleDef_S2C,
  SBattleInfo_BattleDef_S2C,
  SBattleTeam_BattleDef_S2C,
} from '#proxy/proto/BattleDefProto';
import { BattleType, SBattleInfoP_Battle_S2C } from '#proxy/proto/BattleProto';
import { Hero_GameDef_S2C, SClientReward_GameDef_S2C, SReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import * as Proto from '#proxy/proto/HangUpSystemProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import { forgetSingles } from '#runtime/single';
import { fillTable, openStage } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const TYPE = BattleType.EBattleTypeHangUpSystem;
const [WIN, LOSE] = [1, 2];
const section = (id: number, rounds: number) => ({
  id,
  sectionType: 1,
  round: List.of(...Array<number>(rounds).fill(7)),
});

let store: HangUpModule;
let line: FakeLine;
let isConnected: boolean;
let count = 0;
let opened: string[];

beforeAll(() => {
  fillTable(HangUpLO, [section(1, 3), section(2, 3), section(3, 5), section(4, 1), section(5, 5)]);
  fillTable(HangUpCreepLO, [{ code: 7, battleRound: 12 }]);
});

beforeEach(() => {
  openStage();
  forgetSingles();
  UserCacheMgr.Ins.login('7');
  line = new FakeLine();
  vi.spyOn(SocketMgr.Ins, 'isConnecting').mockImplementation(() => isConnected);
  isConnected = true;
  opened = [];
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation((view) => {
    opened.push((view as unknown as { name: string }).name);
  });
  vi.spyOn(MomentMgr.Ins, 'show').mockImplementation(({ name }) => void opened.push(name));
  // No battle screen opens here: the tests end each battle themselves.
  vi.spyOn(BattleMgr.Ins, 'getRuntime').mockReturnValue({ prepare() {}, start() {} } as never);
  BattleModule.Ins.onLoad();
  store = HangUpModule.Ins;
  store.onLoad();
  store.onEnterGame();
});
afterEach(() => {
  store.onExitGame();
  store.hearing.end();
  vi.restoreAllMocks();
});

function reach(sectionId: number, round: number, torch = 0, record = 0): void {
  const turretList = { code: torch, startDt: 0, endDt: torch ? GameMgr.Ins.serverTime() + 60 : 0 };
  const challengeInfo = Object.assign(new Proto.ChallengeInfo_HangUpSystem_S2C(), {
    sectionId,
    round,
    record,
    turretList,
  });
  line.receive(new Proto.ChallengeR_HangUpSystem_S2C(), { challengeInfo });
}

/** Receives a new battle from the server. */
function receiveBattle(heroes = 2): BattleVo {
  const uuid = `b${++count}`;
  const teams = [heroes, 3].map((size, side) => {
    const team = Object.assign(new SBattleTeam_BattleDef_S2C(), { camp: side + 1 });
    for (let i = 1; i <= size; i++) {
      const id = { entityId: (side + 1) * 1000 + 100 + i, code: 50 + i };
      team.entities.add(Object.assign(new SBattleEntity_BattleDef_S2C(), id));
    }
    return team;
  });
  const battleInfo = Object.assign(new SBattleInfo_BattleDef_S2C(), { uuid });
  const record = Object.assign(new SBattleInfoP_Battle_S2C(), { battleType: TYPE, battleInfo });
  record.teams.addAll(teams);
  BattleModule.Ins.addNewBattle(record);
  return BattleModule.Ins.getBattleByUUID(uuid) as BattleVo;
}

function endBattle(battle: BattleVo, result: number): void {
  battle.result = result;
  for (const [id, life] of [
    [1101, 40],
    [1102, 0],
    [2101, 9],
  ])
    battle.entityLifeResult.add(id, life);
  BattleMgr.Ins.showBattleResulet(battle.uuid);
}

/** Names of the requests since the last call. */
const takeRequests = () => line.sent.splice(0).map(([name]) => name);
const pass = (seconds: number) => clock.advance(seconds * 1000);

it.each([
  ['a wave', 3, 1, 2, BattleEnterSceneType.LeftStand_RightMove, -0.5, 0],
  ['the tower', 3, 4, 2, BattleEnterSceneType.LeftMove_RightStand, 0.5, 0],
  ['the crystal', 3, 5, 2, BattleEnterSceneType.Normal, 0.5, 0],
  ['a boss', 4, 1, 2, BattleEnterSceneType.LeftMove_RightDown, 0.5, 51],
  ['the very first round', 1, 1, 0, BattleEnterSceneType.LeftStand_RightMove, 0, 0],
])('%s has its own entrance', (_what, stage, round, heroes, enterType, delayEnd, bossDescCode) => {
  reach(stage, round);
  const battle = receiveBattle(heroes);
  expect([battle.isStarted, battle.maxRound]).toEqual([true, 12]);
  expect(battle.aiMode).toBe(heroes ? BattleAIMode.NORMAL : BattleAIMode.GUIDE);
  expect(battle.aiEntitys.map(({ entityId }) => entityId)).toEqual([AI_TORCH_ENTITY_ID]);
  const params = BattleModule.Ins.getCustomParamsByBattleUUID(battle.uuid);
  expect(params).toMatchObject({ enterType, bossDescCode, args: { delayEnd, sectionId: stage, round } });
});

it('reports taps and lives only after a victory, and celebrates only the first one over a boss', async () => {
  const unlocked = vi.fn();
  CommonModule.Ins.addListener(CommonModuleEventType.UnlockTypeUpdate, unlocked);
  reach(4, 1);
  expect(unlocked).toHaveBeenCalled();
  takeRequests();
  store.addClickNum();
  const battle = receiveBattle();
  endBattle(battle, WIN);
  const [[name, report]] = line.sent.splice(0);
  expect(name).toBe('DealBattleResult');
  expect(report).toMatchObject({
    result: WIN,
    clickNum: 1,
    battleUuid: battle.uuid,
    livesList: { 1101: 40, 1102: 0 },
  });
  expect(Object.keys((report as { livesList: object }).livesList)).toHaveLength(2);
  await pass(0.2);
  expect(opened).toEqual(['HangupBattleResultView', 'HangupSectionPassView']);
  expect([store.cacheVo.passSectionID, BattleModule.Ins.battles.length]).toEqual([4, 0]);

  // Once all stages are won, the last boss comes again.
  reach(4, 1, 0, 4);
  endBattle(receiveBattle(), WIN);
  line.sent.splice(0);
  await pass(0.2);
  expect(opened).toHaveLength(2);

  reach(3, 1);
  endBattle(receiveBattle(), LOSE);
  expect(line.sent.splice(0).map(([, message]) => message)).toEqual([{ result: LOSE, clickNum: 0 }]);
  await pass(0.2);
  expect(opened).toHaveLength(2);
});

it.each([
  ['after the reply', ['reply', 'land']],
  ['before the reply', ['land', 'reply']],
])('coins that land %s add the amount that the server has paid', (_when, order) => {
  const counted: unknown[] = [];
  store.addListener(HangUpModuleEventType.CollectCoin, (_, values) => counted.push(values));
  reach(3, 1);
  endBattle(receiveBattle(), WIN);
  const clientReward = new SClientReward_GameDef_S2C();
  const { money } = clientReward;
  for (const [code, num] of [
    [1, 5],
    [2, 36],
  ])
    money.add(Object.assign(new SReward_GameDef_S2C(), { type: 1, code, num }));
  const args = line.sent.at(-1)?.[2] ?? [];
  for (const step of order) {
    if (step === 'land') adventure.landCoins();
    else {
      line.receive(new Proto.DealBattleResultR_HangUpSystem_S2C(), { clientReward }, args);
      tellWaiters(args, (waiter) => waiter.reply({}));
    }
  }
  expect(counted).toEqual([[1, 36]]);
});

it('requests a battle again after 8 seconds without one, and after 10 minutes without its end', async () => {
  reach(3, 1);
  takeRequests();
  await pass(7.9);
  expect(takeRequests()).toEqual([]);
  await pass(0.3);
  expect(takeRequests()).toEqual(['Challenge']);
  const stuck = receiveBattle();
  // The battle was removed without an end.
  BattleModule.Ins.removeBattle(stuck.uuid);
  await pass(599);
  expect(takeRequests()).toEqual([]);
  await pass(2);
  expect(takeRequests()).toEqual(['Challenge']);
});

it.each(['timeout', 'closed', 'unsent'] as const)(
  'a victory whose report is lost (%s) is reported again',
  async (reason) => {
    reach(3, 1);
    endBattle(receiveBattle(), WIN);
    const [, report, args] = line.sent.splice(0).at(-1)!;
    const waiter = args.find((arg) => arg instanceof RequestWaiter) as RequestWaiter;
    waiter.fail({ reason });
    await pass(8.2);
    const [[, again, newArgs]] = line.sent.splice(0);
    expect(again).toEqual(report);
    (newArgs.find((arg) => arg instanceof RequestWaiter) as RequestWaiter).reply({});
    await pass(8.2);
    expect(takeRequests()).toEqual(['Challenge']);
  },
);

it('a victory without a connection is reported as soon as there is one', async () => {
  reach(3, 1);
  const battle = receiveBattle();
  takeRequests();
  isConnected = false;
  endBattle(battle, WIN);
  await pass(30);
  expect(takeRequests()).toEqual([]);
  isConnected = true;
  await pass(0.1);
  expect(line.sent.map(([, message]) => message)).toMatchObject([{ battleUuid: battle.uuid }]);
});

it.each([
  ['without a connection', false],
  ['whose report has no answer yet', true],
])('a victory %s is still reported after the next login', (_what, isSent) => {
  reach(3, 1);
  const battle = receiveBattle();
  isConnected = isSent;
  endBattle(battle, WIN);
  // The connection closes first.
  for (const [, , args] of line.sent) failAll(args, { reason: 'closed' });
  store.onExitGame();
  isConnected = true;
  line.sent.length = 0;
  store.onEnterGame();
  const [[name, report, args]] = line.sent;
  expect([name, report]).toMatchObject(['DealBattleResult', { battleUuid: battle.uuid, livesList: {} }]);
  tellWaiters(args, (waiter) => waiter.reply({}));
  store.onExitGame();
  line.sent.length = 0;
  store.onEnterGame();
  expect(takeRequests()).toEqual(['Challenge']);
});

it.each([
  ["is shown after a lost answer, also if a defeat's was lost, too", LOSE, ['CommonRewardView']],
  ["isn't shown if a victory's answer was lost, too, as it may be the victory's", WIN, []],
])('gold alone %s', (_what, result, shown) => {
  // The victory will be reported again, but not as that of the other tests' player.
  UserCacheMgr.Ins.login('9');
  WalletModule.Ins.updateForm({ money: [20, 500] });
  reach(3, 1);
  endBattle(receiveBattle(), result);
  earningsRequests.claim();
  for (const [, , args] of line.sent) failAll(args, { reason: 'closed' });
  WalletModule.Ins.updateForm({ money: [20, 540] });
  LostAnswers.Ins.onReloaded();
  expect(opened).toEqual(shown);
});

it('another team or another torch restarts the round, and the result of the old battle is ignored', () => {
  const hero = (pos: number, level: number) =>
    Object.assign(new Hero_GameDef_S2C(), { uuid: 'a', code: 1, pos, level });
  HeroModule.Ins.addHero(hero(1, 1));
  reach(3, 1);
  const old = receiveBattle();
  takeRequests();
  HeroModule.Ins.addHero(hero(1, 2));
  expect(takeRequests()).toEqual([]);
  HeroModule.Ins.addHero(hero(2, 2));
  expect(takeRequests()).toEqual(['Challenge']);
  endBattle(old, WIN);
  expect(takeRequests()).toEqual([]);
  receiveBattle();
  reach(3, 1, 1);
  expect([takeRequests(), store.torochEnableCode]).toEqual([['Challenge'], 1]);
  receiveBattle();
  // The abandoned battles were removed.
  expect(BattleModule.Ins.battles).toHaveLength(1);
});

it('a section that the tables lack is logged once, and starts no battle', async () => {
  const logError = vi.spyOn(LogMgr, 'logError').mockImplementation(() => {});
  reach(99, 1);
  expect([receiveBattle().isStarted, receiveBattle().isStarted]).toEqual([false, false]);
  expect(logError).toHaveBeenCalledTimes(1);
  takeRequests();
  await pass(60);
  expect(takeRequests()).toEqual([]);
});

it.each([
  [3, 1, []],
  [3, 2, ['Challenge']],
  [4, 1, ['Challenge']],
])('a reconnect in battle 3-1, with the server at %i-%i, sends %j', (sectionId, round, requests) => {
  reach(3, 1);
  receiveBattle();
  takeRequests();
  const challengeInfo = Object.assign(new Proto.ChallengeInfo_HangUpSystem_S2C(), { sectionId, round });
  store.takeLogin({ hangUpSystemInfo: { challengeInfo } } as never);
  expect(takeRequests()).toEqual(requests);
});

const login = (sectionId: number, gold = 0) => {
  const clientReward = new SClientReward_GameDef_S2C();
  if (gold) clientReward.money.add(Object.assign(new SReward_GameDef_S2C(), { type: 1, code: 2, num: gold }));
  const challengeInfo = Object.assign(new Proto.ChallengeInfo_HangUpSystem_S2C(), { sectionId: 5, round: 1 });
  const reply = { offlineHangUp: { clientReward, sectionId }, hangUpSystemInfo: { challengeInfo } };
  store.takeLogin(reply as never);
};

it('shows the offline rewards last after a login, and only if there are any', () => {
  store.addListener(HangUpModuleEventType.Inited, () => opened.push('Inited'));
  login(0);
  reach(3, 1);
  receiveBattle();
  takeRequests();
  login(2);
  // The server's round is another one than that of the battle.
  expect(takeRequests()).toEqual(['Challenge']);
  expect(opened).toEqual(['Inited', 'Inited', 'HangupBattleOfflineRewardView']);
});

it('tells of an absence until the player has closed the panel, also after a reload, and pays it once', () => {
  const show = vi.spyOn(MomentMgr.Ins, 'show');
  /** Loads the page anew, and returns the stages and the gold that the player is told of. */
  const visit = (player: string, sectionId: number, gold = 0) => {
    show.mockClear();
    store.onExitGame();
    UserCacheMgr.Ins.login(player);
    store.onEnterGame();
    login(sectionId, gold);
    const told = show.mock.calls[0]?.[1].data?.() as OfflineProgress | undefined;
    return told && [told.s2c.sectionId, told.s2c.clientReward?.money.get(0)?.num];
  };
  const before = WalletModule.Ins.getCurrency(2);
  const told = [visit('anna', 8, 500), visit('anna', 0), visit('ben', 0), visit('anna', 1, 30)];
  expect(told).toEqual([[8, 500], [8, 500], undefined, [9, 530]]);
  show.mock.calls[0][1].onSeen?.();
  expect(visit('anna', 0)).toBeUndefined();
  expect(WalletModule.Ins.getCurrency(2) - before).toBe(530);
});

it.each([
  ['100001', [['ClickWeChatHangUpLink', { playerId: 100001 }]]],
  ['0x10', []],
  ['-5', []],
  ['99999999999999999999999', []],
  [undefined, []],
])('a link from %s is reported once if it names a player', async (friendId, requests) => {
  line.sent.length = 0;
  page.onShowQuery = { 3: { friendId } };
  await pass(0.1);
  expect(line.sent.map(([name, message]) => [name, message])).toEqual(requests);
  expect(page.onShowQuery).toEqual({});
});

it('the torch stops while the game is hidden', () => {
  takeRequests();
  app.setHidden(true);
  app.setHidden(false);
  expect(takeRequests()).toEqual(['RequestStopTurret', 'RequestStartTurret']);
});

it('reminds beginners once in each pause between their taps', async () => {
  const reminded = vi.fn();
  store.addListener(HangUpModuleEventType.TipClickTimeout, reminded);
  expect(store.isClickTimeout()).toBe(true);
  for (const times of [1, 2]) {
    store.addClickNum();
    expect(store.isClickTimeout()).toBe(false);
    await pass(12);
    expect(reminded).toHaveBeenCalledTimes(times);
  }
});

it('the next player gets nothing of the last one’s state', () => {
  reach(3, 1, 1);
  store.addClickNum();
  endBattle(receiveBattle(), WIN);
  store.setOfflineFriendViewShowed();
  store.onExitGame();
  UserCacheMgr.Ins.login('8');
  store.onEnterGame();
  expect([store.challengeInfo, store.torochEnableCode, store.takeClicks()]).toEqual([undefined, 0, 0]);
  expect(store.isOfflineFriendViewShowed()).toBe(false);
  takeRequests();
  store.doBattleTimeout();
  expect(takeRequests()).toEqual(['Challenge']);
});
