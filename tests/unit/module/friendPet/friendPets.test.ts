import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { parseRichText } from '#engine/text/rich/parseRichText';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { ListView } from '#framework/view/list/ListView';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { friendRequests } from '#module/friend/friendRequests';
import { FriendPetModule, FriendPetModuleEventType as PetEvent } from '#module/friendPet/FriendPetModule';
import { FriendPetUtil } from '#module/friendPet/FriendPetUtil';
import type { PetPlace } from '#module/friendPet/items/FriendPetMainViewPetItem';
import type { PersonRowData } from '#module/friendPet/items/PersonRow';
import { FriendPetAskHelpSubViewType } from '#module/friendPet/view/FriendPetAskHelpPanel';
import {
  FriendPetArrestSuccPanel,
  FriendPetAskHelpPanel,
  FriendPetChallengePanel,
  FriendPetGetWorkRewardPanel,
  FriendPetInteractPanel,
  FriendPetMailDetailPanel,
  FriendPetMainPanel,
  FriendPetRebalPanel,
} from '#module/friendPet/views';
import { GuildModule } from '#module/guild/GuildModule';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import {
  AskForHelpR_FriendPet_S2C,
  CatchPetR_FriendPet_S2C,
  GetFriendPetInfoR_FriendPet_S2C,
  GetPetMailListR_FriendPet_S2C,
  GetWorkRewardsR_FriendPet_S2C,
  PetInfo_FriendPet_S2C,
  PetMailInfo_FriendPet_S2C,
  ReadPetMailR_FriendPet_S2C,
  WorkEndP_FriendPet_S2C,
  WorkInfo_FriendPet_S2C,
} from '#proxy/proto/FriendPetProto';
import { PetIdentity, PetMailStatus, PetWorkEnd } from '#proxy/proto/FriendProto';
import { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { GuildMember_Guild_S2C } from '#proxy/proto/GuildProto';
import {
  GetPublicPlayerMasterR_PlayerInfo_S2C,
  PlayerInfo_PlayerInfo_S2C,
  PublicPlayerInfo_PlayerInfo_S2C,
} from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import { readGame } from '#tables/check';
import { main, preload } from '#tables/index';
import { find, openStage, show, tap, textOf } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

const store = FriendPetModule.Ins;
let line: FakeLine;

beforeAll(() => {
  readGame(main, preload);
  openStage();
  store.onLoad();
});
beforeEach(() => {
  openStage();
  line = new FakeLine();
  vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
  const me = Object.assign(new PlayerInfo_PlayerInfo_S2C(), { playerId: 1, name: 'me' });
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue(me);
  store.onEnterGame();
});
afterEach(async () => {
  for (const view of [
    FriendPetArrestSuccPanel,
    FriendPetChallengePanel,
    FriendPetGetWorkRewardPanel,
    FriendPetInteractPanel,
    FriendPetMailDetailPanel,
    FriendPetMainPanel,
    FriendPetRebalPanel,
  ]) {
    UIMgr.Ins.close(view, false);
  }
  store.onExitGame();
  store.hearing.end();
  await clock.advance(0);
  vi.restoreAllMocks();
});

const card = (playerId: number) =>
  Object.assign(new BaseInfo_GameDef_S2C(), { playerId, name: `player ${playerId}` });
const pet = (playerId: number, catchDt = playerId) =>
  Object.assign(new PetInfo_FriendPet_S2C(), { baseInfo: card(playerId), catchDt });
const work = (uuid: string, playerId: number, values: Partial<WorkInfo_FriendPet_S2C> = {}) =>
  Object.assign(new WorkInfo_FriendPet_S2C(), {
    uuid,
    baseInfo: card(playerId),
    identity: PetIdentity.Master,
    endDt: 100,
    ...values,
  });
const mail = (uuid: string, status = PetMailStatus.Unread) =>
  Object.assign(new PetMailInfo_FriendPet_S2C(), { uuid, status });
const requests = (name: string) => line.requests(name).map(([, message]) => message);
const closeFight = (result: BattleOutcome) =>
  BattleModule.Ins.dispatchEvent(BattleModuleEventType.BattleViewClose, {
    battleType: BattleType.EBattleTypeFriend,
    result,
  } as never);

describe('a catch', () => {
  const isCatchShown = () => UIMgr.Ins.isOpen(FriendPetArrestSuccPanel);
  const catchPet = (...ids: number[]) =>
    line.receive(new CatchPetR_FriendPet_S2C(), { petInfos: List.from(ids.map((id) => pet(id))) });

  it('is shown when its battle screen closes', async () => {
    store.updatePetInfos([pet(2)]);
    catchPet(3, 2);
    expect(store.petInfos.map(({ baseInfo }) => baseInfo?.playerId)).toEqual([2, 3]);
    closeFight(BattleOutcome.EBattleResultWin);
    await clock.advance(300);
    expect(isCatchShown()).toBe(true);
  });

  it.each([
    ['from a lost battle', () => closeFight(BattleOutcome.EBattleResultLose)],
    ['without a battle screen', () => line.receive(new AskForHelpR_FriendPet_S2C())],
  ])('%s isn’t shown after a later battle', async (_, happen) => {
    catchPet(3);
    happen();
    closeFight(BattleOutcome.EBattleResultWin);
    await clock.advance(300);
    expect(isCatchShown()).toBe(false);
  });
});

it('ended work removes its pet or master, updates the pay list first, and marks robberies until seen', () => {
  store.updatePetInfos([pet(2), pet(3)]);
  store.updateMasterInfo(pet(4));
  const updates: PetEvent[] = [];
  for (const event of [PetEvent.EndWorkListUpdate, PetEvent.PetListUpdate, PetEvent.MasterUpdate] as const) {
    store.addListener(event, () => void updates.push(event), updates);
  }
  const robbed = work('a', 2, { reason: PetWorkEnd.Rob });
  // A repeated push counts once.
  for (let i = 0; i < 2; i++) {
    line.receive(new WorkEndP_FriendPet_S2C(), { workInfos: List.of(robbed, work('b', 4, { endDt: 200 })) });
  }
  expect(updates.slice(0, 3)).toEqual([
    PetEvent.EndWorkListUpdate,
    PetEvent.PetListUpdate,
    PetEvent.MasterUpdate,
  ]);
  expect([store.petInfos.length, store.master]).toEqual([1, undefined]);
  expect(store.endWorkList.map(({ uuid }) => uuid)).toEqual(['b', 'a']);
  expect(store.hasNewGrab()).toBe(true);
  store.confirmPetGrabInfo();
  store.updateEndWorkList([robbed]);
  expect(store.hasNewGrab()).toBe(false);
});

describe('letters', () => {
  it('trigger an update also when none are left, and are requested again after a late, empty answer', () => {
    let updates = 0;
    store.addListener(PetEvent.PetMailListUpdate, () => void updates++, requests);
    store.updateMailByList([mail('a')], true);
    line.receive(new GetPetMailListR_FriendPet_S2C(), { mailList: List.of() });
    expect([updates, store.mailDic.length]).toEqual([2, 0]);
    line.receive(new ReadPetMailR_FriendPet_S2C());
    expect(requests('GetPetMailList')).toHaveLength(1);
  });

  it('have a delete button only while they exist', async () => {
    store.updateMailByList([mail('a')], true);
    await show(FriendPetMailDetailPanel, { uuid: 'gone' });
    expect(find('friendPetMailDetailPanel').find('btn_del')?.active).toBe(false);
    UIMgr.Ins.close(FriendPetMailDetailPanel, false);
    await show(FriendPetMailDetailPanel, { uuid: 'a' });
    tap('btn_del');
    expect(requests('DelPetMail')).toEqual([{ uuid: 'a' }]);
  });
});

it('the panel before a fight for a pet asks for its master again after an absence, and closes once it is caught', async () => {
  const questions = () => line.requests('GetPublicPlayerMaster').length;
  await show(FriendPetChallengePanel, { playerId: 7 });
  expect(questions()).toBe(1);
  line.receive(new GetFriendPetInfoR_FriendPet_S2C(), {});
  expect(questions()).toBe(2);
  store.updatePetInfos([pet(7)]);
  expect(UIMgr.Ins.isOpen(FriendPetChallengePanel)).toBe(false);
});

it('the panel before a fight for a pet shows all its lines before the answer about that player', async () => {
  await show(FriendPetChallengePanel, { playerId: 7 });
  const lines = ['playerLevel', 'playerFightCap', 'identityTips', 'challengeTips'].map(textOf);
  expect(lines).toEqual(['LV.0', '战力：0', '暂无主人', '']);
  expect(find('identityTips').activeInHierarchy).toBe(true);
});

it('the yield of a pet’s work counts from 0 when the pet is chosen, and stays while the pets load anew', async () => {
  vi.spyOn(store, 'petUnlockList', 'get').mockReturnValue([0, 0]);
  vi.spyOn(HangUpModule.Ins, 'section', 'get').mockReturnValue(1);
  store.updatePetInfos([pet(7), pet(8)]);
  await show(FriendPetMainPanel);
  const answer = (playerId: number, num: number) => {
    const reply = Object.assign(new GetPublicPlayerMasterR_PlayerInfo_S2C(), { gives: List.of({ num }) });
    PlayerModule.Ins.dispatchEvent(PlayerModuleEventType.onGetPublicPlayerMasterInfoR, reply, playerId, '');
  };
  expect(textOf('rewardNum')).toBe('0');
  answer(7, 50);
  store.updatePetInfos([pet(7), pet(8)]);
  expect(textOf('rewardNum')).toBe('50');
  const choose = (index: number) => {
    const place = find('petList').getComponent(ListView)?.dataProvider[index] as PetPlace;
    place.onClick(place);
  };
  choose(1);
  expect(textOf('rewardNum')).toBe('0');
  choose(0);
  expect(textOf('rewardNum')).toBe('0');
});

it('one pet is caught at a time, also before the server has answered: there may be no place for another', async () => {
  vi.spyOn(store, 'unlockPetSlotNum', 'get').mockReturnValue(1);
  vi.spyOn(store, 'isCanArrest').mockReturnValue(true);
  const catchPet = async (playerId: number) => {
    await show(FriendPetChallengePanel, { playerId });
    tap('challengeBtn');
    return line.requests('CatchPet').length;
  };
  expect([await catchPet(7), await catchPet(8)]).toEqual([1, 1]);
  tellWaiters(line.requests('CatchPet')[0][2], (waiter) => waiter.reply({}));
  expect(await catchPet(8)).toBe(2);
  tellWaiters(line.requests('CatchPet')[1][2], (waiter) => waiter.reply({}));
});

it('who has just bought stamina isn’t told that it is lacking', async () => {
  vi.spyOn(store, 'unlockPetSlotNum', 'get').mockReturnValue(1);
  vi.spyOn(store, 'isCanArrest').mockReturnValue(false);
  const toast = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
  await show(FriendPetChallengePanel, { playerId: 7 });
  const isTold = () => {
    toast.mockClear();
    tap('challengeBtn');
    return toast.mock.calls.some(([words]) => words === '体力不足');
  };
  const before = isTold();
  friendRequests.buyPower(1);
  expect([before, isTold()]).toEqual([true, false]);
  tellWaiters(line.requests('BuyPower')[0][2], (waiter) => waiter.reply({}));
});

it('a pet fights for freedom once at a time, also by a helper: it may be free already', () => {
  store.rebel();
  store.askForHelp(6);
  expect([requests('Rebel').length, requests('AskForHelp').length]).toEqual([1, 0]);
  tellWaiters(line.requests('Rebel')[0][2], (waiter) => waiter.reply({}));
  store.askForHelp(6);
  expect(requests('AskForHelp')).toEqual([{ playerId: 6 }]);
  tellWaiters(line.requests('AskForHelp')[0][2], (waiter) => waiter.reply({}));
});

it('the list of a pet’s possible helpers stays on its tab when the master changes, and leaves out the new one', async () => {
  const members = [5, 6].map((id) => Object.assign(new GuildMember_Guild_S2C(), { baseInfo: card(id) }));
  vi.spyOn(GuildModule.Ins, 'memberList', 'get').mockReturnValue(members);
  store.updateMasterInfo(pet(5));
  await show(FriendPetAskHelpPanel);
  find('tabbar').getComponent(TabBarComponent)?.setIndex(FriendPetAskHelpSubViewType.Guild);
  const helpers = () => {
    const rows = find('content').getComponent(ScrollerListComponent)
      ?.dataProvider as readonly PersonRowData[];
    return rows.map(({ baseInfo }) => baseInfo?.playerId);
  };
  expect(helpers()).toEqual([6]);
  store.updateMasterInfo(pet(6));
  expect(helpers()).toEqual([5]);
  store.updateMasterInfo(undefined);
  expect(UIMgr.Ins.isOpen(FriendPetAskHelpPanel)).toBe(false);
});

it('claims the pay of one work after another, and none twice', async () => {
  const [first, second] = [work('a', 2), work('b', 3, { endDt: 90 })];
  store.updateEndWorkList([first, second]);
  await show(FriendPetGetWorkRewardPanel, { workInfo: first });
  tap('getRewardBtn');
  tap('getRewardBtn');
  expect(requests('GetWorkRewards')).toEqual([{ uuids: ['a'] }]);
  line.receive(new WorkEndP_FriendPet_S2C(), { workInfos: List.of(first) });
  tap('getRewardBtn');
  expect(requests('GetWorkRewards')).toEqual([{ uuids: ['a'] }, { uuids: ['b'] }]);
  line.receive(new GetWorkRewardsR_FriendPet_S2C(), { workInfos: List.of() });
  await clock.advance(500);
  expect(UIMgr.Ins.isOpen(FriendPetGetWorkRewardPanel)).toBe(false);
});

it.each([
  ['opens for a master and their pet', PetIdentity.Master, true],
  ['opens for a pet and its master', PetIdentity.Pet, true],
  ['stays closed for strangers', PetIdentity.Master, false],
])('the play screen %s', async (_, identity, isTied) => {
  if (isTied && identity === PetIdentity.Master) store.updatePetInfos([pet(2)]);
  if (isTied && identity === PetIdentity.Pet) store.updateMasterInfo(pet(2));
  await show(FriendPetInteractPanel, { identity, playerInfo: pet(2) });
  await clock.advance(300);
  expect(UIMgr.Ins.isOpen(FriendPetInteractPanel)).toBe(isTied);
});

it('the panel before a rebellion loads the team of the present master, also when it is opened again', async () => {
  const load = vi.spyOn(PlayerModule.Ins, 'getPublicPlayerData').mockReturnValue(undefined);
  store.updateMasterInfo(pet(2));
  for (let i = 0; i < 2; i++) await show(FriendPetRebalPanel);
  store.updateMasterInfo(pet(3));
  // The team with which the master guards a can has arrived for another screen.
  const guards = Object.assign(new PublicPlayerInfo_PlayerInfo_S2C(), {
    baseInfo: { playerId: 3, name: 'guards' },
  });
  PlayerModule.Ins.onPublicPlayerInfoR(guards, [Feature.Friend]);
  expect([load.mock.calls.map(([playerId]) => playerId), textOf('playerName')]).toEqual([
    [2, 2, 3],
    'player 3',
  ]);
});

it('shows names as typed, also if they contain markup', () => {
  const evil = '<on click="close">x';
  const rich = FriendPetUtil.decorateTips(
    '{master}请{pet}喝茶',
    { pet: evil, master: 'A&B' },
    { name: 'ff0000' },
  );
  const runs = parseRichText(rich);
  expect(runs.map(({ text }) => text).join('')).toBe(`A&B请${evil}喝茶`);
  expect(runs.some(({ event }) => event)).toBe(false);
});

it('breaks lines between words, counting visible characters without tags and escapes', () => {
  const lines = (text: string, count: number) =>
    FriendPetUtil.richTxtChangeLine(text, count)
      .split('\n')
      .map((part) =>
        parseRichText(part)
          .map(({ text }) => text)
          .join(''),
      );
  expect(lines('<color=#ff0000>一二三</color>四五六', 4)).toEqual(['一二三四', '五六']);
  expect(lines('Tickle A&amp;B with a feather', 7)).toEqual(['Tickle A&B', 'with a feather']);
});
