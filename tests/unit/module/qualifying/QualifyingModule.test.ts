import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { BaseItem } from '#component/ui/item/BaseItem';
import { amountsOf } from '#config/column/rewards';
import { ConstLO } from '#config/table/ConstLO';
import { HeroDermaLO, HeroLO } from '#config/table/heroes';
import { QualifyingLevelLO } from '#config/table/ladder';
import { ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ListView } from '#framework/view/list/ListView';
import { MomentMgr } from '#framework/view/MomentMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { CommonBuyTimesPanel } from '#module/common/views';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { PlayerModule } from '#module/player/PlayerModule';
import { QualifyingStage } from '#module/qualifying/QualifyingEnum';
import { QualifyingModule, QualifyingModuleEventType } from '#module/qualifying/QualifyingModule';
import { QualifyingUtils } from '#module/qualifying/QualifyingUtils';
import {
  QualifyHonourRankView,
  QualifyingHangUpDetailView,
  QualifyingMainView,
  QualifyingMatchView,
  QualifyingRcordView,
} from '#module/qualifying/views';
import { BattleType } from '#proxy/proto/BattleProto';
import {
  BaseInfo_GameDef_S2C,
  BattleRecord_GameDef_S2C,
  CommonRankItem_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import {
  GetClientInfoR_Qualifying_S2C,
  GetRankByAreaIdR_Qualifying_S2C,
  SPlayer_Qualifying_S2C,
  StartMatchR_Qualifying_S2C,
  ThumbsUpPlayerR_Qualifying_S2C,
} from '#proxy/proto/QualifyingProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const DAY = 86_400;
const BATTLE = BattleType.EBattleTypeQualifying;
const { MatchFail, StartBattle, QualifyingAreaRankDataReturn, AddInfoProxy } = QualifyingModuleEventType;
const store = QualifyingModule.Ins;
let line: FakeLine;

const playerRecord = (values: Partial<SPlayer_Qualifying_S2C>) =>
  Object.assign(new SPlayer_Qualifying_S2C(), { season: 3, cBattleTimes: 5, ...values });
const receiveInfo = (values: Partial<SPlayer_Qualifying_S2C>, areas = 4) =>
  line.receive(new GetClientInfoR_Qualifying_S2C(), { player: playerRecord(values), areaId: 1, areas });

const baseInfo = (playerId: number) =>
  Object.assign(new BaseInfo_GameDef_S2C(), { playerId, name: `player${playerId}`, level: 1 });
const match = (values: Partial<BattleRecord_GameDef_S2C> = {}) =>
  Object.assign(new BattleRecord_GameDef_S2C(), {
    battleUuid: 'm1',
    battleDt: 1_767_600_000,
    result: 1,
    attackBaseInfo: baseInfo(7),
    defenceBaseInfo: baseInfo(8),
    attackKeyStr: '{"oldLevel":14}',
    defenceKeyStr: '{"oldLevel":11}',
    ...values,
  });

beforeAll(() => {
  readGame(main, preload);
  openStage();
  FightModeMgr.Ins.onLoad();
  store.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7 } as never);
  FightModeMgr.Ins.onEnterGame();
  store.onEnterGame();
  line.sent.length = 0;
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  store.hearing.end();
  store.onExitGame();
  FightModeMgr.Ins.hearing.end();
  FightModeMgr.Ins.onExitGame();
  vi.restoreAllMocks();
});

describe('the seasons', () => {
  const { Unopen, Open, WaitOpen } = QualifyingStage;
  it.each<[string, number[] | undefined, day: number, QualifyingStage, end: number, next: number]>([
    ['before the first season', [0, 7, 1], -1, Unopen, 0, 0],
    ['on the first day, from midnight', [0, 7, 1], 0, Open, 7, 0],
    ['on the last day', [0, 7, 1], 6, Open, 1, 0],
    ['on the free day between two seasons', [0, 7, 1], 7, WaitOpen, 0, 1],
    ['on the first day of the next season', [0, 7, 1], 8, Open, 7, 0],
    ['without free days between seasons', [0, 14, 0], 14, Open, 14, 0],
    ['with a length of 0 days', [0, 0, 0], 3, Unopen, 0, 0],
    ['without a configuration', undefined, 3, Unopen, 0, 0],
  ])('have the right stage and times %s', (_, row, day, stage, end, next) => {
    const midnight = new ServerDate(TimerManager.getServerTime(false)).at([0]);
    // The configuration may name any hour of the first season's day.
    const shift = TimerManager.getServerTime() - TimerManager.getServerTime(false);
    const origin = midnight - day * DAY + 15 * 3600 + shift;
    const constValue = row && JSON.stringify([origin, ...row.slice(1)]);
    vi.spyOn(ConstLO, 'get').mockReturnValue(constValue ? ({ constValue } as never) : undefined);
    vi.spyOn(TimerManager, 'getServerTime').mockReturnValue(midnight);
    const info = QualifyingUtils.getQualifyingOpenInfo();
    expect(info).toMatchObject({ stage, leftEndTime: end * DAY, leftNextOpenTime: next * DAY });
    line.sent.length = 0;
    store.askForInfo();
    expect(line.requests('GetClientInfo')).toHaveLength(stage === Open ? 1 : 0);
  });
});

it('names levels, also those above the table', () => {
  const { getLevelName: nameOf } = QualifyingUtils;
  expect([1, 14, 31, 37, 0].map(nameOf)).toEqual([
    '青铜 1星',
    '黄金 4星',
    '王者 1星',
    '王者 7星',
    '未知段位',
  ]);
  const top = QualifyingLevelLO.get(31);
  expect(QualifyingUtils.getLevelCfg(37)).toMatchObject({
    code: 37,
    stage: 7,
    stars: 7,
    hangUpCd: top?.hangUpCd,
  });
});

it('writes out what a high league earns in an hour', async () => {
  receiveInfo({ level: 31 });
  await show(QualifyingHangUpDetailView);
  await clock.advance(100);
  const rates = find('rewardRatioList').children.map((row) => row.find('tips')?.getComponent(Label)?.string);
  const { hangUpCd = 1, hangUpRewards } = QualifyingLevelLO.get(31) ?? {};
  const hourly = amountsOf(hangUpRewards).map(([, , num]) => (num * 3600) / hangUpCd);
  expect(Math.max(...hourly)).toBeGreaterThan(100_000);
  expect(rates).toEqual(hourly.map((num) => `${num}/小时`));
});

describe('a match', () => {
  it('is requested once, and fails with a refusal or a lost answer', () => {
    receiveInfo({ level: 4 });
    const onFail = vi.fn();
    store.addListener(MatchFail, onFail);
    const answer = (err: number) => {
      const [, , args] = line.requests('StartMatch').at(-1) ?? ['', 0, []];
      line.receive(new StartMatchR_Qualifying_S2C(), { err }, args);
      (args[0] as RequestWaiter).fail({ reason: 'refused', err });
    };
    store.startMatch();
    store.startMatch();
    expect(line.requests('StartMatch')).toHaveLength(1);
    answer(5);
    expect([onFail.mock.calls.length, line.requests('GetClientInfo').length]).toEqual([1, 0]);
    store.startMatch();
    (line.requests('StartMatch')[1][2][0] as RequestWaiter).fail({ reason: 'timeout' });
    // The server may have started the match, so the record is fetched.
    expect([onFail.mock.calls.length, line.requests('GetClientInfo').length]).toEqual([2, 1]);
    store.removeListener(MatchFail, onFail);
  });

  it('keeps the player’s old record, requests the new one once, and starts one battle', async () => {
    receiveInfo({ level: 4 });
    const before = store.info;
    line.receive(new StartMatchR_Qualifying_S2C(), { battleRecord: match() });
    expect([...(store.info?.battleRecordL ?? [])]).toHaveLength(1);
    expect([store.oldInfo === before, line.requests('GetClientInfo').length]).toEqual([true, 1]);
    const fight = vi.spyOn(BattleMgr.Ins, 'afterBattle').mockImplementation(() => {});
    receiveInfo({ level: 5 });
    expect(store.level).toBe(4);
    fight.mockRestore();

    const start = vi.spyOn(BattleMgr.Ins, 'startBattle').mockImplementation(() => {});
    store.awaitBattle('a');
    store.dispatchEvent(StartBattle, 'another');
    expect(start).not.toHaveBeenCalled();
    store.dispatchEvent(StartBattle, 'a');
    store.dispatchEvent(StartBattle, 'a');
    await clock.advance(20_000);
    expect(start.mock.calls).toEqual([[BATTLE]]);
    store.awaitBattle('b');
    const { AutoCloseTime, MatchAnimTime } = { AutoCloseTime: 5, MatchAnimTime: 1.5 };
    await clock.advance((AutoCloseTime + MatchAnimTime + 1.9) * 1000);
    expect(start).toHaveBeenCalledTimes(1);
    await clock.advance(200);
    expect(start).toHaveBeenCalledTimes(2);
  });

  it('can be started again only when the record after the last one has come, as no battle may be left', async () => {
    receiveInfo({ cBattleTimes: 1 });
    await show(QualifyingMainView, undefined, UILayerType.FullScreen);
    line.receive(new StartMatchR_Qualifying_S2C(), { battleRecord: match() });
    tap('btn_start');
    expect(UIMgr.Ins.isOpen(QualifyingMatchView)).toBe(false);
    receiveInfo({ cBattleTimes: 1 });
    tap('btn_start');
    expect(UIMgr.Ins.isOpen(QualifyingMatchView)).toBe(true);
  });

  it('isn’t sold twice: who has just bought some has to wait for them', async () => {
    receiveInfo({ cBattleTimes: 0 });
    await show(QualifyingMainView, undefined, UILayerType.FullScreen);
    tap('btn_start');
    const states = [UIMgr.Ins.isOpen(CommonBuyTimesPanel)];
    UIMgr.Ins.close(CommonBuyTimesPanel, false);
    store.buyBattles(1);
    tap('btn_start');
    states.push(UIMgr.Ins.isOpen(CommonBuyTimesPanel));
    line.close();
    tap('btn_start');
    states.push(UIMgr.Ins.isOpen(CommonBuyTimesPanel));
    expect(states).toEqual([true, false, false]);
  });

  it('closes its screen if no answer or no battle arrives', async () => {
    receiveInfo({ level: 4 });
    await show(QualifyingMatchView);
    (line.requests('StartMatch')[0][2][0] as RequestWaiter).fail({ reason: 'timeout' });
    await clock.advance(1000);
    expect(UIMgr.Ins.isOpen(QualifyingMatchView)).toBe(false);
    await show(QualifyingMatchView);
    line.receive(
      new StartMatchR_Qualifying_S2C(),
      { battleRecord: match() },
      line.requests('StartMatch')[1][2],
    );
    (line.requests('StartMatch')[1][2][0] as RequestWaiter).reply({});
    await clock.advance(14_000);
    expect(UIMgr.Ins.isOpen(QualifyingMatchView)).toBe(false);
  });

  it('shows the heroes of both players with the skins that they wear', async () => {
    const [skin] = HeroDermaLO.store.getValues();
    const code = HeroLO.store.getValues().find(({ subType }) => subType === skin.subType)?.code;
    const teams = [0, skin.code].map((dermaCode) => ({ entities: [{ code, dermaCode }] }));
    await show(QualifyingMatchView, { found: { uuid: 'a', teams } as never });
    await clock.advance(100);
    const faces = ['ours', 'theirs'].map((side) => {
      const cell = find(side).find('heroes')?.getComponent(ListView)?.getItemByIndex(0);
      const loader = cell?.getComponent(BaseItem)?.loader as HeroDataLoader;
      return loader.avatarCode;
    });
    expect(faces).toEqual([HeroLO.get(code ?? 0)?.avatarCode, skin.code]);
    UIMgr.Ins.close(QualifyingMatchView, false);
  });

  it('begins at once when the player skips the wait', async () => {
    const begun = vi.spyOn(BattleMgr.Ins, 'startBattle').mockImplementation(() => {});
    store.awaitBattle('a');
    const team = { entities: [] };
    await show(QualifyingMatchView, { found: { uuid: 'a', teams: [team, team] } as never });
    expect(begun).not.toHaveBeenCalled();
    tap('btn_skip');
    tap('btn_skip');
    expect(begun).toHaveBeenCalledOnce();
    UIMgr.Ins.close(QualifyingMatchView, false);
  });

  const closeBattle = () =>
    BattleModule.Ins.dispatchEvent(BattleModuleEventType.BattleViewClose, { battleType: BATTLE } as never);

  it.each<[string, Partial<SPlayer_Qualifying_S2C>, isOpen: boolean, isLate: boolean, shown: boolean]>([
    ['a higher level', { level: 5 }, false, false, true],
    ['a lower level', { level: 3 }, false, false, true],
    ['a higher level whose record comes late', { level: 5 }, false, true, true],
    ['no unchanged level', { level: 4 }, false, false, false],
    ['no level over the ladder’s own screen, which shows it itself', { level: 5 }, true, false, false],
    ['no lower level at the start of a season', { level: 1, season: 4 }, false, false, false],
  ])('shows %s after the battle', async (_, after, isOpen, isLate, shown) => {
    const moment = vi.spyOn(MomentMgr.Ins, 'show').mockImplementation(() => {});
    receiveInfo({ level: 4 });
    if (isOpen) await show(QualifyingMainView, undefined, UILayerType.FullScreen);
    line.receive(new StartMatchR_Qualifying_S2C(), { battleRecord: match() });
    if (!isLate) receiveInfo(after);
    closeBattle();
    if (isLate) receiveInfo(after);
    closeBattle();
    expect(moment).toHaveBeenCalledTimes(shown ? 1 : 0);
  });

  it('is listed with the player on the left, also as the defender', async () => {
    receiveInfo({
      level: 4,
      battleRecordL: List.from([
        match({ attackBaseInfo: baseInfo(9), defenceBaseInfo: baseInfo(7), result: 2 }),
      ]),
    });
    await show(QualifyingRcordView);
    await clock.advance(100);
    expect(['leftPlayerName', 'rightPlayerName', 'leftPlayerStage'].map(textOf)).toEqual([
      'player7',
      'player9',
      '黄金',
    ]);
    expect(find('itemBg').scaleX).toBe(-1);
    tap('watchBtn');
    expect(line.requests('BattlePlayBack')).toHaveLength(1);
  });

  it('is listed at once if another player began it: the list is requested again with each opening', async () => {
    receiveInfo({ level: 4 });
    for (const count of [1, 2]) {
      line.sent.length = 0;
      await show(QualifyingRcordView);
      expect(line.requests('GetClientInfo'), `opening ${count}`).toHaveLength(1);
      receiveInfo({ level: 4, battleRecordL: List.from([match()]) });
      expect(line.requests('GetClientInfo'), 'not again with the answer').toHaveLength(1);
      UIMgr.Ins.close(QualifyingRcordView);
    }
  });
});

describe('the honour hall', () => {
  const ranks = (...ids: number[]) =>
    List.from(
      ids.map((id, i) =>
        Object.assign(new CommonRankItem_GameDef_S2C(), {
          rank: i + 1,
          key: 20,
          playerBaseInfo: baseInfo(id),
        }),
      ),
    );
  const answer = (area: number, ...ids: number[]) => {
    const reply = new GetRankByAreaIdR_Qualifying_S2C();
    for (const id of ids.slice(0, 4)) reply.rankThumbsUpRecordMap.add(id, 10 + id);
    line.receive(reply, { ranks: ranks(...ids) }, [area]);
  };

  it('requests an area once a minute', async () => {
    const onRanks = vi.fn();
    store.addListener(QualifyingAreaRankDataReturn, onRanks);
    store.getQualifyingAreaRankData(2);
    answer(2, 11);
    store.getQualifyingAreaRankData(2);
    expect([line.requests('GetRankByAreaId').length, onRanks.mock.calls.length]).toEqual([1, 2]);
    await clock.advance(61_000);
    store.getQualifyingAreaRankData(2);
    expect(line.requests('GetRankByAreaId')).toHaveLength(2);
    store.removeListener(QualifyingAreaRankDataReturn, onRanks);
  });

  it('has a tab for each area, also for areas that arrive later, and counts a like in its area', async () => {
    receiveInfo({ level: 4 }, 0);
    await show(QualifyHonourRankView, { area: 2 }, UILayerType.FullScreen);
    receiveInfo({ level: 4 }, 3);
    await clock.advance(100);
    expect(find('tabBar').children.filter(({ active }) => active)).toHaveLength(3);
    answer(1, 11, 12, 13, 14);
    await clock.advance(100);
    // The first button of this name belongs to the player on the second place.
    tap('addGroup');
    expect(line.requests('ThumbsUpPlayer')[0]?.[1]).toEqual({ playerId: 12, times: 1 });

    const reply = new ThumbsUpPlayerR_Qualifying_S2C();
    reply.thumbsUpRecord.add(12, 1);
    reply.rankThumbsUpRecordMap.add(12, 22);
    const onLike = vi.fn();
    store.addListener(AddInfoProxy, onLike);
    line.receive(reply, {}, [1]);
    await clock.advance(100);
    expect([onLike.mock.calls.length, store.getAddNum(), store.checkHasAddPlayerById(12)]).toEqual([
      1,
      1,
      true,
    ]);
    expect([find('secondNode').find('goldThumb')?.active, textOf('addLb_tips')]).toEqual([
      true,
      '今日可点赞次数：4/5',
    ]);
    store.removeListener(AddInfoProxy, onLike);

    // The next day's record has no likes.
    receiveInfo({ level: 4 }, 3);
    await clock.advance(100);
    expect(find('secondNode').find('goldThumb')?.active).toBe(false);
  });

  it('takes likes for several players in quick succession, one for each', () => {
    const before = store.requestedPraises;
    for (const id of [21, 22, 21]) store.praise(id, 1);
    const liked = line.requests('ThumbsUpPlayer').map(([, message]) => message);
    expect(liked).toEqual([21, 22].map((playerId) => ({ playerId, times: 1 })));
    expect(store.requestedPraises - before).toBe(2);
  });

  it('shows the cached players when it opens again', async () => {
    receiveInfo({ level: 4 }, 2);
    await show(QualifyHonourRankView, { area: 1 }, UILayerType.FullScreen);
    await clock.advance(100);
    answer(1, 11, 12);
    UIMgr.Ins.close(QualifyHonourRankView, false);
    await show(QualifyHonourRankView, { area: 1 }, UILayerType.FullScreen);
    await clock.advance(100);
    expect(line.requests('GetRankByAreaId')).toHaveLength(1);
    const thirdName = () => find('thirdNode').find('playerName')?.getComponent(Label)?.string;
    expect([find('secondNode').find('addGroup')?.active, thirdName()]).toEqual([true, '虚位以待']);
    tap('nextBtn');
    await clock.advance(100);
    const isShown = find('secondNode').find('addGroup')?.active;
    expect([isShown, thirdName()], 'in an area that is still loading').toEqual([false, '']);
  });
});
