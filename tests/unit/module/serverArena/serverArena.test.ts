import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ServerClock } from '#core/utils/time/ServerClock';
import { ServerDate, WEEK } from '#core/utils/time/ServerDate';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { grandArena } from '#module/bag/selecter/BagItemSelecter';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { sampleBattle } from '#module/battle/sampleBattle';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { CommonBuyTimesPanel } from '#module/common/views';
import { PlayerModule } from '#module/player/PlayerModule';
import { rankSources } from '#module/rank/rankSources';
import { SeasonArenaMainView } from '#module/season_arena/views';
import { ServerArenaModule, ServerArenaModuleEventType } from '#module/serverArena/ServerArenaModule';
import { ServerArenaSubView } from '#module/serverArena/views';
import { BattleType } from '#proxy/proto/BattleProto';
import { ArenaZone } from '#proxy/proto/CommonProto';
import { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  BuyChallengeCountR_ServerArena_S2C,
  ChallengeR_ServerArena_S2C,
  ChalPlayer_ServerArena_S2C,
  GetServerArenaInfoR_ServerArena_S2C,
  RefreshR_ServerArena_S2C,
  ServerArenaInfo_ServerArena_S2C,
} from '#proxy/proto/ServerArenaProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { LogMgr } from '#runtime/LogMgr';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const store = ServerArenaModule.Ins;
let line: FakeLine;
let isOpen = true;
const countInfoRequests = () => line.requests('GetServerArenaInfo').length;

const receiveInfo = (dailyCount: number, inWar = true, warType = ArenaZone.Normal, args: unknown[] = []) => {
  const info = Object.assign(new ServerArenaInfo_ServerArena_S2C(), { rank: 3, grade: 1000, dailyCount });
  const baseInfo = Object.assign(new BaseInfo_GameDef_S2C(), { playerId: 8, name: 'foe' });
  const chalList = List.of(Object.assign(new ChalPlayer_ServerArena_S2C(), { baseInfo, grade: 1020 }));
  line.receive(new GetServerArenaInfoR_ServerArena_S2C(), { info, inWar, warType, chalList }, args);
};

beforeAll(() => {
  readGame(main, preload);
  openStage();
  FightModeMgr.Ins.onLoad();
  store.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  isOpen = true;
  const open = { allow: true, isCurLevelUnlock: false, ext: {} };
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue(open);
  vi.spyOn(UnlockMgr.Ins, 'getOpenInfo').mockImplementation(() => ({ ...open, isOpen }));
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7, fightCap: 1000 } as never);
});
const enter = () => {
  FightModeMgr.Ins.onEnterGame();
  store.onEnterGame();
};
const leave = () => {
  store.hearing.end();
  store.onExitGame();
  FightModeMgr.Ins.hearing.end();
  FightModeMgr.Ins.onExitGame();
};
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  leave();
  vi.restoreAllMocks();
});

it('sends no request while it is closed, and one when it opens', () => {
  isOpen = false;
  enter();
  expect(countInfoRequests()).toBe(0);
  isOpen = true;
  for (let i = 0; i < 2; i++) CommonModule.Ins.dispatchEvent(CommonModuleEventType.UnlockTypeUpdate);
  expect(countInfoRequests()).toBe(1);
  // Its screen repeats the request until there is an answer.
  store.prepare();
  expect(countInfoRequests()).toBe(2);
  receiveInfo(5);
  store.prepare();
  expect(countInfoRequests()).toBe(2);
  // A refresh of the opponents also fetches the player's record, as other players can change it.
  store.refresh();
  expect(countInfoRequests()).toBe(3);
  (line.requests('Refresh').at(-1)![2][0] as RequestWaiter).reply({});
});

it('requests its data once when a week begins in the server’s time zone', async () => {
  enter();
  const start = store.getNewDataTime;
  const monday = new ServerDate(start);
  expect([monday.weekday, monday.hour, start > new ServerDate().time]).toEqual([1, 0, true]);
  line.sent.length = 0;
  const now = vi.spyOn(ServerClock.Ins, 'serverTime').mockReturnValue(start);
  await clock.advance(2000);
  expect(countInfoRequests()).toBe(0);
  now.mockReturnValue(start + 2);
  await clock.advance(3000);
  expect([countInfoRequests(), store.getNewDataTime - start]).toEqual([1, WEEK]);
});

it('reports each change once, keeps its opponents on a new day if they are still offered, and forgets all after the game', () => {
  enter();
  const listener = vi.fn();
  const { inWarStateUpdate, warTypeUpdate, skipBattleUpdate } = ServerArenaModuleEventType;
  for (const event of [inWarStateUpdate, warTypeUpdate, skipBattleUpdate]) store.addListener(event, listener);
  receiveInfo(5, true, ArenaZone.Peak);
  receiveInfo(0, true, ArenaZone.Peak);
  store.isSkipBattle = false;
  expect([listener.mock.calls.length, store.hasFights, grandArena.isInWar()]).toEqual([2, false, true]);
  expect(rankSources.serverArenaType()).toBe(ArenaZone.Peak);
  const before = store.chalList;
  receiveInfo(5, true, ArenaZone.Peak, [{ refreshChallengeList: false }]);
  expect([store.chalList === before, store.hasFights]).toEqual([true, true]);
  store.updateChalList([new ChalPlayer_ServerArena_S2C()]);
  receiveInfo(5, true, ArenaZone.Peak, [{ refreshChallengeList: false }]);
  expect(store.chalList).toEqual(before);
  store.isSkipBattle = true;
  listener.mockClear();
  leave();
  expect([store.inWar, store.warType, listener.mock.calls.length]).toEqual([undefined, undefined, 0]);
  // The next account's fights aren't skipped.
  expect(store.isSkipBattle).toBe(false);
  for (const event of [inWarStateUpdate, warTypeUpdate, skipBattleUpdate])
    store.removeListener(event, listener);
});

it('keeps the opponents and fights that the player gets while a fight’s screen loads', () => {
  enter();
  receiveInfo(1);
  vi.spyOn(BattleMgr.Ins, 'startBattle').mockImplementation(() => {});
  const battle = sampleBattle({ battleType: BattleType.EBattleTypeServerArena });
  BattleModule.Ins.addNewBattle(battle);
  const info = (dailyCount: number) => Object.assign(new ServerArenaInfo_ServerArena_S2C(), { dailyCount });
  const foes = (grade: number) => List.of(Object.assign(new ChalPlayer_ServerArena_S2C(), { grade }));
  line.receive(new ChallengeR_ServerArena_S2C(), { info: info(0), chalList: foes(1) });
  line.receive(new RefreshR_ServerArena_S2C(), { chalList: foes(2) });
  line.receive(new BuyChallengeCountR_ServerArena_S2C(), { info: info(3) });
  BattleMgr.Ins.endBattle(battle.battleInfo?.uuid ?? '');
  expect([store.chalList.map(({ grade }) => grade), store.fightsLeft]).toEqual([[2], 3]);
});

it('its page starts skipped fights at once, sells fights when none are left, and closes with the arena', async () => {
  enter();
  receiveInfo(1, true, ArenaZone.Master);
  await show(SeasonArenaMainView, { subViewType: 1 }, UILayerType.FullScreen);
  await vi.waitFor(async () => {
    await clock.advance(50);
    find('curChallengeNum');
    find('challengeBtn');
  });
  expect([textOf('curChallengeNum'), find('skipImg').active]).toEqual(['1', false]);
  tap('skipGroup');
  expect(find('skipImg').active).toBe(true);
  tap('challengeBtn');
  expect(line.requests('Challenge').map(([, message]) => message)).toEqual([{ targetId: 8 }]);
  (line.requests('Challenge')[0][2][0] as RequestWaiter).reply({});
  receiveInfo(0, true, ArenaZone.Master);
  await clock.advance(50);
  tap('challengeBtn');
  expect([line.requests('Challenge').length, UIMgr.Ins.isOpen(CommonBuyTimesPanel)]).toEqual([1, true]);
  UIMgr.Ins.close(CommonBuyTimesPanel, false);
  store.buyFights(1);
  tap('challengeBtn');
  tap('addChallengeTimesBtn');
  expect(UIMgr.Ins.isOpen(CommonBuyTimesPanel)).toBe(false);
  isOpen = false;
  const toast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
  tap('refreshBtn');
  expect([line.requests('Refresh').length, toast.mock.lastCall?.[0]]).toEqual([
    1,
    '跨服竞技场尚未开启，请等待',
  ]);
});

it('its page gives way to the own arena when a new week begins without the player', async () => {
  enter();
  receiveInfo(1);
  await show(SeasonArenaMainView, { subViewType: 1 }, UILayerType.FullScreen);
  await vi.waitFor(async () => {
    await clock.advance(50);
    find('curChallengeNum');
  });
  const toast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
  receiveInfo(0, false);
  await vi.waitFor(async () => {
    await clock.advance(50);
    find('my_ranking_lb');
  });
  expect(find('curChallengeNum').activeInHierarchy).toBe(false);
  expect(toast.mock.lastCall?.[0]).toBe(store.strangersTip);
});

it('if its page couldn’t load before the arena closed, a tap on its tab leads to the own arena', async () => {
  enter();
  receiveInfo(1);
  const logError = vi.spyOn(LogMgr, 'logError').mockReturnValue();
  vi.spyOn(ServerArenaSubView, 'load').mockRejectedValueOnce(new Error('offline'));
  UIMgr.Ins.close(SeasonArenaMainView, false);
  UIMgr.Ins.clearInstanceCacheStore();
  await show(SeasonArenaMainView, { subViewType: 1 }, UILayerType.FullScreen);
  await vi.waitFor(() => expect(logError).toHaveBeenCalled());
  isOpen = false;
  const tabs = find('tab_bar').getComponent(TabBarComponent)!;
  tabs.setIndex(1);
  expect(tabs.currentIndex).toBe(0);
});
