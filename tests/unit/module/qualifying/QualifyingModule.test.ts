import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { ConstLO } from '#config/table/ConstLO';
import { QualifyingLevelLO } from '#config/table/ladder';
import { ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { MomentMgr } from '#framework/view/MomentMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import { QualifyingStage } from '#module/qualifying/QualifyingEnum';
import { QualifyingModule, QualifyingModuleEventType } from '#module/qualifying/QualifyingModule';
import { QualifyingUtils } from '#module/qualifying/QualifyingUtils';
import {
  QualifyHonourRankView,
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
const asked = (name: string) => line.sent.filter(([request]) => request === name);

const told = (values: Partial<SPlayer_Qualifying_S2C>) =>
  Object.assign(new SPlayer_Qualifying_S2C(), { season: 3, cBattleTimes: 5, ...values });
const tell = (values: Partial<SPlayer_Qualifying_S2C>, areas = 4) =>
  line.receive(new GetClientInfoR_Qualifying_S2C(), { player: told(values), areaId: 1, areas });

const somebody = (playerId: number) =>
  Object.assign(new BaseInfo_GameDef_S2C(), { playerId, name: `player${playerId}`, level: 1 });
const match = (values: Partial<BattleRecord_GameDef_S2C> = {}) =>
  Object.assign(new BattleRecord_GameDef_S2C(), {
    battleUuid: 'm1',
    battleDt: 1_767_600_000,
    result: 1,
    attackBaseInfo: somebody(7),
    defenceBaseInfo: somebody(8),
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
    ['before the first one', [0, 7, 1], -1, Unopen, 0, 0],
    ['from midnight of its day', [0, 7, 1], 0, Open, 7, 0],
    ['its last day', [0, 7, 1], 6, Open, 1, 0],
    ['the rest', [0, 7, 1], 7, WaitOpen, 0, 1],
    ['the next one', [0, 7, 1], 8, Open, 7, 0],
    ['without a rest', [0, 14, 0], 14, Open, 14, 0],
    ['of no days', [0, 0, 0], 3, Unopen, 0, 0],
    ['that nobody has written down', undefined, 3, Unopen, 0, 0],
  ])('%s', (_, row, day, stage, end, next) => {
    const midnight = new ServerDate(TimerManager.getServerTime(false)).at([0]);
    // The first season is told by any hour of its day.
    const shift = TimerManager.getServerTime() - TimerManager.getServerTime(false);
    const origin = midnight - day * DAY + 15 * 3600 + shift;
    const constValue = row && JSON.stringify([origin, ...row.slice(1)]);
    vi.spyOn(ConstLO, 'get').mockReturnValue(constValue ? ({ constValue } as never) : undefined);
    vi.spyOn(TimerManager, 'getServerTime').mockReturnValue(midnight);
    const info = QualifyingUtils.getQualifyingOpenInfo();
    expect(info).toMatchObject({ stage, leftEndTime: end * DAY, leftNextOpenTime: next * DAY });
    line.sent.length = 0;
    store.askForInfo();
    expect(asked('GetClientInfo')).toHaveLength(stage === Open ? 1 : 0);
  });
});

it('names levels, also above the table', () => {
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

describe('a match', () => {
  it('is asked for once; what the server says of it, or nothing, reaches whoever waits', () => {
    tell({ level: 4 });
    const failed = vi.fn();
    store.addListener(MatchFail, failed);
    const answer = (err: number) => {
      const [, , args] = asked('StartMatch').at(-1) ?? ['', 0, []];
      line.receive(new StartMatchR_Qualifying_S2C(), { err }, args);
      (args[0] as RequestWaiter).fail({ reason: 'refused', err });
    };
    store.startMatch();
    store.startMatch();
    expect(asked('StartMatch')).toHaveLength(1);
    answer(5);
    expect([failed.mock.calls.length, asked('GetClientInfo').length]).toEqual([1, 0]);
    store.startMatch();
    (asked('StartMatch')[1][2][0] as RequestWaiter).fail({ reason: 'timeout' });
    // The server may have begun it all the same.
    expect([failed.mock.calls.length, asked('GetClientInfo').length]).toEqual([2, 1]);
    store.removeListener(MatchFail, failed);
  });

  it('keeps the record from before it, asks once for the new one, and begins once', async () => {
    tell({ level: 4 });
    const before = store.info;
    line.receive(new StartMatchR_Qualifying_S2C(), { battleRecord: match() });
    expect([...(store.info?.battleRecordL ?? [])]).toHaveLength(1);
    expect([store.oldInfo === before, asked('GetClientInfo').length]).toEqual([true, 1]);
    const fight = vi.spyOn(BattleMgr.Ins, 'afterBattle').mockImplementation(() => {});
    tell({ level: 5 });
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

  it('leaves nobody on its screen without an answer, or without a battle', async () => {
    tell({ level: 4 });
    await show(QualifyingMatchView);
    (asked('StartMatch')[0][2][0] as RequestWaiter).fail({ reason: 'timeout' });
    await clock.advance(1000);
    expect(UIMgr.Ins.isOpen(QualifyingMatchView)).toBe(false);
    await show(QualifyingMatchView);
    line.receive(new StartMatchR_Qualifying_S2C(), { battleRecord: match() }, asked('StartMatch')[1][2]);
    (asked('StartMatch')[1][2][0] as RequestWaiter).reply({});
    await clock.advance(14_000);
    expect(UIMgr.Ins.isOpen(QualifyingMatchView)).toBe(false);
  });

  const watched = () =>
    BattleModule.Ins.dispatchEvent(BattleModuleEventType.BattleViewClose, { battleType: BATTLE } as never);

  it.each<[string, Partial<SPlayer_Qualifying_S2C>, isOpen: boolean, isLate: boolean, shown: boolean]>([
    ['a rise shows', { level: 5 }, false, false, true],
    ['a fall too', { level: 3 }, false, false, true],
    ['also when its news comes late', { level: 5 }, false, true, true],
    ['the same level doesn’t', { level: 4 }, false, false, false],
    ['the ladder’s own screen shows it by itself', { level: 5 }, true, false, false],
    ['a new season is no fall', { level: 1, season: 4 }, false, false, false],
  ])('%s', async (_, after, isOpen, isLate, shown) => {
    const moment = vi.spyOn(MomentMgr.Ins, 'show').mockImplementation(() => {});
    tell({ level: 4 });
    if (isOpen) await show(QualifyingMainView, undefined, UILayerType.FullScreen);
    line.receive(new StartMatchR_Qualifying_S2C(), { battleRecord: match() });
    if (!isLate) tell(after);
    watched();
    if (isLate) tell(after);
    watched();
    expect(moment).toHaveBeenCalledTimes(shown ? 1 : 0);
  });

  it('stands in the records with the player on the left, however it began and ended', async () => {
    tell({
      level: 4,
      battleRecordL: List.from([
        match({ attackBaseInfo: somebody(9), defenceBaseInfo: somebody(7), result: 2 }),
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
    expect(asked('BattlePlayBack')).toHaveLength(1);
  });
});

describe('the honour hall', () => {
  const ranks = (...ids: number[]) =>
    List.from(
      ids.map((id, i) =>
        Object.assign(new CommonRankItem_GameDef_S2C(), {
          rank: i + 1,
          key: 20,
          playerBaseInfo: somebody(id),
        }),
      ),
    );
  const answer = (area: number, ...ids: number[]) => {
    const reply = new GetRankByAreaIdR_Qualifying_S2C();
    for (const id of ids.slice(0, 4)) reply.rankThumbsUpRecordMap.add(id, 10 + id);
    line.receive(reply, { ranks: ranks(...ids) }, [area]);
  };

  it('asks for an area once a minute, and tells of one that cannot be had', async () => {
    const heard = vi.fn();
    store.addListener(QualifyingAreaRankDataReturn, heard);
    store.getQualifyingAreaRankData(2);
    answer(2, 11);
    store.getQualifyingAreaRankData(2);
    expect([asked('GetRankByAreaId').length, heard.mock.calls.length]).toEqual([1, 2]);
    await clock.advance(61_000);
    store.getQualifyingAreaRankData(2);
    const [, , args] = asked('GetRankByAreaId')[1];
    (args[1] as RequestWaiter).fail({ reason: 'timeout' });
    expect(heard.mock.lastCall?.[1]).toEqual([2, undefined]);
    store.removeListener(QualifyingAreaRankDataReturn, heard);
  });

  it('has a tab for each area, also for those that are told later, and counts a thumb where it was given', async () => {
    tell({ level: 4 }, 0);
    await show(QualifyHonourRankView, { area: 2 }, UILayerType.FullScreen);
    tell({ level: 4 }, 3);
    await clock.advance(100);
    expect(find('tabBar').children.filter(({ active }) => active)).toHaveLength(3);
    answer(1, 11, 12, 13, 14);
    await clock.advance(100);
    // The second one’s step stands first.
    tap('addGroup');
    expect(asked('ThumbsUpPlayer')[0]?.[1]).toEqual({ playerId: 12, times: 1 });

    const reply = new ThumbsUpPlayerR_Qualifying_S2C();
    reply.thumbsUpRecord.add(12, 1);
    reply.rankThumbsUpRecordMap.add(12, 22);
    const praised = vi.fn();
    store.addListener(AddInfoProxy, praised);
    line.receive(reply, {}, [1]);
    await clock.advance(100);
    expect([praised.mock.calls.length, store.getAddNum(), store.checkHasAddPlayerById(12)]).toEqual([
      1,
      1,
      true,
    ]);
    expect([find('secondNode').find('goldThumb')?.active, textOf('addLb_tips')]).toEqual([
      true,
      '今日可点赞次数：4/5',
    ]);
    store.removeListener(AddInfoProxy, praised);

    // A new day.
    tell({ level: 4 }, 3);
    await clock.advance(100);
    expect(find('secondNode').find('goldThumb')?.active).toBe(false);
  });

  it('shows who is known already when it opens again', async () => {
    tell({ level: 4 }, 2);
    await show(QualifyHonourRankView, { area: 1 }, UILayerType.FullScreen);
    await clock.advance(100);
    answer(1, 11, 12);
    UIMgr.Ins.close(QualifyHonourRankView, false);
    await show(QualifyHonourRankView, { area: 1 }, UILayerType.FullScreen);
    await clock.advance(100);
    expect(asked('GetRankByAreaId')).toHaveLength(1);
    expect(find('secondNode').find('addGroup')?.active).toBe(true);
  });
});
