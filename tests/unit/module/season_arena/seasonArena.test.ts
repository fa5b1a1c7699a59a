import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { EntranceTimeLO } from '#config/table/guide';
import { ServerClock } from '#core/utils/time/ServerClock';
import { GameSprite } from '#extension/game/GameSprite';
import type { RequestWaiter } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { sampleBattle } from '#module/battle/sampleBattle';
import { CommonBuyTimesPanel, CommonStageInfoView } from '#module/common/views';
import { PlayerModule } from '#module/player/PlayerModule';
import { periodLeft, seasonLeft } from '#module/season_arena/arenaHours';
import { SeasonArenaModule } from '#module/season_arena/SeasonArenaModule';
import { SeasonArenaBattleRecordView, SeasonArenaMainView } from '#module/season_arena/views';
import { ServerArenaModule } from '#module/serverArena/ServerArenaModule';
import { Protocol } from '#proxy/define/Protocol';
import { SyncItemMoneyP_Bag_S2C } from '#proxy/proto/BagProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import {
  BaseInfo_GameDef_S2C,
  BattleRecord_GameDef_S2C,
  Hero_GameDef_S2C,
  SClientReward_GameDef_S2C,
  SReward_GameDef_S2C,
} from '#proxy/proto/GameDefProto';
import { PublicPlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { Currency } from '#proxy/proto/PropertyProto';
import {
  BattleExtInfo_SeasonArena_S2C,
  Challenge_SeasonArena_C2S,
  ChallengeR_SeasonArena_S2C,
  ChalPlayer_SeasonArena_S2C,
  GetBattleRecordR_SeasonArena_S2C,
  GetSeasonArenaInfoR_SeasonArena_S2C,
  RefreshR_SeasonArena_S2C,
  SeasonArenaInfo_SeasonArena_S2C,
} from '#proxy/proto/SeasonArenaProto';
import { companions } from '#rules/growth/companions';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { Item } from '#tables/game/codes';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, tapAt, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const BATTLE = BattleType.EBattleTypeSeasonArena;
const store = SeasonArenaModule.Ins;
let line: FakeLine;

const baseInfoOf = (playerId: number) =>
  Object.assign(new BaseInfo_GameDef_S2C(), { playerId, name: `player${playerId}`, level: 1, fightCap: 900 });
const info = (dailyCount: number) =>
  Object.assign(new SeasonArenaInfo_SeasonArena_S2C(), { rank: 12, grade: 1000, dailyCount });
const opponents = (...ids: number[]) =>
  List.from(
    ids.map((id) =>
      Object.assign(new ChalPlayer_SeasonArena_S2C(), { baseInfo: baseInfoOf(id), grade: 1000 + id }),
    ),
  );
const receiveInfo = (dailyCount: number) =>
  line.receive(new GetSeasonArenaInfoR_SeasonArena_S2C(), { info: info(dailyCount) });

beforeAll(() => {
  readGame(main, preload);
  openStage();
  FightModeMgr.Ins.onLoad();
  store.onLoad();
  BagModule.Ins.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7, fightCap: 1000 } as never);
  FightModeMgr.Ins.onEnterGame();
  store.onEnterGame();
  BagModule.Ins.updateItem({ code: Item.ArenaTicket, num: 5 });
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  store.hearing.end();
  store.onExitGame();
  FightModeMgr.Ins.hearing.end();
  FightModeMgr.Ins.onExitGame();
  BattleModule.Ins.onExitGame();
  line.close();
  vi.restoreAllMocks();
});

it('requests record and opponents at login and on a new day, and shows the red dot until the first fight', () => {
  expect([line.requests('GetSeasonArenaInfo').length, store.checkSeasonArenaRed()]).toEqual([1, false]);
  receiveInfo(0);
  expect(store.checkSeasonArenaRed()).toBe(true);
  receiveInfo(1);
  expect(store.checkSeasonArenaRed()).toBe(false);
  FightModeMgr.Ins.onUpdateData();
  expect(line.requests('GetSeasonArenaInfo')).toHaveLength(2);
  store.refresh();
  expect(line.requests('GetSeasonArenaInfo')).toHaveLength(3);
  (line.requests('Refresh').at(-1)![2][0] as RequestWaiter).reply({});
});

it('loads the opponents anew after a fight whose answer was lost, as the server has drawn others', () => {
  const { module, cmd } = Protocol.infoOf(Challenge_SeasonArena_C2S);
  SocketMgr.Ins.unknownResults.add({ module, cmd, c2s: undefined, args: [] });
  line.sent.length = 0;
  FightModeMgr.Ins.onUpdateData();
  expect(line.requests('Refresh')).toHaveLength(1);
});

describe('the clocks of the two arenas', () => {
  const setTime = (day: number, hour: number) =>
    vi.spyOn(ServerClock.Ins, 'serverTime').mockReturnValue(
      // Day 1 is a Monday in local time.
      Date.UTC(2026, 0, 4 + day, hour) / 1000 - ServerClock.Ins.deviceZone,
    );
  const [HOUR, DAY] = [3600, 86_400];
  it.each<
    [string, object[] | undefined, day: number, hour: number, season: number | undefined, open: unknown]
  >([
    ['open all week', [[[0], [23, 59, 59], [1, 2, 3, 4, 5, 6, 7]]], 5, 19, 53 * HOUR, [true, 53 * HOUR]],
    ['on the first of two open days', [[[8], [22], [2, 3]]], 2, 12, 36 * HOUR, [true, 34 * HOUR]],
    ['before the first open day', [[[8], [22], [3, 2]]], 1, 8, DAY + 16 * HOUR, [false, DAY]],
    ['in the night between two open days', [[[8], [22], [2, 3]]], 2, 23, 25 * HOUR, [false, 9 * HOUR]],
    ['after the last open day', [[[8], [22], [2, 3]]], 4, 8, -8 * HOUR, [false, 5 * DAY]],
    ['without a row in the table', undefined, 1, 8, undefined, undefined],
  ])('show the time left %s', (_, timeConfig, day, hour, season, open) => {
    setTime(day, hour);
    vi.spyOn(EntranceTimeLO, 'get').mockReturnValue(timeConfig && ({ timeConfig } as never));
    expect(seasonLeft(Feature.SeasonArena)).toBe(season);
    const period = periodLeft(Feature.ServerArena);
    expect(period && [period.isOpen, period.left]).toEqual(open);
  });
});

describe('a fight', () => {
  const answer = (battleUuid: string) => {
    const extInfo = Object.assign(new BattleExtInfo_SeasonArena_S2C(), {
      battleUuid,
      grade: 12,
      tGrade: -12,
    });
    line.receive(new ChallengeR_SeasonArena_S2C(), { info: info(1), extInfo, chalList: opponents(8) });
  };
  const newBattle = () => {
    const battle = sampleBattle({ battleType: BATTLE });
    return [battle.battleInfo?.uuid ?? '', () => BattleModule.Ins.addNewBattle(battle)] as const;
  };

  it.each([
    ['after the reply', false],
    ['before the reply', true],
  ])('that is skipped opens its result once, with the battle arriving %s', (_, isFirst) => {
    const result = vi.spyOn(BattleMgr.Ins, 'showBattleResulet').mockImplementation(() => {});
    const [uuid, deliverBattle] = newBattle();
    store.isSkipBatle = true;
    if (isFirst) deliverBattle();
    expect(result).not.toHaveBeenCalled();
    answer(uuid);
    if (!isFirst) deliverBattle();
    expect(result.mock.calls).toEqual([[uuid]]);
  });

  it('that is skipped shows its result even if the reply is missing', async () => {
    const result = vi.spyOn(BattleMgr.Ins, 'showBattleResulet').mockImplementation(() => {});
    store.isSkipBatle = true;
    const [uuid, deliverBattle] = newBattle();
    deliverBattle();
    await clock.advance(4000);
    expect(result.mock.calls).toEqual([[uuid]]);
  });

  it('is shown before the player’s record is updated', () => {
    const start = vi.spyOn(BattleMgr.Ins, 'startBattle').mockImplementation(() => {});
    receiveInfo(0);
    const [uuid, deliverBattle] = newBattle();
    deliverBattle();
    answer(uuid);
    expect([start.mock.calls, store.info?.dailyCount]).toEqual([[[BATTLE]], 0]);
    BattleMgr.Ins.endBattle(uuid);
    expect(store.info?.dailyCount).toBe(1);
  });

  it('that is lost brings its gold once, also if the server sends all of the player’s money before its end', () => {
    vi.spyOn(BattleMgr.Ins, 'startBattle').mockImplementation(() => {});
    const [uuid, deliverBattle] = newBattle();
    deliverBattle();
    const clientReward = new SClientReward_GameDef_S2C();
    const money = { type: EntityType.EEntityTypeMoney, code: Currency.EPropertyTypeGold, num: 50 };
    clientReward.money.add(Object.assign(new SReward_GameDef_S2C(), money));
    line.receive(new ChallengeR_SeasonArena_S2C(), { info: info(1), chalList: opponents(8), clientReward });
    line.receive(new SyncItemMoneyP_Bag_S2C(), { playerMoney: { money: [0, 150] } });
    BattleMgr.Ins.endBattle(uuid);
    expect(WalletModule.Ins.getCurrency(Currency.EPropertyTypeGold)).toBe(150);
  });

  it('starts from the opponent’s team, or at once when skipped; without a ticket, some are offered', async () => {
    line.receive(new RefreshR_SeasonArena_S2C(), { chalList: opponents(8, 9) });
    await show(SeasonArenaMainView, undefined, UILayerType.FullScreen);
    await vi.waitFor(async () => {
      await clock.advance(50);
      find('challengeBtn');
    });
    // The records, tapped just before, are still loading.
    UIMgr.Ins.open(SeasonArenaBattleRecordView, UILayerType.View);
    tap('challengeBtn');
    const [, message, args] = line.requests('GetPublicPlayer').at(-1) ?? ['', {}, []];
    expect([message, line.requests('Challenge').length]).toEqual([
      { playerId: 8, moduleId: Feature.SeasonArena },
      0,
    ]);
    const publicPlayer = Object.assign(new PublicPlayerInfo_PlayerInfo_S2C(), {
      baseInfo: baseInfoOf(8),
      heroList: List.of(Object.assign(new Hero_GameDef_S2C(), { pos: 1, code: companions()[0], level: 4 })),
    });
    PlayerModule.Ins.onPublicPlayerInfoR(publicPlayer, args);
    await vi.waitFor(async () => {
      await clock.advance(50);
      expect(UIMgr.Ins.getView(CommonStageInfoView)?.isInit).toBe(true);
    });
    // The opponents' rows have a button with the same name.
    const begin = UIMgr.Ins.getView(CommonStageInfoView)?.root.find('challengeBtn');
    Object.assign(begin ?? {}, { name: 'begin' });
    // A reconnect draws other opponents while the team shows.
    line.receive(new RefreshR_SeasonArena_S2C(), { chalList: opponents(9) });
    tap('begin');
    expect(line.requests('Challenge')).toEqual([]);
    line.receive(new RefreshR_SeasonArena_S2C(), { chalList: opponents(8, 9) });
    await clock.advance(500);
    PlayerModule.Ins.onPublicPlayerInfoR(publicPlayer, args);
    await clock.advance(500);
    tap('begin');
    expect(line.requests('Challenge').map(([, message]) => message)).toEqual([{ targetId: 8 }]);
    // The request is still unanswered.
    store.isSkipBatle = true;
    tap('challengeBtn');
    expect(line.requests('Challenge')).toHaveLength(1);
    (line.requests('Challenge')[0][2][0] as RequestWaiter).reply({});
    tap('challengeBtn');
    expect(line.requests('Challenge')).toHaveLength(2);
    BagModule.Ins.updateItem({ code: Item.ArenaTicket, num: 0 });
    tap('challengeBtn');
    expect([line.requests('Challenge').length, UIMgr.Ins.isOpen(CommonBuyTimesPanel)]).toEqual([2, true]);
    // A team that arrives now doesn't open above the other panel.
    PlayerModule.Ins.onPublicPlayerInfoR(publicPlayer, args);
    expect(UIMgr.Ins.isOpen(CommonStageInfoView)).toBe(false);
  });

  it('by another player changes the place on the page, too: within a minute, or once a list shows it', async () => {
    line.receive(new RefreshR_SeasonArena_S2C(), { chalList: opponents(7) });
    await show(SeasonArenaMainView, undefined, UILayerType.FullScreen);
    await vi.waitFor(async () => {
      await clock.advance(50);
      find('rankBtn');
    });
    line.sent.length = 0;
    await clock.advance(60_000);
    expect(line.requests('GetSeasonArenaInfo')).toHaveLength(1);
    vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
    for (const button of ['rankBtn', 'rewardBtn', 'recordBtn']) {
      line.sent.length = 0;
      tap(button);
      expect(line.requests('GetSeasonArenaInfo'), button).toHaveLength(1);
    }
  });

  it('waits for the opponent’s team, and without a connection the player is told why', async () => {
    line.receive(new RefreshR_SeasonArena_S2C(), { chalList: opponents(7) });
    await show(SeasonArenaMainView, undefined, UILayerType.FullScreen);
    await vi.waitFor(async () => {
      await clock.advance(50);
      find('challengeBtn');
    });
    const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'onBlocked').mockReturnValue();
    vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(false);
    await clock.advance(1000);
    tapAt(find('challengeBtn').toWorld({ x: 0, y: 0 }), clock.now() / 1000);
    expect([line.requests('GetPublicPlayer').length, tell.mock.calls]).toEqual([1, [[true]]]);
  });

  it('that is skipped isn’t followed by one against the next opponent after a double tap', async () => {
    line.receive(new RefreshR_SeasonArena_S2C(), { chalList: opponents(8) });
    store.isSkipBatle = true;
    await show(SeasonArenaMainView, undefined, UILayerType.FullScreen);
    await vi.waitFor(async () => {
      await clock.advance(50);
      find('challengeBtn');
    });
    const challenged = async (pause: number) => {
      await clock.advance(pause);
      const place = find('challengeBtn').toWorld({ x: 0, y: 0 });
      tapAt(place, clock.now() / 1000);
      await clock.advance(50);
      return line.requests('Challenge').map(([, message]) => message);
    };
    expect(await challenged(1000)).toEqual([{ targetId: 8 }]);
    line.receive(new ChallengeR_SeasonArena_S2C(), { info: info(1), chalList: opponents(9) });
    (line.requests('Challenge')[0][2][0] as RequestWaiter).reply({});
    await clock.advance(50);
    expect(await challenged(0)).toEqual([{ targetId: 8 }]);
    expect(await challenged(500)).toEqual([{ targetId: 8 }, { targetId: 9 }]);
  });
});

it.each<[string, boolean, result: number, left: string[], scale: number]>([
  ['won as the attacker', true, 1, ['shengli', '+12'], 1],
  ['lost as the attacker', true, 2, ['shibai', '+12'], -1],
  ['beaten by the attacker', false, 1, ['shibai', '-12'], -1],
  ['defended', false, 2, ['shengli', '-12'], 1],
  ['drawn', true, 3, ['', '+12'], 1],
])('a record shows the player on the left: %s', async (_, isMine, result, [won, change], scale) => {
  await show(SeasonArenaBattleRecordView);
  const ids = isMine ? [7, 9] : [9, 7];
  const record = Object.assign(new BattleRecord_GameDef_S2C(), {
    battleUuid: 'a',
    battleDt: 1_767_600_000,
    result,
    attackBaseInfo: baseInfoOf(ids[0]),
    defenceBaseInfo: baseInfoOf(ids[1]),
    attackKeyStr: '{"rKey":1012,"pKey":1000}',
    defenceKeyStr: '{"rKey":988,"pKey":1000}',
  });
  line.receive(new GetBattleRecordR_SeasonArena_S2C(), { records: List.of(record) });
  await clock.advance(100);
  expect(['name_lb_l', 'name_lb_r'].map(textOf)).toEqual(['player7', 'player9']);
  expect(textOf('integral_lb_l')).toContain(`(${change})`);
  expect(find('leftResultImg').getComponent(GameSprite)?.source).toBe(
    won && `season_arena/ui/ui/gj_img_${won}`,
  );
  expect(find('itemBg').scaleX).toBe(scale);
  tap('detail_Btn');
  expect(line.requests('BattlePlayBack')).toHaveLength(1);
});

describe('the tab of the other arena', () => {
  const locked = { allow: false, isCurLevelUnlock: false, ext: { tips: '通关第150关解锁' } };
  const background = () => find('bgImg').getComponent(GameSprite)?.source;
  const tapOtherTab = () => {
    const [, other] = find('tab_bar').children.filter(({ active }) => active);
    tapAt(other.toWorld());
  };
  const toast = vi.fn();
  beforeEach(async () => {
    toast.mockClear();
    vi.spyOn(PopMgr.Ins, 'show').mockImplementation(toast);
    await show(SeasonArenaMainView, { subViewType: 1 }, UILayerType.FullScreen);
    await clock.advance(500);
  });
  afterEach(() => ServerArenaModule.Ins.onExitGame());

  it('shows a toast to players without access, who stay on this page', () => {
    expect(toast).not.toHaveBeenCalled();
    tapOtherTab();
    expect(toast.mock.lastCall?.[0]).toContain('前300名');
    vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue(locked);
    tapOtherTab();
    expect(toast.mock.lastCall?.[0]).toBe('通关第150关解锁');
    expect(background()).toContain('kfjjc_bg_lan');
  });

  it('shows the end of its season also to players without access', async () => {
    ServerArenaModule.Ins.inWar = false;
    await clock.advance(1000);
    expect(textOf('countDownTimeTips1')).toBe('赛季倒计时:');
    vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue(locked);
    await clock.advance(1000);
    expect(textOf('countDownTimeTips1')).toBe('赛季倒计时:');
  });

  it('opens the other page, from which a link to this arena leads back, such as that of its tickets', async () => {
    ServerArenaModule.Ins.inWar = true;
    tapOtherTab();
    expect(background()).toContain('kfjjc_bg_zi');
    await show(CommonBuyTimesPanel, { moduleId: Feature.SeasonArena, hasBuyNum: 0 });
    JumpMgr.Ins.jumpTo(Feature.SeasonArena);
    expect([background(), UIMgr.Ins.isOpen(CommonBuyTimesPanel)]).toEqual([
      expect.stringContaining('kfjjc_bg_lan'),
      false,
    ]);
  });
});
