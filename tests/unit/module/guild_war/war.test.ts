import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { BaseItem } from '#component/ui/item/BaseItem';
import { HeroDermaLO, HeroLO } from '#config/table/heroes';
import { ServerClock } from '#core/utils/time/ServerClock';
import { GameSprite } from '#extension/game/GameSprite';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { HeroFormationView } from '#module/formation/views';
import { GuildModule, GuildModuleEventType } from '#module/guild/GuildModule';
import { duelState } from '#module/guild_war/duelPoints';
import { GuildWarModule } from '#module/guild_war/GuildWarModule';
import { noteSeen, unseenResult } from '#module/guild_war/seenResults';
import { GuildWarEventType } from '#module/guild_war/types/GuildWarEventType';
import { GuildWarBattleStatus as Status } from '#module/guild_war/types/GuildWarType';
import {
  GuildWarAdvNoticeView,
  GuildWarBattleStartView,
  GuildWarFightInfoView,
  GuildWarFormationShowView,
  GuildWarMain2View,
  GuildWarResultView,
  GuildWarSelectRocketView,
} from '#module/guild_war/views';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { PlayerModule } from '#module/player/PlayerModule';
import { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { GuildDetail_Guild_S2C, WarPhase } from '#proxy/proto/GuildProto';
import {
  type BattleRecord_GuildWar_S2C,
  GetAllRoundStatusDtR_GuildWar_S2C,
  GetBattleListR_GuildWar_S2C,
  GetBattleRecordR_GuildWar_S2C,
  GetGuildWarInfoR_GuildWar_S2C,
  GetMvpInfoR_GuildWar_S2C,
} from '#proxy/proto/GuildWarProto';
import { clock } from '#runtime/Clock';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const store = GuildWarModule.Ins;
/** Seconds of each phase. */
const PHASE_LENGTH = 100;
const [WON, LOST, DRAWN] = [1, 2, 3];
let line: FakeLine;
let toasts: string[];
/** Server time at which the league begins, in seconds. */
let start: number;

const countRequests = (name: string) => line.requests(name).length;
const now = () => ServerClock.Ins.serverTime();
const pass = (seconds: number) => clock.advance(seconds * 1000);
const guildInfo = (id: number, fightCap = 0) =>
  Object.assign(new GuildBaseInfo_GameDef_S2C(), { id, name: `guild${id}`, fightCap });

/** Receives the phases of two rounds. Only the first round has those of the entry. */
function receivePhases(): void {
  let dt = start;
  const phases = (first: WarPhase) =>
    [0, 1, 2, 3, 4, 5, 6, 7].slice(first).map((status) => {
      dt += PHASE_LENGTH;
      return { status, startDt: dt - PHASE_LENGTH, endDt: dt };
    });
  const roundDts = [WarPhase.Close, WarPhase.GuildMatch].map((first, i) => ({
    roundNum: i + 1,
    sInfos: phases(first),
  }));
  line.receive(new GetAllRoundStatusDtR_GuildWar_S2C(), { roundDts });
}

function receiveInfo({ zone = 1, isIn = true, isEnrolled = false, lastEnroll = {} } = {}): void {
  line.receive(new GetGuildWarInfoR_GuildWar_S2C(), {
    self: isIn ? { guild: guildInfo(5), routes: [], selfEnrolled: isEnrolled } : undefined,
    opponent: { guild: guildInfo(6), routes: [] },
    zoneInfo: { id: zone, startDt: start, endDt: start + 14 * PHASE_LENGTH, warType: 0 },
    lastEnroll,
  });
}

/** Receives a league that is `seconds` into this phase. */
function enterPhase(round: 1 | 2, phase: WarPhase, seconds = 1): void {
  start = now() - seconds - PHASE_LENGTH * (round === 1 ? phase : 6 + phase);
  receivePhases();
  receiveInfo();
}

const receiveRecords = (duels: number) => {
  const { startDt } = store.getCurPhaseInfo();
  const records = Array.from({ length: duels }, (_, i) => ({
    challenger: 1,
    beChallenger: 2,
    result: WON,
    battleDt: startDt + 10 * (i + 1),
  }));
  const roads = [1, 2, 3].map((index) => ({ index, result: WON, records: index === 1 ? records : [] }));
  line.receive(new GetBattleRecordR_GuildWar_S2C(), { records: roads, baseInfos: [] });
};

beforeAll(() => {
  readGame(main, preload);
  openStage();
  store.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  toasts = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(text));
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7 } as never);
  vi.spyOn(GuildModule.Ins, 'playerGuild', 'get').mockReturnValue({ guildId: 5, position: 10 } as never);
  noteSeen({ round: 0, startDt: 0, isOpen: true });
  store.onEnterGame();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  line.close();
  store.hearing.end();
  store.onExitGame();
  vi.restoreAllMocks();
});

it('requests the records of a battle until they arrive, and ends a road only after its last duel', async () => {
  const states = () => [1, 2].map((route) => store.getRouteStatueByRouteIndex(route));
  enterPhase(1, WarPhase.Battle, 20);
  expect(states()).toEqual([Status.Waiting, Status.Waiting]);
  // The first answer is lost, the second one comes before there are records.
  await pass(3);
  states();
  line.receive(new GetBattleRecordR_GuildWar_S2C(), { records: [] });
  await pass(3);
  expect(states()).toEqual([Status.Waiting, Status.Waiting]);
  expect(countRequests('GetBattleRecord')).toBe(3);
  receiveRecords(4);
  expect(states()).toEqual([Status.Fighting, Status.FightEnd]);
  await pass(20);
  expect(states()).toEqual([Status.FightEnd, Status.FightEnd]);
  await pass(200);
  expect([store.getCurPhaseInfo().status, ...states()]).toEqual([
    WarPhase.Relax,
    Status.FightEnd,
    Status.FightEnd,
  ]);

  await pass(357);
  expect([store.getCurPhaseInfo().status, store.myRecords, states()]).toEqual([
    ...[WarPhase.Battle, []],
    [Status.Waiting, Status.Waiting],
  ]);
  receiveRecords(4);
  await pass(7);
  expect(states()[0]).toBe(Status.Fighting);
});

it('offers the sign-up whichever comes first, the timetable or the guild’s state', () => {
  start = now() - 1 - PHASE_LENGTH * WarPhase.Adjust;
  const canEnrollAfter = (...answers: (() => void)[]) => {
    store.onExitGame();
    for (const answer of answers) answer();
    return store.canEnroll;
  };
  const receiveLastLeague = () => {
    start -= 14 * PHASE_LENGTH;
    receivePhases();
    start += 14 * PHASE_LENGTH;
  };
  const receiveNextLeague = () => {
    start += 14 * PHASE_LENGTH;
    receiveInfo();
    start -= 14 * PHASE_LENGTH;
  };
  expect([
    canEnrollAfter(receivePhases, receiveInfo),
    canEnrollAfter(receiveInfo, receivePhases),
    canEnrollAfter(receiveLastLeague, receiveInfo, receivePhases),
    // The guild's league has yet to begin.
    canEnrollAfter(receivePhases, receiveNextLeague),
  ]).toEqual([true, true, true, false]);
});

it('keeps the war’s screen open between two phases whose times leave a gap', async () => {
  enterPhase(1, WarPhase.Adjust, 97);
  const sInfos = [WarPhase.Adjust, WarPhase.LockTeam].map((status, i) => {
    const startDt = now() - 97 + i * PHASE_LENGTH;
    return { status, startDt, endDt: startDt + PHASE_LENGTH - 2 };
  });
  line.receive(new GetAllRoundStatusDtR_GuildWar_S2C(), { roundDts: [{ roundNum: 1, sInfos }] });
  await show(GuildWarMain2View);
  await pass(2);
  expect(textOf('cur_phase_lb')).toBe('当前报名布阵阶段进行中');
});

/** Lets time pass while the page is hidden. */
async function hide(seconds: number): Promise<void> {
  clock.pauseFrames(true);
  await pass(seconds);
  clock.pauseFrames(false);
  await pass(2);
}

it('offers the sign-up also to a player whose page was hidden for a whole round', async () => {
  vi.spyOn(GuildModule.Ins, 'isJoinGuild').mockReturnValue(true);
  GuildModule.Ins.dispatchEvent(GuildModuleEventType.GuildPlayerGuildUpdate);
  enterPhase(1, WarPhase.Adjust);
  receiveInfo({ isEnrolled: true });
  const asked = countRequests('GetGuildWarInfo');
  await hide(6 * PHASE_LENGTH);
  expect(countRequests('GetGuildWarInfo')).toBe(asked + 1);
  receiveInfo();
  expect(store.canEnroll).toBe(true);
});

it('shows the next battle also after the page was hidden from one to the other', async () => {
  enterPhase(1, WarPhase.Battle, 60);
  receiveRecords(1);
  await show(GuildWarMain2View);
  const theirTower = () => find('tower_Top_r').find('image')?.getComponent(GameSprite)?.source;
  await pass(1);
  const ruin = theirTower();
  await hide(6 * PHASE_LENGTH - 50);
  expect(store.getCurPhaseInfo().status).toBe(WarPhase.Battle);
  receiveRecords(4);
  await pass(1);
  expect(theirTower()).not.toBe(ruin);
});

it('after its last round a league is closed, and its results are gone when the next one begins', () => {
  enterPhase(2, WarPhase.Relax, 99);
  const { endDt } = store.getCurPhaseInfo();
  expect(store.getCurPhaseInfoByTime(endDt + 10)).toMatchObject({ status: WarPhase.Close, startDt: endDt });
  start = endDt;
  receivePhases();
  expect([store.roundBattleInfos.length, store.isGameStart()]).toEqual([0, true]);
});

it('shows the own guild on the left, and reports the best fighters only for a known request', () => {
  enterPhase(1, WarPhase.Account);
  const battle = { left: { guildId: 6, score: 1 }, right: { guildId: 5, score: 2 }, result: LOST };
  line.receive(new GetBattleListR_GuildWar_S2C(), {
    guildInfos: [guildInfo(6)],
    roundBattleInfos: [{ round: 1, battleInfos: [battle] }],
  });
  expect(store.getMyGuildBattleInfo()).toMatchObject({ left: { guildId: 5, score: 2 }, result: WON });
  const onMvpInfo = vi.fn();
  store.addListener(GuildWarEventType.MvpInfoUpdate, onMvpInfo);
  line.receive(new GetMvpInfoR_GuildWar_S2C(), { baseInfos: [] });
  line.receive(new GetMvpInfoR_GuildWar_S2C(), { baseInfos: [] }, [{ round: 1, guildId: 6 }]);
  expect(onMvpInfo.mock.calls.map(([, values]) => values)).toEqual([[1, 6, []]]);
});

it.each([
  // Results of our side at 10, 20, … seconds; the current second; points left; the result that shows
  ['no duel has ended yet', [WON], 5, [12, 9], undefined],
  ['a result shows before it costs points', [WON], 10, [12, 9], WON],
  ['a victory costs one point, a defeat all that are left', [WON, LOST], 21, [9, 5], LOST],
  ['after three victories the next fighter has three points again', [LOST, LOST, LOST, WON], 41, [2, 3], WON],
  ['a draw costs both sides one point', [DRAWN, LOST], 21, [9, 7], LOST],
] as const)('points: %s', (_, results, time, points, result) => {
  const records = results.map((outcome, i) => ({
    challenger: 1,
    beChallenger: 2,
    result: outcome,
    battleDt: 10 * (i + 1),
  })) as unknown as BattleRecord_GuildWar_S2C[];
  const state = duelState([4, 3], records, time, (id) => id === 1);
  expect([state.points, state.fighters, state.result]).toEqual([points, [1, 2], result]);
});

it('shows each result once: after its battle, or before the next one', () => {
  const due = () => unseenResult()?.round;
  enterPhase(1, WarPhase.Adjust);
  expect(due()).toBeUndefined();
  enterPhase(1, WarPhase.Battle, 20);
  receiveRecords(4);
  expect(due()).toBeUndefined();
  enterPhase(2, WarPhase.Adjust);
  expect(due()).toBe(1);
  noteSeen(unseenResult() as never);
  expect(due()).toBeUndefined();
  enterPhase(2, WarPhase.Account);
  expect(due()).toBe(2);
  noteSeen(unseenResult() as never);
  // The same round of another league.
  enterPhase(2, WarPhase.Relax, 50);
  expect(due()).toBe(2);
});

it.each([
  [5, true],
  [8, false],
])('promises the rewards of guild 5 to a player who has signed up for guild %i: %s', (guildId, isTold) => {
  vi.spyOn(GuildModule.Ins, 'isJoinGuild').mockReturnValue(true);
  GuildModule.Ins.dispatchEvent(GuildModuleEventType.GuildPlayerGuildUpdate);
  enterPhase(1, WarPhase.Account);
  receiveInfo({ lastEnroll: { dt: now() - 3 * PHASE_LENGTH, guildId } });
  // Player 7, expelled from guild 8 after signing up, has fought against guild 5.
  const records = guildId === 8 ? [{ challenger: 3, beChallenger: 7, battleDt: now(), result: WON }] : [];
  expect(store.tookPart(1, [{ index: 1, result: WON, records }] as never)).toBe(isTold);
});

it('opens a result only when no other screen covers the war', async () => {
  const detail = Object.assign(new GuildDetail_Guild_S2C(), { guild: guildInfo(5) });
  vi.spyOn(GuildModule.Ins, 'playerGuildDetail', 'get').mockReturnValue(detail);
  enterPhase(1, WarPhase.Account);
  await show(GuildWarMain2View);
  const battle = { left: { guildId: 5, score: 2 }, right: { guildId: 6, score: 1 }, result: WON };
  const roundBattleInfos = [{ round: 1, battleInfos: [battle] }];
  line.receive(new GetBattleListR_GuildWar_S2C(), { guildInfos: [], roundBattleInfos });
  await pass(1);
  await show(GuildWarFormationShowView, { heroList: [], onClickItemCb: () => {} });
  const reply = { left: { guild: guildInfo(5) }, right: { guild: guildInfo(6) }, records: [], baseInfos: [] };
  for (const [name, , args] of line.sent)
    if (name === 'GetBattleDetail') tellWaiters(args, (waiter) => waiter.reply(reply));
  await pass(2);
  expect(UIMgr.Ins.isOpen(GuildWarResultView)).toBe(false);
  UIMgr.Ins.close(GuildWarFormationShowView);
  await pass(1);
  expect(UIMgr.Ins.isOpen(GuildWarResultView)).toBe(true);
});

it('opens the list of battles also while the banner at the beginning of a battle shows', async () => {
  enterPhase(1, WarPhase.Battle);
  await show(GuildWarMain2View);
  await show(GuildWarBattleStartView);
  tap('battle_team_btn');
  for (const [name, , args] of line.sent)
    if (name === 'GetBattleList') tellWaiters(args, (waiter) => waiter.reply({}));
  expect(UIMgr.Ins.isOpen(GuildWarFightInfoView)).toBe(true);
});

it('opens a result once if the player has left the war before seeing it', async () => {
  const detail = Object.assign(new GuildDetail_Guild_S2C(), { guild: guildInfo(5) });
  vi.spyOn(GuildModule.Ins, 'playerGuildDetail', 'get').mockReturnValue(detail);
  enterPhase(1, WarPhase.Account);
  // The list of battles is missing, so the screen tries again later.
  await show(GuildWarMain2View);
  UIMgr.Ins.closeAllViewAndPanel();
  const battle = { left: { guildId: 5, score: 2 }, right: { guildId: 6, score: 1 }, result: WON };
  const roundBattleInfos = [{ round: 1, battleInfos: [battle] }];
  line.receive(new GetBattleListR_GuildWar_S2C(), { guildInfos: [], roundBattleInfos });
  await show(GuildWarMain2View);
  const open = vi.spyOn(UIMgr.Ins, 'open');
  const reply = { left: { guild: guildInfo(5) }, right: { guild: guildInfo(6) }, records: [], baseInfos: [] };
  for (const [name, , args] of line.sent)
    if (name === 'GetBattleDetail') tellWaiters(args, (waiter) => waiter.reply(reply));
  await pass(1);
  expect(open).toHaveBeenCalledTimes(1);
});

it('lets the player sign up again at once if the answer was lost, as the time for it may be nearly over', async () => {
  enterPhase(2, WarPhase.Adjust, 95);
  await show(GuildWarMain2View);
  tap('apply_btn');
  line.close();
  tap('apply_btn');
  expect(countRequests('Enroll')).toBe(2);
});

it('enrols once, and closes at the end of the league', async () => {
  enterPhase(2, WarPhase.Adjust, 60);
  await show(GuildWarMain2View);
  expect([textOf('cur_round_lb'), textOf('cur_phase_lb')]).toEqual(['第2轮', '当前报名布阵阶段进行中']);
  tap('apply_btn');
  tap('apply_btn');
  expect(countRequests('Enroll')).toBe(1);
  receiveInfo({ isEnrolled: true });
  tap('apply_btn');
  expect(toasts).toEqual(['当前已报名']);
  await pass(PHASE_LENGTH);
  expect(find('format_btn_1').active).toBe(false);
  await pass(4 * PHASE_LENGTH);
  expect(UIMgr.Ins.isOpen(GuildWarMain2View)).toBe(false);
});

it('tells a player whose team editor is open that the teams are locked now', async () => {
  enterPhase(2, WarPhase.Adjust, 95);
  receiveInfo({ isEnrolled: true });
  await show(GuildWarMain2View);
  tap('format_btn');
  await pass(2);
  expect([UIMgr.Ins.isOpen(HeroFormationView), toasts]).toEqual([true, []]);
  await pass(2 * PHASE_LENGTH);
  expect(toasts).toEqual(['您该轮联赛阵容已锁定，无法进行操作']);
});

const statusWords = () =>
  find('status_btn')
    .find('label')
    ?.components.map((part) => (part as { string?: string }).string);

/** Lets the zones be set by a server whose clock is a little behind. Until then it answers that no guild takes part. */
async function setZones(): Promise<void> {
  for (let answered = countRequests('GetGuildWarInfo'), i = 0; i < 6; i++) {
    await pass(1);
    const isAdmitted = now() - 1 >= start + PHASE_LENGTH;
    for (; answered < countRequests('GetGuildWarInfo'); answered++)
      receiveInfo({ isIn: isAdmitted, zone: 0 });
  }
}

it('tells the members of an admitted guild so, also if their clocks are a little ahead of the server’s', async () => {
  enterPhase(1, WarPhase.Close, 97);
  receiveInfo({ isIn: false, zone: 0 });
  await show(GuildWarAdvNoticeView);
  await setZones();
  expect(statusWords()).toContain('条件符合');
});

it('knows that the guild was admitted before the player opens a screen of the war', async () => {
  vi.spyOn(GuildModule.Ins, 'isJoinGuild').mockReturnValue(true);
  GuildModule.Ins.dispatchEvent(GuildModuleEventType.GuildPlayerGuildUpdate);
  enterPhase(1, WarPhase.Close, 97);
  receiveInfo({ isIn: false, zone: 0 });
  await setZones();
  expect(store.isAchieve()).toBe(true);
});

it.each([
  // Phase, takes part, meets the conditions; text of the button, whether the next league shows, toast of a tap
  [WarPhase.Close, false, true, '条件符合', false, '您的联盟已符合联赛准入条件，请等待联赛开启。'],
  [
    WarPhase.Close,
    false,
    false,
    '条件不符',
    false,
    '您的联盟不符合联赛准入条件，请等待联赛并且达成相关条件。',
  ],
  [WarPhase.ZoneMatch, true, false, '条件符合', false, '已符合联赛准入条件，截止时间前保持准入条件即可'],
  [WarPhase.ZoneMatch, false, true, '条件不符', true, '您的联盟已符合联赛准入条件，请等待下一周期联赛开启。'],
  [WarPhase.Battle, true, false, '匹配中', false, undefined],
  [WarPhase.Battle, false, true, '条件符合', true, '您的联盟已符合联赛准入条件，请等待下一周期联赛开启。'],
])('notice in phase %i, takes part: %s, fit: %s', async (phase, isIn, isFit, button, isNext, toast) => {
  const guild = guildInfo(5, isFit ? 1e9 : 1);
  const detail = Object.assign(new GuildDetail_Guild_S2C(), { guild, lSeventAct: 1e6 });
  vi.spyOn(GuildModule.Ins, 'playerGuildDetail', 'get').mockReturnValue(detail);
  vi.spyOn(GuildModule.Ins, 'memberList', 'get').mockReturnValue(Array(10).fill({}));
  enterPhase(1, phase);
  receiveInfo({ isIn, zone: isIn && phase > WarPhase.ZoneMatch ? 1 : 0 });
  await show(GuildWarAdvNoticeView);
  expect(textOf('phase_name_lb').startsWith('下一周期')).toBe(isNext);
  const secondsLeft = isNext ? 14 * PHASE_LENGTH - PHASE_LENGTH * phase - 1 : PHASE_LENGTH - 1;
  const [hours, minutes, seconds] = textOf('phase_count_down_lb_02').split(':').map(Number);
  expect(hours * 3600 + minutes * 60 + seconds).toBe(secondsLeft);
  expect(statusWords()).toContain(button);
  tap('status_btn');
  expect(toasts).toEqual(toast ? [toast] : []);
  // Without a toast, the tap opens the screen of the war.
  await vi.waitFor(() => expect(UIMgr.Ins.isOpen(GuildWarMain2View)).toBe(!toast));
});

it('a second tap while a flare flies fires no other one', async () => {
  const [x, y] = [0, 0];
  await show(GuildWarSelectRocketView, {
    towerPos: [
      { x, y },
      { x, y: 100 },
      { x, y: 200 },
    ],
  });
  tap('select_area_Bot');
  tellWaiters(line.requests('ZhaoMing')[0][2], (waiter) => waiter.reply({}));
  await pass(0.3);
  tap('select_area_Bot');
  expect(countRequests('ZhaoMing')).toBe(1);
  await pass(1);
  expect(UIMgr.Ins.isOpen(GuildWarSelectRocketView)).toBe(false);
});

it('the list below a locked team shows its heroes with the skins that they wear, as the field does', async () => {
  const [skin] = HeroDermaLO.store.getValues();
  const code = HeroLO.store.getValues().find(({ subType }) => subType === skin.subType)?.code ?? 0;
  const hero = { uuid: '0', code, level: 9, pos: 1, starLevel: 1, dermaCode: skin.code };
  await show(GuildWarFormationShowView, { heroList: [hero] });
  await pass(1);
  const cell = find('content').getComponent(ScrollerListComponent)?.getItemByIndex(0);
  const loader = cell?.find('heroCell')?.getComponent(BaseItem)?.loader as HeroDataLoader;
  expect(loader.avatarCode).toBe(skin.code);
  UIMgr.Ins.close(GuildWarFormationShowView);
});
