import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { canShelf } from '#assets/friend/shelf';
import { ConstLO } from '#config/table/ConstLO';
import { FriendCansLO } from '#config/table/friends';
import { ON_SHOW_DATA_TYPE } from '#core/constant/ClientEnum';
import { ServerClock } from '#core/utils/time/ServerClock';
import { page } from '#engine/host/page';
import type { Point } from '#engine/math/geometry';
import { buildNode } from '#engine/prefab/build';
import { GameSprite } from '#extension/game/GameSprite';
import { failAll, tellWaiters } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import type { CommonTip } from '#module/common/CommonTip';
import { CommonRewardView } from '#module/common/views';
import { TeamFormationModule } from '#module/formation/TeamFormationModule';
import { FriendEventType, FriendModule } from '#module/friend/FriendModule';
import { friendRequests } from '#module/friend/friendRequests';
import { rowsFor } from '#module/friend/friendRows';
import { ShelfCan } from '#module/friend/items/ShelfCan';
import { FriendViewType } from '#module/friend/types';
import { FriendCanFormationView, FriendCanInfoPanel, FriendMainSubView } from '#module/friend/views';
import { HeroModule } from '#module/hero/HeroModule';
import { LostAnswers } from '#module/net/LostAnswers';
import { type OwnedThing, stocks } from '#module/net/stocks';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import { OtherPlayerInfoPanel } from '#module/player/views';
import { Feature } from '#proxy/proto/CommonProto';
import {
  CanInfo_Friend_S2C,
  CanRecord_Friend_S2C,
  CaptureCanR_Friend_S2C,
  DelFriendP_Friend_S2C,
  FriendGiftType,
  FriendGoodsInfo_Friend_S2C,
  FriendInfo_Friend_S2C,
  GetRecommendListR_Friend_S2C,
  PetCanInfo_Friend_S2C,
  PowerInfo_Friend_S2C,
  RefreshPetListR_Friend_S2C,
  SelectPetInfo_Friend_S2C,
} from '#proxy/proto/FriendProto';
import { BaseInfo_GameDef_S2C, Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { JoinMailBlackListR_Mail_S2C } from '#proxy/proto/MailProto';
import {
  ChangeModuleHeroListR_ModuleTeam_S2C,
  GetModuleTeamInfoR_ModuleTeam_S2C,
} from '#proxy/proto/ModuleTeamProto';
import { PlayerInfo_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { List } from '#runtime/List';
import friends from '#server/modules/Friend';
import { startTestWorld } from '../../server/testWorld';
import { fillTable, find, openStage, root, show, tap, tapAt } from '../common/view/stage';
import { FakeLine } from '../FakeLine';
import { ServedLine } from '../ServedLine';

const [ME, ANNA, BELLA, CARLA] = [100, 1, 2, 3];
const store = FriendModule.Ins;
let line: FakeLine;
let toasts: string[];

beforeAll(() => {
  fillTable(ConstLO, [
    { key: 'FriendRecoverPowerCD', constValue: '600' },
    { key: 'FriendRobCansPower', constValue: '5' },
  ]);
  fillTable(FriendCansLO, [
    { level: 1, openDts: '[60,900]', icon: 'can' },
    { level: 2, openDts: '[60,900]' },
  ]);
  store.onLoad();
});
beforeEach(() => {
  clock.takeOver(1_000_000_000_000);
  line = new FakeLine();
  toasts = [];
  vi.spyOn(PopMgr.Ins, 'show').mockImplementation((text) => void toasts.push(text));
  PlayerModule.Ins.onRequestPlayerInfo(
    Object.assign(new PlayerInfo_PlayerInfo_S2C(), { playerId: ME, name: 'me' }),
  );
  store.onEnterGame();
});
afterEach(() => {
  endCaptures();
  store.hearing.end();
  store.onExitGame();
  vi.restoreAllMocks();
});

const now = () => ServerClock.Ins.serverTime();
const friend = (playerId: number, more: object = {}) =>
  Object.assign(new FriendInfo_Friend_S2C(), {
    baseInfo: Object.assign(new BaseInfo_GameDef_S2C(), { playerId, name: `p${playerId}` }, more),
  });
const can = (level: number, playerId: number, openDt = 0, refreshDt = 1) =>
  Object.assign(new CanInfo_Friend_S2C(), { level, playerId, openDt, refreshDt, totalDt: 100 });
const canOf = (owner: number, canInfo: CanInfo_Friend_S2C) =>
  Object.assign(new PetCanInfo_Friend_S2C(), { playerId: owner, canInfo });
/** Ends the requests for cans, as only one can be pending. */
const endCaptures = () => {
  for (const [, , args] of line.requests('CaptureCan')) tellWaiters(args, (waiter) => waiter.reply({}));
};
const requests = (name: string) => line.requests(name).map(([, message]) => message);
const isDotShown = (dot: number) => NoticeMgr.Ins.isNoticeShow(dot);

describe('hearts', () => {
  const detail = (given: boolean, got: boolean, taken: boolean) =>
    Object.assign(new FriendGoodsInfo_Friend_S2C(), {
      playerId: ANNA,
      detailList: List.of({
        rewardType: FriendGiftType.Heart,
        hasToken: given,
        hasBeenToken: got,
        hasReceived: taken,
      }),
    });

  it.each([
    ['no record', undefined, false, true],
    ['both have given', detail(true, true, false), true, false],
    ['the friend’s heart is claimed, none is given', detail(false, true, true), false, true],
    ['both have given, and the friend’s heart is claimed', detail(true, true, true), false, false],
  ])('can be claimed or given as recorded: %s', (_, record, mayTake, mayGive) => {
    if (record) store.updateGoodList([record]);
    // Strangers neither give nor get hearts.
    expect([
      store.canGetGift(ANNA, FriendGiftType.Heart),
      store.canGiveGift(ANNA, FriendGiftType.Heart),
    ]).toEqual([false, false]);
    store.updateFriendList([friend(ANNA)], true);
    expect([
      store.canGetGift(ANNA, FriendGiftType.Heart),
      store.canGiveGift(ANNA, FriendGiftType.Heart),
    ]).toEqual([mayTake, mayGive]);
  });
});

describe('cans', () => {
  it('captured by another player leave the shelf after a second, unless they have opened by then', async () => {
    store.updateSelfCanList([can(1, ANNA, now() + 50), can(2, BELLA, now() + 1)]);
    store.updateCanList([canOf(ANNA, can(1, CARLA)), canOf(BELLA, can(2, CARLA))]);
    const onUpdate = vi.fn();
    store.addListener(FriendEventType.CAN_UPDATE, onUpdate);
    expect(store.selfCans).toHaveLength(2);
    await clock.advance(1000);
    expect(store.selfCans.map(({ canInfo }) => canInfo.level)).toEqual([2]);
    expect(onUpdate).toHaveBeenCalledOnce();
    store.removeListener(FriendEventType.CAN_UPDATE, onUpdate);
  });

  it('that change while the player chooses a team show their new holder, or close the screen', async () => {
    openStage();
    const ask = vi.spyOn(PlayerModule.Ins, 'getPublicPlayerData').mockReturnValue(undefined);
    const held = (holder: number) => can(1, holder, now() + 900);
    store.addCanList(canOf(CARLA, held(ANNA)));
    await show(FriendCanFormationView, { canInfo: held(ANNA), ownerId: CARLA });
    expect(ask.mock.lastCall?.[0]).toBe(ANNA);
    store.updateCanList([canOf(CARLA, held(BELLA))]);
    expect(ask.mock.lastCall?.[0]).toBe(BELLA);
    // Bella has just given it up. The server's clock may be a little ahead.
    store.updateCanList([canOf(CARLA, can(1, 0, 0, now() + 1))]);
    expect(UIMgr.Ins.isOpen(FriendCanFormationView)).toBe(true);
    store.updateCanList([canOf(CARLA, can(1, 0, 0, now() + 3600))]);
    expect(UIMgr.Ins.isOpen(FriendCanFormationView)).toBe(false);
  });

  it('aren’t attacked by a late answer to the last visit of the screen', async () => {
    openStage();
    TeamFormationModule.Ins.onLoad();
    const hero = Object.assign(new Hero_GameDef_S2C(), { uuid: 'a', pos: 1 });
    vi.spyOn(HeroModule.Ins, 'heroList', 'get').mockReturnValue([hero]);
    const visit = (ownerId: number) =>
      show(FriendCanFormationView, { canInfo: can(1, 0, now() + 900), ownerId });
    const answer = (i: number) => {
      const [, teamInfo, args] = line.requests('ChangeModuleHeroList').at(i) ?? [];
      line.receive(new ChangeModuleHeroListR_ModuleTeam_S2C(), { teamInfo }, args);
    };
    await visit(ANNA);
    tap('btn_capture');
    UIMgr.Ins.close(FriendCanFormationView, false);
    await visit(BELLA);
    answer(1);
    expect(requests('CaptureCan')).toEqual([]);
    tap('btn_capture');
    answer(-1);
    expect(requests('CaptureCan')).toEqual([{ playerId: BELLA }]);
  });

  it('aren’t attacked by the guards of another one, also if the server tells late who they are', async () => {
    openStage();
    TeamFormationModule.Ins.onLoad();
    const heroes = ['a', 'b'].map((uuid, i) => Object.assign(new Hero_GameDef_S2C(), { uuid, pos: i + 1 }));
    vi.spyOn(HeroModule.Ins, 'heroList', 'get').mockReturnValue(heroes);
    store.updateSelfCanList([can(2, ANNA, now() + 900)]);
    await show(FriendCanFormationView, { canInfo: can(1, 0), ownerId: BELLA });
    const teamInfo = { moduleId: Feature.CaptureCan2, heroList: [{ uuid: 'a', pos: 1 }] };
    line.receive(new GetModuleTeamInfoR_ModuleTeam_S2C(), { teamInfo });
    tap('btn_capture');
    expect(requests('ChangeModuleHeroList').at(-1)).toEqual({
      moduleId: Feature.CaptureCan1,
      heroList: [{ uuid: 'b', pos: 2 }],
    });
    UIMgr.Ins.close(FriendCanFormationView, false);
    TeamFormationModule.Ins.onExitGame();
  });

  it('can’t be taken until the last one’s answer has told which levels and heroes are free', async () => {
    openStage();
    store.addCanList(canOf(BELLA, can(1, 0)));
    store.takeCan(ANNA);
    await show(FriendCanInfoPanel, { canInfo: can(1, 0), ownerId: BELLA });
    tap('btn_capture');
    line.receive(new CaptureCanR_Friend_S2C(), { capCans: List.of(can(1, ANNA, now() + 900)) });
    endCaptures();
    toasts = [];
    tap('btn_capture');
    expect(toasts).toEqual(['已占领同等级罐头']);
    expect(UIMgr.Ins.isOpen(FriendCanFormationView)).toBe(false);
  });

  it('that ripen while the player is asked whether to give them up are opened', async () => {
    openStage();
    const tips: CommonTip[] = [];
    vi.spyOn(CommonModule.Ins, 'showCommonTip').mockImplementation((tip) => void tips.push(tip));
    store.updateSelfCanList([can(1, ANNA, now() + 5)]);
    await show(FriendCanInfoPanel, { canInfo: store.selfCans[0].canInfo, ownerId: ME });
    tap('btn_giveup');
    await clock.advance(6000);
    tips[0].onConfirm?.();
    expect([requests('GiveUpCan'), requests('OpenCan')]).toEqual([[], [{ level: 1 }]]);
  });

  it('show what was in them also if the answer to their opening was lost', () => {
    const owned = new Map<string, OwnedThing>();
    stocks.push(() => owned);
    const open = vi.spyOn(UIMgr.Ins, 'open').mockReturnValue(undefined as never);
    friendRequests.open(2);
    line.close();
    owned.set('treat', { type: 1, code: 1, num: 3 });
    LostAnswers.Ins.onReloaded();
    stocks.pop();
    expect(open.mock.calls.map(([view]) => view)).toEqual([CommonRewardView]);
  });

  it('that are gone leave an empty place', () => {
    const place = buildNode(canShelf(0)).find('gp_can0')!;
    const shelf = place.getComponent(ShelfCan)!;
    const shown = () =>
      ['can_time', 'can_timeBg', 'can_bar', 'can_dot'].map((name) => place.find(name)?.active);
    const held = (openDt: number) => ({ playerId: ANNA, canInfo: can(1, ME, openDt) });
    shelf.can = held(now() + 50);
    expect(shown()).toEqual([true, true, true, false]);
    shelf.can = held(now());
    expect(shown()).toEqual([true, true, false, true]);
    shelf.can = undefined;
    expect(shown()).toEqual([false, false, false, false]);
  });

  it('are never out of sight while they open', async () => {
    openStage();
    const place = root!.addChild(buildNode(canShelf(0)).find('gp_can0')!);
    place.getComponent(ShelfCan)!.can = { playerId: ANNA, canInfo: can(1, ME, now() + 5) };
    await clock.advance(1000);
    const icon = place.find('can_icon')!.getComponent(GameSprite)!;
    const seen = new Set<string>();
    const stop = clock.onFrame(() => void seen.add(icon.spriteFrame ? icon.source : 'nothing'));
    await clock.advance(6000);
    stop();
    place.destroy();
    expect([...seen]).toEqual(['shuzhi/can', 'shuzhi/can2']);
  });

  it('show the red dot when one opens by the server’s clock', async () => {
    NoticeMgr.Ins.registerCB(NoticeType.Friend_Can, store.hasCanReward, store);
    store.updateSelfCanList([can(1, ANNA, now() + 30)]);
    expect(isDotShown(NoticeType.Friend_Can)).toBe(false);
    await clock.advance(29_000);
    expect(isDotShown(NoticeType.Friend_Can)).toBe(false);
    await clock.advance(2000);
    expect(isDotShown(NoticeType.Friend_Can)).toBe(true);
  });

  it.each([
    ['show the red dot', [1], 5, true],
    ['show no red dot while the shelf is full', [1, 2, 3], 5, false],
    ['show no red dot without the stamina to take one', [1], 4, false],
  ])('that are free %s', (_, held, power, isShown) => {
    NoticeMgr.Ins.registerCB(NoticeType.Friend_Can, store.hasCanReward, store);
    store.updateSelfCanList(held.map((level) => can(level, ANNA, now() + 900)));
    store.addCanList(canOf(BELLA, can(4, 0)));
    expect(isDotShown(NoticeType.Friend_Can), 'before the stamina is known').toBe(false);
    store.updatePowerInfo(Object.assign(new PowerInfo_Friend_S2C(), { power }));
    expect(isDotShown(NoticeType.Friend_Can)).toBe(isShown);
  });

  it('that are free show the red dot once there is stamina to take one', async () => {
    NoticeMgr.Ins.registerCB(NoticeType.Friend_Can, store.hasCanReward, store);
    store.addCanList(canOf(BELLA, can(4, 0)));
    store.updatePowerInfo(Object.assign(new PowerInfo_Friend_S2C(), { power: 4, recoverDt: now() }));
    await clock.advance(599_000);
    expect(isDotShown(NoticeType.Friend_Can)).toBe(false);
    await clock.advance(2000);
    expect(isDotShown(NoticeType.Friend_Can)).toBe(true);
  });

  it('show a toast with the opening time once after a capture', () => {
    const capCans = List.of(Object.assign(can(2, ANNA, now() + 900), { totalDt: 0 }));
    line.receive(new CaptureCanR_Friend_S2C(), { capCans });
    expect(toasts).toEqual(['占领成功，15分0秒后既可领取']);
    line.receive(new CaptureCanR_Friend_S2C(), { capCans });
    expect(toasts).toHaveLength(1);
  });

  it('are sorted by level, and those still refreshing come last', () => {
    store.updateFriendList([friend(ANNA), friend(BELLA), friend(CARLA)], true);
    store.canList = List.of(
      canOf(ANNA, can(1, 0)),
      canOf(BELLA, can(5, 0, 0, now() + 9)),
      canOf(CARLA, can(2, BELLA, now() + 9)),
      canOf(ME, can(2, 0)),
      canOf(77, can(2, ME, now() + 9)),
      canOf(78, can(0, 0)),
    );
    expect(rowsFor(FriendViewType.Can).map(({ vo }) => vo.baseInfo?.playerId)).toEqual([
      ...[ME, CARLA, 77, ANNA, BELLA],
    ]);
  });
});

it('a fight over a can that the server tells of again is listed once', () => {
  const fight = (battleUuid: string) => Object.assign(new CanRecord_Friend_S2C(), { battleUuid });
  store.records = List.of(fight('a'));
  store.addRecordList([fight('b')]);
  store.addRecordList([fight('b'), fight('c')]);
  expect(store.records.map(({ battleUuid }) => battleUuid)).toEqual(['c', 'b', 'a']);
});

describe('stamina', () => {
  const power = (value: number, recoverDt: number) =>
    Object.assign(new PowerInfo_Friend_S2C(), { power: value, recoverDt });

  it('rises by one after its recovery time on any screen, and is then requested from the server', async () => {
    store.updatePowerInfo(power(3, now()));
    await clock.advance(599_000);
    expect(store.powerInfo?.power).toBe(3);
    await clock.advance(1500);
    expect(store.powerInfo?.power).toBe(4);
    expect(requests('GetFriendPetCanInfo')).toHaveLength(0);
    await clock.advance(600_000);
    expect([store.powerInfo?.power, requests('GetFriendPetCanInfo').length]).toEqual([4, 1]);
  });
});

it.each([
  [7, [{ friendId: 7 }]],
  ['8', [{ friendId: 8 }]],
  [ME, []],
  [0, []],
  ['1.5', []],
  ['7;drop', []],
  [undefined, []],
])('a link from player %o sends these friend requests: %o', async (friendId, applications) => {
  page.onShowQuery = { [ON_SHOW_DATA_TYPE.AddFriend]: { friendId } };
  clock.start();
  await clock.advance(100);
  expect(requests('AddFriend')).toEqual(applications);
});

it('a friend request for a link isn’t lost if the connection has closed while the player followed the link', async () => {
  page.onShowQuery = { [ON_SHOW_DATA_TYPE.AddFriend]: { friendId: 7 } };
  clock.start();
  await clock.advance(100);
  failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'unsent' });
  await clock.advance(100);
  expect(requests('AddFriend')).toHaveLength(1);
  LostAnswers.Ins.onReloaded();
  expect(requests('AddFriend')).toEqual([{ friendId: 7 }, { friendId: 7 }]);
  failAll(line.sent.at(-1)?.[2] ?? [], { reason: 'refused', err: 1 });
  LostAnswers.Ins.onReloaded();
  expect(requests('AddFriend')).toHaveLength(2);
});

it('never sends a player id that is too large for its field', () => {
  for (const playerId of [2 ** 32 + 7, 0, 7]) store.takeCan(playerId);
  expect(requests('CaptureCan')).toEqual([{ playerId: 7 }]);
});

it('an answer to all friend requests waits for single ones, and no single one is sent meanwhile', () => {
  store.updateRequestList(List.of(friend(CARLA)));
  friendRequests.agree(ANNA);
  friendRequests.reject(BELLA);
  friendRequests.agree(0);
  for (const [, , args] of [...line.sent]) tellWaiters(args, (waiter) => waiter.reply({}));
  friendRequests.agree(CARLA);
  expect([...requests('AgreeRequest'), ...requests('RejectRequest')]).toEqual(
    [ANNA, 0, BELLA].map((friendId) => ({ friendId })),
  );
});

it('a recommended player who has become a friend isn’t recommended any more', () => {
  const reply = new GetRecommendListR_Friend_S2C();
  store.updateRecommendList(Object.assign(reply, { recommendList: List.of(friend(ANNA), friend(BELLA)) }));
  store.updateFriend(friend(ANNA));
  expect(rowsFor(FriendViewType.Recommend).map(({ vo }) => vo.baseInfo?.playerId)).toEqual([BELLA]);
});

it('a friend request shows the red dot until it is answered', () => {
  NoticeMgr.Ins.registerCB(NoticeType.Friend_Request, store.hasRequestNotAgree, store);
  store.updateRequestList([friend(ANNA)], true);
  expect(isDotShown(NoticeType.Friend_Request)).toBe(true);
  store.deleteRequestPlayer(ANNA);
  expect(isDotShown(NoticeType.Friend_Request)).toBe(false);
  // The player blocks a repeated request.
  store.updateRequestList([friend(ANNA)], true);
  line.receive(new JoinMailBlackListR_Mail_S2C(), { blackList: List.of(ANNA) });
  expect(isDotShown(NoticeType.Friend_Request)).toBe(false);
});

it('a friend who leaves closes their own card, but not that of another player', async () => {
  openStage();
  for (const id of [ANNA, BELLA]) store.updateFriend(friend(id));
  await show(OtherPlayerInfoPanel, { playerId: ANNA });
  const isOpen = [BELLA, ANNA].map((friendId) => {
    line.receive(new DelFriendP_Friend_S2C(), { friendId });
    return UIMgr.Ins.isOpen(OtherPlayerInfoPanel);
  });
  expect(isOpen).toEqual([true, false]);
});

it('forgets all friends when the player leaves the game', () => {
  line.receive(new RefreshPetListR_Friend_S2C(), {
    petInfos: List.of(new SelectPetInfo_Friend_S2C()),
    lRefreshDt: 5,
  });
  store.updateFriendList([friend(ANNA)], true);
  store.onExitGame();
  expect([store.petFetchPlayers.length, store.petFetchTime, store.friendList.length]).toEqual([0, 0, 0]);
});

it('suggested friends are asked one after another, although each leaves the list with the answer', async () => {
  const testWorld = await startTestWorld();
  const served = new ServedLine(await testWorld.join('anna'), [friends]);
  friendRequests.all();
  await clock.advance(0);
  await show(FriendMainSubView, { viewType: FriendViewType.Recommend });
  await clock.advance(1000);
  served.delay = 0.3;
  const add = vi.spyOn(friendRequests, 'add');
  const idsNow = () => rowsFor(FriendViewType.Recommend).map(({ vo }) => vo.baseInfo?.playerId);
  const list = find('recommendList').getComponent(ScrollerListComponent);
  const ids = idsNow().slice(0, 4);
  for (const id of ids) {
    const place = list?.getItemByIndex(idsNow().indexOf(id))?.find('btn_apply')?.toWorld() as Point;
    // The player has seen the row there before the finger comes down.
    await clock.advance(250);
    tapAt(place, clock.now() / 1000);
    await clock.advance(250);
  }
  expect(add.mock.calls.map(([id]) => id)).toEqual(ids);
});
