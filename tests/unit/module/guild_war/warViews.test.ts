import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ServerClock } from '#core/utils/time/ServerClock';
import { Label } from '#engine/text/Label';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { GuildModule, GuildModuleEventType } from '#module/guild/GuildModule';
import { GuildWarModule } from '#module/guild_war/GuildWarModule';
import { GuildWarFightInfoItem, honourOf } from '#module/guild_war/items/GuildWarFightInfoItem';
import { GuildWarEventType } from '#module/guild_war/types/GuildWarEventType';
import {
  GuildWarFightDetailView,
  GuildWarFightInfoView,
  GuildWarMemberView,
  GuildWarResultView,
  GuildWarRouteInfoView,
} from '#module/guild_war/views';
import { GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { WarPhase } from '#proxy/proto/GuildProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const store = GuildWarModule.Ins;
const [WON, LOST] = [1, 2];
let line: FakeLine;
let toasts: string[];
let phase: WarPhase;

const now = () => Math.floor(ServerClock.Ins.serverTime());
const guild = (id: number, fightCap = 100) =>
  Object.assign(new GuildBaseInfo_GameDef_S2C(), { id, name: `<a>${id}`, fightCap });
const rowsOf = (list: string) =>
  Array.from(find(list).getComponent(ScrollerListComponent)?.dataProvider ?? []) as never[];
const messagesOf = (name: string) => line.requests(name).map(([, message]) => message);

/** Lets some frames pass, since cells are drawn in the next one. */
const nextFrames = () => clock.advance(200);
const chooseTab = (bar: string, index: number) => find(bar).getComponent(TabBarComponent)?.setIndex(index);

beforeAll(() => {
  readGame(main, preload);
  openStage();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  toasts = [];
  phase = WarPhase.Battle;
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(text));
  vi.spyOn(GuildModule.Ins, 'playerGuild', 'get').mockReturnValue({ guildId: 5, position: 10 } as never);
  vi.spyOn(store, 'getCurPhaseInfo').mockImplementation(() => ({ status: phase, startDt: now() }) as never);
  vi.spyOn(store, 'curRoundPhaseTiemInfo', 'get').mockReturnValue({ roundNum: 3, sInfos: [] } as never);
  vi.spyOn(store, 'getGuildInfo').mockImplementation((id) => (id ? guild(id) : undefined));
  const battle = (left: number, right: number) => ({
    left: { guildId: left, score: 2, wScore: 3 },
    right: { guildId: right, score: 1 },
    result: WON,
  });
  store.roundBattleInfos = [2, 3].map((round) => ({
    round,
    battleInfos: List.of(battle(7, 8), battle(5, 6)),
  })) as never;
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  line.close();
  store.roundBattleInfos = [];
  vi.restoreAllMocks();
});

it.each([
  // Strength of the winner and of the loser, number of roads won; the praise
  [70, 100, 2, '以弱胜强'],
  [80, 100, 2, undefined],
  [100, 70, 2, undefined],
  [70, 100, 3, '大获全胜'],
])('praise for strength %i against %i with %i roads: %s', (winner, loser, routes, praise) => {
  expect(honourOf(guild(1, winner), guild(2, loser), routes)?.words).toBe(praise);
});

it('lists the matches of a round, and refuses rounds that have none yet', async () => {
  await show(GuildWarFightInfoView);
  const state = () => [textOf('round_lb_01'), find('my_guild_item').active, rowsOf('fight_list').length];
  const choose = (round: number) => chooseTab('round_tab_bar', round - 1);
  await nextFrames();
  expect([state(), textOf('state_lb'), textOf('score_lb')]).toEqual([['本盟对战', true, 1], '战斗中', '']);
  choose(5);
  expect([toasts, state()[0]]).toEqual([['轮次尚未开启匹配，敬请期待'], '本盟对战']);
  choose(2);
  expect(state()).toEqual(['第二轮对战', false, 2]);
  await nextFrames();
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'tellTapper');
  const [row] = find('fight_list').getComponentsInChildren(GuildWarFightInfoItem);
  const details = row.node.find('detail_lb')?.getComponent(GameButton);
  details?.dispatchEvent(BtnEventType.OnTouchTap, {} as never);
  expect(tell.mock.calls, 'without a connection').toEqual([[true]]);
  UIMgr.Ins.close(GuildWarFightInfoView, false);
  phase = WarPhase.GuildMatch;
  await show(GuildWarFightInfoView);
  expect(state()).toEqual(['第二轮对战', false, 2]);
  choose(3);
  expect(toasts.at(-1)).toBe('联盟匹配中');
});

it('shows past duels, the newest first, and the result of a road', async () => {
  const duel = (challenger: number, dt: number) => ({
    challenger,
    beChallenger: 9,
    battleDt: now() + dt,
    result: WON,
    battleUuid: `${challenger}`,
  });
  const records = [
    { index: 1, result: LOST, records: List.of(duel(1, -20), duel(2, -10), duel(3, 100)) },
    { index: 2, result: WON, records: List.of() },
  ] as never;
  const nums = { leftNums_l: [4, 1], leftNums_r: [2, 0] };
  const data = { records, leftGuildId: 5, isNeedCal: false, isShowLeftNum: true, round: 3, ...nums };
  await show(GuildWarFightDetailView, data);
  const shown = rowsOf('fight_list').map(({ info }: { info: { challenger: number } }) => info.challenger);
  expect([shown, find('result_item').opacity]).toEqual([[2, 1], 0]);
  expect(textOf('remain_team_lb_l')).toBe('待战队伍\n（4人）');
  chooseTab('route_tab_bar', 1);
  await nextFrames();
  expect(textOf('result_lb')).toBe('中路平局');
  // The guild's name isn't read as a tag.
  expect([find('result_item').opacity, textOf('desc_lb')]).toEqual([255, expect.not.stringContaining('<a>')]);
});

it('lists only the members of the requested guild, the strongest first', async () => {
  await show(GuildWarMemberView, { guild: guild(6) });
  const receiveMembers = (guildId: number, ...powers: number[]) =>
    GuildModule.Ins.dispatchEvent(
      GuildModuleEventType.GetGuildMemberListRResponse,
      powers.map((fightCap) => ({ baseInfo: { fightCap, guild: { id: guildId } } })) as never,
    );
  receiveMembers(5, 1, 2, 3);
  expect(rowsOf('member_list')).toEqual([]);
  receiveMembers(6, 10, 30, 20);
  expect(
    rowsOf('member_list').map(
      ({ info }: { info: { baseInfo: { fightCap: number } } }) => info.baseInfo.fightCap,
    ),
  ).toEqual([30, 20, 10]);
});

it('sends a member to one of the two other roads, once', async () => {
  const entities = List.of({ baseInfo: { playerId: 77 }, heroList: List.of() });
  await show(GuildWarRouteInfoView, { routeInfo: { index: 2, entities } as never });
  await nextFrames();
  tap('change_route_btn');
  await nextFrames();
  const choices = find('operateGp').children.filter(({ active }) => active);
  expect(choices.map((choice) => choice.find('label')?.getComponent(Label)?.string)).toEqual([
    '派往上路',
    '派往下路',
  ]);
  const button = choices[1].find('choiceBtn')?.getComponent(GameButton);
  for (let i = 0; i < 2; i++) button?.dispatchEvent(BtnEventType.OnTouchTap, {} as never);
  expect(messagesOf('ChangeRoute')).toEqual([{ playerId: 77, index: 3 }]);
});

it('a result that opens under a tapping finger stays until it can be read', async () => {
  const result = { result: WON, score: [3, 0] as const, breakRouteNum: 3, round: 1 };
  await show(GuildWarResultView, { myGuild: guild(5), ...result });
  tap('black_bg_node');
  expect(UIMgr.Ins.isOpen(GuildWarResultView)).toBe(true);
  await clock.advance(1000);
  tap('black_bg_node');
  expect(UIMgr.Ins.isOpen(GuildWarResultView)).toBe(false);
});

it('shows the result of a round without an opponent, and the best fighters of the guild requested last', async () => {
  const result = { result: WON, score: [3, 0] as const, breakRouteNum: 3, round: 1 };
  await show(GuildWarResultView, { myGuild: guild(5), ...result });
  expect([textOf('name_lb_r'), find('mvp_btn_r').active]).toEqual(['轮空', false]);
  UIMgr.Ins.close(GuildWarResultView, false);
  await show(GuildWarResultView, { myGuild: guild(5), enemyGuild: guild(6), ...result });
  const tell = vi.spyOn(SocketMgr.Ins.unknownResults, 'tellTapper');
  tap('mvp_btn_l');
  expect(tell.mock.calls, 'without a connection').toEqual([[true]]);
  tap('mvp_btn_r');
  const best = [{ name: 'Anna', playerId: 1 }] as never;
  store.dispatchEvent(GuildWarEventType.MvpInfoUpdate, 1, 5, best);
  expect(find('mvp_gp').active).toBe(false);
  store.dispatchEvent(GuildWarEventType.MvpInfoUpdate, 1, 6, best);
  expect([find('mvp_gp').active, find('mvp_gp').children.length]).toEqual([true, 2]);
});
