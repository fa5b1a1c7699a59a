import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { GuildSkillLO } from '#config/table/guild';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { EventTouch } from '#engine/input/EventTouch';
import type { Node } from '#engine/scene/Node';
import { BtnEventType } from '#extension/components/BtnEventType';
import { GameButton } from '#extension/game/GameButton';
import { failAll, RequestWaiter, tellWaiters } from '#extension/socket/RequestWaiter';
import { SocketMgr } from '#extension/socket/SocketMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { ChatModule } from '#module/chat/ChatModule';
import { openWithBoss } from '#module/guild/bossRanks';
import { GuildModule, GuildModuleEventType } from '#module/guild/GuildModule';
import { joinFault } from '#module/guild/joinRules';
import { byPresence, presenceOf } from '#module/guild/memberFacts';
import {
  GuildApplicantListView,
  GuildMainView,
  GuildManagerCenterView,
  GuildTranscriptBossListView,
  GuildTranscriptMainView,
} from '#module/guild/views';
import { MainView } from '#module/main/views';
import { LostAnswers } from '#module/net/LostAnswers';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import { RankModule } from '#module/rank/RankModule';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { Protocol } from '#proxy/define/Protocol';
import { ChatJump } from '#proxy/proto/ChatProto';
import { Feature } from '#proxy/proto/CommonProto';
import { BaseInfo_GameDef_S2C, GuildBaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import {
  GetApplyGuildR_Guild_S2C,
  GetGuildActionLogL_Guild_C2S,
  GetGuildActionLogLR_Guild_S2C,
  GetGuildListR_Guild_S2C,
  GetMemberListR_Guild_S2C,
  GetPlayerGuildR_Guild_S2C,
  GuildActionLogP_Guild_S2C,
  GuildDetail_Guild_S2C,
  GuildMember_Guild_S2C,
  GuildOperationR_Guild_S2C,
  GuildOperationType,
  GuildPosition,
  GuildUpdateP_Guild_S2C,
  PlayerGuild_Guild_S2C,
  SGuildActionLog_Guild_S2C,
} from '#proxy/proto/GuildProto';
import {
  GetGuildTranscriptDetailInfoR_GuildTranscript_S2C,
  GuildTranscriptBossInfo_GuildTranscript_S2C,
  GuildTranscriptInfo_GuildTranscript_S2C,
  GuildTranscriptInfoP_GuildTranscript_S2C,
} from '#proxy/proto/GuildTranscriptProto';
import { Profession } from '#proxy/proto/HeroProto';
import { Currency } from '#proxy/proto/PropertyProto';
import { GetCommonRankR_Ranking_S2C, RankingType } from '#proxy/proto/RankingProto';
import { clock } from '#runtime/Clock';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, tapAt, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const { EGuildPositionTypeOridinary: MEMBER, EGuildPositionTypePresident: LEADER } = GuildPosition;
const store = GuildModule.Ins;
let line: FakeLine;

/** Fails all requests that still wait for an answer. */
function failRequests(): void {
  for (const arg of line.sent.splice(0).flatMap(([, , args]) => args)) {
    if (arg instanceof RequestWaiter) arg.fail({ reason: 'unsent' });
  }
}

const make = <T extends object>(type: new () => T, values: Partial<T>): T =>
  Object.assign(new type(), values);
const guild = (id: number, agreeAll = false) =>
  make(GuildBaseInfo_GameDef_S2C, { id, name: `guild${id}`, level: 1, requireInfo: { agreeAll } as never });
const detail = (id: number, agreeAll = false) => make(GuildDetail_Guild_S2C, { guild: guild(id, agreeAll) });
const membership = (guildId: number, position = MEMBER) =>
  make(PlayerGuild_Guild_S2C, { guildId, position: guildId ? position : 0 });
const member = (playerId: number, position = MEMBER, offlineTime = 0, fightCap = 0) =>
  make(GuildMember_Guild_S2C, {
    baseInfo: make(BaseInfo_GameDef_S2C, { playerId, name: `player${playerId}`, offlineTime, fightCap }),
    position,
  });

const join = (id: number, position = MEMBER) =>
  line.receive(new GetPlayerGuildR_Guild_S2C(), {
    playerGuild: membership(id, position),
    guildDetail: id ? detail(id) : undefined,
  });
const press = (node: Node | undefined) =>
  node?.getComponent(GameButton)?.dispatchEvent(BtnEventType.OnTouchTap, {} as EventTouch);
const ids = (list: readonly { id: number }[]) => list.map(({ id }) => id);

beforeAll(() => {
  readGame(main, preload);
  openStage();
  store.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockReturnValue({ allow: true, isCurLevelUnlock: false, ext: {} });
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7 } as never);
  store.onEnterGame();
  failRequests();
});
afterEach(() => {
  UIMgr.Ins.closeAllViewAndPanel();
  failRequests();
  store.hearing.end();
  store.onExitGame();
  vi.restoreAllMocks();
});

describe('guilds that can be joined', () => {
  const offer = (...guilds: number[]) =>
    line.receive(new GetGuildListR_Guild_S2C(), { guildList: guilds.map((id) => guild(id)) });
  const apply = (...guilds: number[]) =>
    line.receive(new GetApplyGuildR_Guild_S2C(), { guildList: guilds.map((id) => guild(id)) });

  it('are requested once, even if an empty list is read repeatedly, and again after a lost answer', () => {
    const countAfterReading = () =>
      [store.guildInfo, store.guildInfo, line.requests('GetGuildList').length][2];
    const end = (act: (waiter: RequestWaiter) => void) =>
      act(line.requests('GetGuildList').at(-1)?.[2][0] as RequestWaiter);
    expect(countAfterReading()).toBe(1);
    end((waiter) => waiter.reply({}));
    offer();
    expect(countAfterReading()).toBe(1);
    store.getGuildBaseInfo();
    store.getGuildBaseInfo();
    expect(countAfterReading()).toBe(2);
    end((waiter) => waiter.fail({ reason: 'timeout' }));
    expect(countAfterReading()).toBe(3);
  });

  it('are listed as offered or as applied for, never as both', () => {
    const onCancel = vi.fn();
    store.addListener(GuildModuleEventType.GuildOperationCancelJoin, onCancel);
    offer(1, 2, 3);
    apply(2);
    expect([ids(store.guildInfo), ids(store.myselfApplicationList)]).toEqual([[1, 3], [2]]);
    const answer = (operationType: GuildOperationType, id: number) =>
      line.receive(new GuildOperationR_Guild_S2C(), {}, [{ operationType, id }, guild(id)]);
    answer(GuildOperationType.Join, 3);
    expect([ids(store.guildInfo), ids(store.myselfApplicationList)]).toEqual([[1], [2, 3]]);
    answer(GuildOperationType.CancelJoin, 2);
    answer(GuildOperationType.CancelJoin, 9);
    expect([ids(store.guildInfo), ids(store.myselfApplicationList)]).toEqual([[1, 2], [3]]);
    expect(onCancel).toHaveBeenCalledTimes(1);
    // The guild has refused: the server's list of applications is empty.
    apply();
    expect([ids(store.guildInfo), ids(store.myselfApplicationList)]).toEqual([[1, 2, 3], []]);
    store.removeListener(GuildModuleEventType.GuildOperationCancelJoin, onCancel);
  });
});

it.each([
  ['left the last guild an hour ago', 3600, 1, 0, '退出联盟后1时内无法加入其他联盟'],
  ['left the last guild more than an hour ago', 3601, 1, 0, undefined],
  ['is too weak for a guild that is also full', 9999, 22, 500, '人数已满'],
  ['is too weak', 9999, 21, 500, '您的战力不符合需求'],
  ['is strong enough', 9999, 21, 100, undefined],
])('finds the reason why a player who %s can’t join, if any', (_, ago, num, requireFightCap, reason) => {
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: 7, fightCap: 100 } as never);
  const lastQuitGuildDt = TimerManager.getServerTime() - ago;
  store.playerGuild = make(PlayerGuild_Guild_S2C, { lastQuitGuildDt });
  const wanted = Object.assign(guild(3), { num, requireInfo: { requireFightCap } });
  expect(joinFault(wanted)).toBe(reason);
});

it('an invitation in the chat applies to its guild, unless the player has a guild or has applied before', () => {
  line.receive(new GetGuildListR_Guild_S2C(), { guildList: [guild(3), guild(4)] });
  const follow = (id: number) => ChatModule.Ins.chatLinkJump([ChatJump.JumpModule, id, Feature.GuildHall]);
  // Guild 9 may be a new one, so the list is requested again.
  line.sent.length = 0;
  follow(9);
  follow(3);
  // A second tap, before the server has replied.
  follow(3);
  expect([line.requests('GetGuildList').length, line.requests('GuildOperation').length]).toEqual([1, 1]);
  const sent = () =>
    line
      .requests('GuildOperation')
      .map(([, message, [, target, isFromChat]]) => [message, target, isFromChat]);
  const joins = [{ operationType: GuildOperationType.Join, id: 3 }, store.guildInfo[0], true];
  expect(sent()).toEqual([joins]);
  line.receive(new GuildOperationR_Guild_S2C(), {}, line.requests('GuildOperation')[0][2]);
  follow(3);
  line.receive(new GetGuildListR_Guild_S2C(), { guildList: [guild(4), guild(9)] });
  tellWaiters(line.requests('GetGuildList')[0][2], (waiter) => waiter.reply({}));
  expect(sent().map(([message]) => message)).toEqual([
    joins[0],
    { operationType: GuildOperationType.Join, id: 9 },
  ]);
  join(5);
  follow(4);
  expect(sent()).toHaveLength(2);
});

describe('the player’s guild', () => {
  it('the ranking of guilds is requested again once the player has left', () => {
    const request = () => RankModule.Ins.getRankList(RankingType.RankingTypeGuild);
    join(3);
    request();
    line.receive(new GetCommonRankR_Ranking_S2C(), {}, line.requests('GetCommonRank')[0][2]);
    request();
    join(0);
    request();
    expect(line.requests('GetCommonRank')).toHaveLength(2);
  });

  it('requests the log again if its answer was lost', () => {
    LostAnswers.Ins.onEnterGame();
    join(5);
    const { module, cmd } = Protocol.infoOf(GetGuildActionLogL_Guild_C2S);
    const [[, , args]] = line.requests('GetGuildActionLogL');
    failAll(args, { reason: 'timeout' });
    SocketMgr.Ins.onLost({ module, cmd, c2s: undefined, args });
    LostAnswers.Ins.onExitGame();
    expect(line.requests('GetGuildActionLogL')).toHaveLength(2);
  });

  it('keeps its log when the server answers without entries', () => {
    const onUpdate = vi.fn();
    join(5);
    line.receive(new GuildActionLogP_Guild_S2C(), { log: new SGuildActionLog_Guild_S2C() });
    store.addListener(GuildModuleEventType.GuildLogUpdate, onUpdate);
    line.receive(new GetGuildActionLogLR_Guild_S2C(), {});
    store.removeListener(GuildModuleEventType.GuildLogUpdate, onUpdate);
    expect(store.logL).toHaveLength(1);
    expect(onUpdate).not.toHaveBeenCalled();
  });

  it('requests its data for each guild that the player joins, the log only once, and drops them on leaving', () => {
    join(5);
    const requests = [
      'GetMemberList',
      'GetGuildSkillInfo',
      'GetGuildTranscriptInfo',
      'GetGuildActionLogL',
      'GetApplyList',
    ];
    expect(line.sent.map(([name]) => name).filter((name) => name !== 'GetChatList')).toEqual(requests);
    store.logL = [new SGuildActionLog_Guild_S2C()];
    store.guildTranscriptInfo = make(GuildTranscriptInfo_GuildTranscript_S2C, { num: 2 });
    line.receive(new GetMemberListR_Guild_S2C(), { memberList: [member(7, LEADER), member(8)] });
    expect([store.position, store.getMemberByPlayerId(8)?.position]).toEqual([LEADER, MEMBER]);
    join(5);
    expect(line.requests('GetGuildActionLogL')).toHaveLength(1);

    // The player was removed from guild 5, and accepted by guild 6.
    join(6);
    expect([store.memberList, store.logL, store.guildTranscriptInfo]).toEqual([[], [], undefined]);
    expect(line.requests('GetGuildActionLogL')).toHaveLength(2);
    vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
    store.guildTranscriptInfo = make(GuildTranscriptInfo_GuildTranscript_S2C, { num: 2 });
    store.skillList = [{ professionType: Profession.Warrior, skill: {} }];
    const dots = () =>
      [NoticeType.GuildBoss, NoticeType.GuildWarriorSkill].map((dot) => NoticeMgr.Ins.isNoticeShow(dot));
    expect(dots()).toEqual([true, true]);
    join(0);
    expect([store.isJoinGuild(), store.position, store.playerGuildDetail]).toEqual([false, 0, undefined]);
    expect(dots()).toEqual([false, false]);
  });

  it('ignores the late answer to an operation, but requests the membership again', () => {
    join(5, LEADER);
    line.sent.length = 0;
    line.receive(new GuildOperationR_Guild_S2C(), { playerGuild: membership(5) }, []);
    expect(store.position).toBe(LEADER);
    expect(line.requests('GetPlayerGuild')).toHaveLength(1);
  });

  it('updates positions, members and applicants after the server’s answers', () => {
    join(5, LEADER);
    line.receive(new GetMemberListR_Guild_S2C(), { memberList: [member(7, LEADER), member(8), member(9)] });
    store.applyList = [
      { baseInfo: member(10).baseInfo, applyDt: 1 },
      { baseInfo: member(11).baseInfo, applyDt: 1 },
    ];
    // The request holds other records of these players than the list, as after an update of the list.
    const done = (operationType: GuildOperationType, playerId: number) =>
      line.receive(new GuildOperationR_Guild_S2C(), {}, [{ operationType, id: playerId }, member(playerId)]);
    done(GuildOperationType.AppointVice, 8);
    done(GuildOperationType.TickOut, 9);
    done(GuildOperationType.RejectJoin, 10);
    expect(store.memberList.map(({ position }) => position)).toEqual([
      LEADER,
      GuildPosition.EGuildPositionTypeVicePresident,
    ]);
    expect(store.applyList.map(({ baseInfo }) => baseInfo?.playerId)).toEqual([11]);
    line.sent.length = 0;
    done(GuildOperationType.AgreeJoin, 11);
    expect([store.applyList, line.requests('GetMemberList').length]).toEqual([[], 1]);
  });

  it('opens after an application in the chat only if it accepts the player at once', () => {
    const open = vi.spyOn(UIMgr.Ins, 'open').mockImplementation(() => {});
    const toast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
    const applyFromChat = (agreeAll: boolean) =>
      line.receive(new GuildOperationR_Guild_S2C(), {}, [
        { operationType: GuildOperationType.Join, id: 5 },
        guild(5, agreeAll),
        true,
      ]);
    applyFromChat(false);
    store.playerGuildDetail = detail(5, false);
    store.playerGuildDetail = detail(5, true);
    expect(open).not.toHaveBeenCalled();
    // Nothing else in the chat shows that the request was sent.
    expect(toast.mock.calls).toEqual([['已申请加入，请等待通过']]);
    applyFromChat(true);
    store.playerGuildDetail = detail(5, true);
    expect(open).toHaveBeenCalled();
    expect(toast).toHaveBeenCalledOnce();
  });
});

describe('the bosses', () => {
  const info = (killedId: number) => make(GuildTranscriptInfo_GuildTranscript_S2C, { num: 1, killedId });
  const boss = (sectionId: number) => make(GuildTranscriptBossInfo_GuildTranscript_S2C, { sectionId });

  it('are requested once, even if the server has no state of them, and again after an absence', () => {
    join(5);
    store.guildTranscriptInfo = info(3);
    const heard = vi.fn();
    const look = () => store.getGuildTranscriptBossInfoById(4, heard);
    // Screens ask for the boss again at each change.
    store.addListener(GuildModuleEventType.GuildTranscriptBossInfoUpdate, look);
    line.receive(new GuildTranscriptInfoP_GuildTranscript_S2C(), { info: info(3), bossInfo: boss(3) });
    line.sent.length = 0;
    store.fetchGuildTranscriptDate(4, heard);
    const [[, , args]] = line.requests('GetGuildTranscriptDetailInfo');
    line.receive(new GetGuildTranscriptDetailInfoR_GuildTranscript_S2C(), {}, args);
    store.removeListener(GuildModuleEventType.GuildTranscriptBossInfoUpdate, look);
    expect(line.requests('GetGuildTranscriptDetailInfo')).toHaveLength(1);
    expect(heard).toHaveBeenCalledWith(undefined);
    expect([...store.getAllGuildTranscriptBossInfo().keys()]).toEqual([3, 4]);
    store.onUpdateData();
    expect(line.requests('GetGuildTranscriptDetailInfo')).toHaveLength(2);
    store.guildTranscriptBossInfo = undefined;
    expect(store.getAllGuildTranscriptBossInfo().size).toBe(0);
  });

  it('show their rewards also while a screen that was tapped before is still loading', async () => {
    join(5);
    line.receive(new GuildTranscriptInfoP_GuildTranscript_S2C(), { info: info(3), bossInfo: boss(4) });
    await show(GuildTranscriptMainView);
    UIMgr.Ins.open(GuildTranscriptBossListView, UILayerType.View);
    tap('reward_btn');
    expect(UIMgr.Ins.isOpen(CommonRankAndRewardPanel)).toBe(true);
  });

  it('open the list of the one tapped last, also if the answer for another one comes later', async () => {
    join(5);
    line.receive(new GuildTranscriptInfoP_GuildTranscript_S2C(), { info: info(3), bossInfo: boss(4) });
    await show(GuildTranscriptMainView);
    const shown: (number | undefined)[] = [];
    for (const stage of [1, 4]) {
      openWithBoss(find('reward_btn'), stage, (bossInfo) => shown.push(bossInfo?.sectionId));
    }
    const [[, , args]] = line.requests('GetGuildTranscriptDetailInfo').slice(-1);
    line.receive(new GetGuildTranscriptDetailInfoR_GuildTranscript_S2C(), { bossInfo: boss(1) }, args);
    expect(shown).toEqual([4]);
  });

  it('follow one after another, until the last one', () => {
    expect(store.getCurBossCfg()?.id).toBe(1);
    for (const [killedId, next] of [
      [0, 1],
      [3, 4],
      [80, undefined],
    ]) {
      store.guildTranscriptInfo = info(killedId ?? 0);
      expect([store.getCurBossCfg()?.id, store.shownBoss?.id]).toEqual([next, next ?? 80]);
    }
  });
});

it('shows the dots of the training centre until the player has been there, and again with new merit', () => {
  join(5);
  const merit = (amount: number) => WalletModule.Ins.setCurrency(Currency.EPropertyTypeDevote, amount);
  const checkEnough = vi.spyOn(EntityDataLoader.Ins, 'checkEnough').mockReturnValue(true);
  const isLit = () => NoticeMgr.Ins.isNoticeShow(NoticeType.GuildWarriorSkill);
  store.skillList = [{ professionType: Profession.Warrior, skill: '{"1":2}' } as never];
  expect([store.getSkillLevel(Profession.Warrior, 1), store.getSkillLevel(Profession.Shooter, 1)]).toEqual([
    2, 0,
  ]);
  merit(100);
  const lit = [isLit()];
  store.hasCloseGuildSkillView = true;
  store.skillRpCheck();
  lit.push(isLit());
  merit(60);
  lit.push(isLit());
  merit(90);
  lit.push(isLit());
  // Skills also cost gold.
  checkEnough.mockReturnValue(false);
  WalletModule.Ins.setCurrency(Currency.EPropertyTypeGold, 1);
  lit.push(isLit());
  checkEnough.mockReturnValue(true);
  const learned = Object.fromEntries(GuildSkillLO.store.getValues().map(({ type }) => [type, 10]));
  store.skillList = [{ professionType: Profession.Warrior, skill: learned } as never];
  lit.push(isLit());
  // Enough for the first level of a locked skill, but not for the third one of the learned skill.
  const [first] = GuildSkillLO.store.getValues();
  const budget = first.costs?.entites[0].num ?? 0;
  checkEnough.mockImplementation((costs) => [...costs][0][2] <= budget);
  store.skillList = [{ professionType: Profession.Warrior, skill: { 1: 2 } }];
  lit.push(isLit());
  expect(lit).toEqual([true, false, false, true, false, false, true]);
  expect(checkEnough).toHaveBeenCalled();
  merit(0);
});

describe('the management centre', () => {
  const tell = (...others: GuildMember_Guild_S2C[]) =>
    line.receive(new GetMemberListR_Guild_S2C(), { memberList: [member(7, LEADER), ...others] });
  const menuButton = (row: number) =>
    find('guildMemberListView')
      .getComponent(ScrollerListComponent)
      ?.getItemByIndex(row)
      ?.find('openOperationBtn');
  const entry = (place: number) => find('operateGp').children[place]?.find('choiceBtn');

  it('sorts members by presence, and shows how long the others have been away', () => {
    const now = Math.floor(clock.now() / 1000);
    const list = [member(1, MEMBER, now - 900), member(2, MEMBER, 0, 500), member(3, MEMBER, now - 60)];
    list.push(member(4, GuildPosition.EGuildPositionTypeVicePresident, 0, 10), member(5, MEMBER, 0, 700));
    expect(list.sort(byPresence).map(({ baseInfo }) => baseInfo?.playerId)).toEqual([4, 5, 2, 3, 1]);
    const days = (count: number) => presenceOf(count * 86_400).words;
    expect([days(2), days(5), days(45), presenceOf(0).words]).toEqual(['2天前', '3天前', '1个月前', '在线']);
  });

  it('applies an operation to the member whose menu was opened, even if the row has changed by then', async () => {
    join(5, LEADER);
    tell(member(8, MEMBER, 0, 5), member(9, MEMBER, 0, 3));
    await show(GuildManagerCenterView);
    await clock.advance(100);
    press(menuButton(1));
    tell(member(9, MEMBER, 0, 30), member(8, MEMBER, 0, 5));
    await clock.advance(100);
    press(entry(3));
    expect(line.requests('GuildOperation').map(([, message]) => message)).toEqual([
      { operationType: GuildOperationType.TickOut, id: 8 },
    ]);
    const isMenuOpen = () => find('operateGp').active;
    expect(isMenuOpen()).toBe(false);
    // On a slow line, the menu can be opened again before the member is gone.
    press(menuButton(2));
    expect(isMenuOpen()).toBe(true);
    tell(member(9, MEMBER, 0, 30));
    expect(isMenuOpen()).toBe(false);
    // The answer to a transfer of the guild may come while it is open.
    await clock.advance(100);
    press(menuButton(1));
    expect(isMenuOpen()).toBe(true);
    join(5);
    expect(isMenuOpen()).toBe(false);
  });

  it('opens the menu of the member whose row was under the finger before another player joined', async () => {
    join(5, LEADER);
    tell(member(8, MEMBER, 0, 5), member(9, MEMBER, 0, 3));
    await show(GuildManagerCenterView);
    await clock.advance(1000);
    const place = menuButton(2)!.toWorld();
    tell(member(8, MEMBER, 0, 5), member(10, MEMBER, 0, 4), member(9, MEMBER, 0, 3));
    await clock.advance(100);
    tapAt(place);
    press(entry(3));
    expect(line.requests('GuildOperation').map(([, message]) => message)).toEqual([
      { operationType: GuildOperationType.TickOut, id: 9 },
    ]);
  });

  it('signs in after the animation, but not if the screen was closed before its end', async () => {
    vi.spyOn(SocketMgr.Ins, 'isConnecting').mockReturnValue(true);
    join(5);
    for (const isClosed of [true, false]) {
      await show(GuildManagerCenterView);
      tap('signInBtn');
      tap('signInBtn');
      await clock.advance(100);
      if (isClosed) {
        UIMgr.Ins.close(GuildManagerCenterView, false);
        await show(GuildManagerCenterView);
        expect(find('signIn_btn_eff').active, 'the effect’s rest after the panel has opened again').toBe(
          false,
        );
      }
      await clock.advance(5000);
      expect(line.requests('GuildDevote')).toHaveLength(isClosed ? 0 : 1);
    }
  });
});

it('closes the hall and the screens above it when the player is removed from the guild', async () => {
  join(5);
  await show(GuildMainView);
  await show(GuildApplicantListView);
  expect(textOf('guildName')).toBe('guild5');
  line.sent.length = 0;
  line.receive(new GuildUpdateP_Guild_S2C(), { updateType: 1 });
  expect(line.requests('GetPlayerGuild')).toHaveLength(1);
  join(0);
  expect([UIMgr.Ins.isOpen(GuildMainView), UIMgr.Ins.isOpen(GuildApplicantListView)]).toEqual([false, false]);
  await show(MainView, undefined, UILayerType.Menu);
});
