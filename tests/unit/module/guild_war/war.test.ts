import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ServerClock } from '#core/utils/time/ServerClock';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { GuildModule } from '#module/guild/GuildModule';
import { duelState } from '#module/guild_war/duelPoints';
import { GuildWarModule } from '#module/guild_war/GuildWarModule';
import { noteSeen, unseenResult } from '#module/guild_war/seenResults';
import { GuildWarEventType } from '#module/guild_war/types/GuildWarEventType';
import { GuildWarBattleStatus as Status } from '#module/guild_war/types/GuildWarType';
import { GuildWarAdvNoticeView, GuildWarMain2View } from '#module/guild_war/views';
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
const LENGTH = 100;
const [WON, LOST, DRAWN] = [1, 2, 3];
let line: FakeLine;
let said: string[];
/** When the league has begun. */
let start: number;

const asked = (name: string) => line.sent.filter(([request]) => request === name).length;
const now = () => ServerClock.Ins.serverTime();
const pass = (seconds: number) => clock.advance(seconds * 1000);
const card = (id: number, fightCap = 0) =>
  Object.assign(new GuildBaseInfo_GameDef_S2C(), { id, name: `guild${id}`, fightCap });

/** Two rounds; the first one has the phases of the entry, too. */
function tellTimes(): void {
  let dt = start;
  const phases = (first: WarPhase) =>
    [0, 1, 2, 3, 4, 5, 6, 7].slice(first).map((status) => {
      dt += LENGTH;
      return { status, startDt: dt - LENGTH, endDt: dt };
    });
  const roundDts = [WarPhase.Close, WarPhase.GuildMatch].map((first, i) => ({
    roundNum: i + 1,
    sInfos: phases(first),
  }));
  line.receive(new GetAllRoundStatusDtR_GuildWar_S2C(), { roundDts });
}

function tellInfo({ zone = 1, isIn = true, isEnrolled = false } = {}): void {
  line.receive(new GetGuildWarInfoR_GuildWar_S2C(), {
    self: isIn ? { guild: card(5), routes: [], selfEnrolled: isEnrolled } : undefined,
    opponent: { guild: card(6), routes: [] },
    zoneInfo: { id: zone, startDt: start, endDt: start + 14 * LENGTH, warType: 0 },
  });
}

/** A league whose round stands so many seconds into that phase. */
function stand(round: 1 | 2, phase: WarPhase, seconds = 1): void {
  start = now() - seconds - LENGTH * (round === 1 ? phase : 6 + phase);
  tellTimes();
  tellInfo();
}

const tellRecords = (duels: number) => {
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
  said = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void said.push(text));
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7 } as never);
  vi.spyOn(GuildModule.Ins, 'playerGuild', 'get').mockReturnValue({ guildId: 5, position: 10 } as never);
  noteSeen({ round: 0, startDt: 0, isOpen: true });
  store.onEnterGame();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  for (const [, , args] of line.sent) tellWaiters(args, (waiter) => waiter.fail({ reason: 'unsent' }));
  store.hearing.end();
  store.onExitGame();
  vi.restoreAllMocks();
});

it('waits for the records of a battle until they come, and ends none before it has been fought', async () => {
  const states = () => [1, 2].map((route) => store.getRouteStatueByRouteIndex(route));
  stand(1, WarPhase.Battle, 20);
  expect(states()).toEqual([Status.Waiting, Status.Waiting]);
  // The first answer is lost, the second one comes too early.
  await pass(3);
  states();
  line.receive(new GetBattleRecordR_GuildWar_S2C(), { records: [] });
  await pass(3);
  expect(states()).toEqual([Status.Waiting, Status.Waiting]);
  expect(asked('GetBattleRecord')).toBe(3);
  tellRecords(4);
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
  tellRecords(4);
  await pass(7);
  expect(states()[0]).toBe(Status.Fighting);
});

it('knows nothing of a league that is over, and beyond its last round the next one is entered', () => {
  stand(2, WarPhase.Relax, 99);
  const { endDt } = store.getCurPhaseInfo();
  expect(store.getCurPhaseInfoByTime(endDt + 10)).toMatchObject({ status: WarPhase.Close, startDt: endDt });
  start = endDt;
  tellTimes();
  expect([store.roundBattleInfos.length, store.isGameStart()]).toEqual([0, true]);
});

it('tells its own side of a battle, and the best fighters only to who still knows of which', () => {
  stand(1, WarPhase.Account);
  const battle = { left: { guildId: 6, score: 1 }, right: { guildId: 5, score: 2 }, result: LOST };
  line.receive(new GetBattleListR_GuildWar_S2C(), {
    guildInfos: [card(6)],
    roundBattleInfos: [{ round: 1, battleInfos: [battle] }],
  });
  expect(store.getMyGuildBattleInfo()).toMatchObject({ left: { guildId: 5, score: 2 }, result: WON });
  const told = vi.fn();
  store.addListener(GuildWarEventType.MvpInfoUpdate, told);
  line.receive(new GetMvpInfoR_GuildWar_S2C(), { baseInfos: [] });
  line.receive(new GetMvpInfoR_GuildWar_S2C(), { baseInfos: [] }, [{ round: 1, guildId: 6 }]);
  expect(told.mock.calls.map(([, values]) => values)).toEqual([[1, 6, []]]);
});

it.each([
  // Results, ours, at 10, 20, … seconds; the time; points left, result
  ['nobody has fallen yet', [WON], 5, [12, 9], undefined],
  ['a duel shows before it counts', [WON], 10, [12, 9], WON],
  ['a victory costs one, a defeat all', [WON, LOST], 21, [9, 5], LOST],
  ['after three victories the next one has three again', [LOST, LOST, LOST, WON], 41, [2, 3], WON],
  ['a draw costs both', [DRAWN, LOST], 21, [9, 7], LOST],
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
  stand(1, WarPhase.Adjust);
  expect(due()).toBeUndefined();
  stand(1, WarPhase.Battle, 20);
  tellRecords(4);
  expect(due()).toBeUndefined();
  stand(2, WarPhase.Adjust);
  expect(due()).toBe(1);
  noteSeen(unseenResult() as never);
  expect(due()).toBeUndefined();
  stand(2, WarPhase.Account);
  expect(due()).toBe(2);
  noteSeen(unseenResult() as never);
  // The same round of another league
  stand(2, WarPhase.Relax, 50);
  expect(due()).toBe(2);
});

it('enrols once for each tap, and leaves as the league ends', async () => {
  stand(2, WarPhase.Adjust, 60);
  await show(GuildWarMain2View);
  expect([textOf('cur_round_lb'), textOf('cur_phase_lb')]).toEqual(['第2轮', '当前报名布阵阶段进行中']);
  tap('apply_btn');
  tap('apply_btn');
  expect(asked('Enroll')).toBe(1);
  tellInfo({ isEnrolled: true });
  tap('apply_btn');
  expect(said).toEqual(['当前已报名']);
  await pass(LENGTH);
  expect(find('format_btn_1').active).toBe(false);
  await pass(4 * LENGTH);
  expect(UIMgr.Ins.isOpen(GuildWarMain2View)).toBe(false);
});

it.each([
  // Phase, let in, meets the conditions: the button, whether the next league is told, and what a tap says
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
])('a guild outside in phase %i, let in: %s, fit: %s', async (phase, isIn, isFit, button, isNext, words) => {
  const guild = card(5, isFit ? 1e9 : 1);
  const detail = Object.assign(new GuildDetail_Guild_S2C(), { guild, lSeventAct: 1e6 });
  vi.spyOn(GuildModule.Ins, 'playerGuildDetail', 'get').mockReturnValue(detail);
  vi.spyOn(GuildModule.Ins, 'memberList', 'get').mockReturnValue(Array(10).fill({}));
  stand(1, phase);
  tellInfo({ isIn, zone: isIn && phase > WarPhase.ZoneMatch ? 1 : 0 });
  await show(GuildWarAdvNoticeView);
  expect(textOf('phase_name_lb').startsWith('下一周期')).toBe(isNext);
  const left = isNext ? 14 * LENGTH - LENGTH * phase - 1 : LENGTH - 1;
  const [hours, minutes, seconds] = textOf('phase_count_down_lb_02').split(':').map(Number);
  expect(hours * 3600 + minutes * 60 + seconds).toBe(left);
  expect(
    find('status_btn')
      .find('label')
      ?.components.map((part) => (part as { string?: string }).string),
  ).toContain(button);
  tap('status_btn');
  expect(said).toEqual(words ? [words] : []);
  // Who has waited until the war began is taken there.
  await vi.waitFor(() => expect(UIMgr.Ins.isOpen(GuildWarMain2View)).toBe(!words));
});
