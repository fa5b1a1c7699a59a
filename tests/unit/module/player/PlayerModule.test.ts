import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { NameLO, PlayerLevelUpgradeLO } from '#config/table/player';
import { AgentMgr } from '#core/agent/AgentMgr';
import { GameMgr } from '#core/manager/GameMgr';
import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { releases } from '#core/stage/releases';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { MomentMgr } from '#framework/view/MomentMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import type { CommonTip } from '#module/common/CommonTip';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { PlayerModuleEventType as PlayerEvent, PlayerModule } from '#module/player/PlayerModule';
import { unlockFacts } from '#module/player/unlockRules';
import { UnlockType } from '#proxy/proto/CommonProto';
import { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import * as Proto from '#proxy/proto/PlayerInfoProto';
import { clock } from '#runtime/Clock';
import { RandomUtils } from '#runtime/RandomUtils';
import { forgetSingles } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { muteLog } from '../../muteLog';
import { fillTable } from '../common/view/stage';
import { FakeLine } from '../FakeLine';

fillTable(
  PlayerLevelUpgradeLO,
  [1, 2, 3, 4].map((level) => ({ level, exp: level * 100 })),
);
fillTable(NameLO, [
  { id: 1, adjective: 'brave ', noun: '' },
  { id: 2, adjective: '', noun: 'fox' },
]);

const record = (values: object) =>
  Object.assign(new Proto.PlayerInfo_PlayerInfo_S2C(), {
    playerId: 200001,
    name: 'anna',
    level: 1,
    fightCap: 50,
    ...values,
  });

let player: PlayerModule;
let line: FakeLine;
let events: string[];
let opened: unknown[];

beforeEach(() => {
  clock.takeOver(1_800_000_000_000);
  forgetSingles();
  muteLog();
  line = new FakeLine();
  opened = [];
  vi.spyOn(UIMgr.Ins, 'open').mockImplementation((key: unknown) => {
    opened.push((key as { name?: string }).name ?? key);
  });
  player = PlayerModule.Ins;
  events = [];
  player.onLoad();
  player.onEnterGame();
  const ignoredEvents = [PlayerEvent.BindPhoneStatusUpdate];
  for (let event = 0; PlayerEvent[event]; event++) {
    if (!ignoredEvents.includes(event)) player.addListener(event, () => events.push(PlayerEvent[event]));
  }
});
afterEach(() => vi.restoreAllMocks());

describe('the player’s own record', () => {
  it('reports a new name and a new fight capacity, but not at the login', () => {
    const report = vi.spyOn(SDKMgr.Ins, 'nodeRecord').mockReturnValue();
    const save = vi.spyOn(SDKMgr.Ins, 'SaveOpenContextData').mockReturnValue();
    const fight = vi.fn();
    player.showFightChange = fight;
    player.onRequestPlayerInfo(record({}));
    expect([events, save.mock.calls]).toEqual([['PlayerInfoUpdate'], []]);
    line.receive(new Proto.PlayerInfoP_PlayerInfo_S2C(), { info: record({ name: 'bella', fightCap: 20 }) });
    expect(fight).toHaveBeenCalledWith(-30, 20);
    expect(report).toHaveBeenCalledWith(ReportType.RoleRename, 'anna');
    expect(save.mock.calls).toEqual([['anna']]);
    expect(events.slice(1)).toEqual(['PlayerInfoUpdate', 'PlayerFightUpdate']);
  });

  it.each([
    ['', 1],
    ['http://host/old', 1],
    ['fox', 0],
  ])('sends the host’s picture to replace %j: %i times', (avatar, count) => {
    player.onRequestPlayerInfo(record({ avatar }));
    player.takeHostAvatar('http://host/new');
    expect(line.requests('ChangeAvatar')).toHaveLength(count);
  });

  it('gains levels by experience only, several at once', () => {
    player.onGetExp(50);
    expect(events).toEqual([]);
    player.onRequestPlayerInfo(record({ exp: 60 }));
    player.onGetExp(250);
    expect(player.playerInfo).toMatchObject({ level: 3, exp: 10 });
    player.onPlayerInfoPush(record({ level: 9, exp: 9 }));
    expect(player.playerInfo).toMatchObject({ level: 3, exp: 10 });
    expect(events).toEqual(['PlayerInfoUpdate', 'LevelUp', 'ExpUpdate', 'PlayerInfoUpdate']);
  });

  it('takes over level and experience from the server after a reconnection', () => {
    player.onRequestPlayerInfo(record({ exp: 60 }));
    const info = record({ level: 2, exp: 5 });
    line.receive(new GetLoginGameCommonInfoR_LoginGame_S2C(), { playerInfo: { info } }, [
      () => player.onRequestPlayerInfo(info),
    ]);
    expect(player.playerInfo).toMatchObject({ level: 2, exp: 5 });
    expect(events).toContain('LevelUp');
  });

  it.each([
    ['first', true],
    ['last', false],
  ])('shows a new level after its experience has arrived, with the push coming %s', (_when, isPushFirst) => {
    const queue = vi.spyOn(CommonModule.Ins, 'updateWaitShowModuleByType');
    const moments: string[] = [];
    vi.spyOn(MomentMgr.Ins, 'show').mockImplementation(({ name }) => void moments.push(name));
    player.onRequestPlayerInfo(record({}));
    const pushLevelUp = () =>
      line.receive(new Proto.LevelUpRewardP_PlayerInfo_S2C(), { level: 2, oldLevel: 1 });
    if (isPushFirst) pushLevelUp();
    TimeMgr.Ins.onUpdate(0.05);
    expect(moments).toEqual([]);
    player.onGetExp(100);
    if (!isPushFirst) pushLevelUp();
    TimeMgr.Ins.onUpdate(0.05);
    expect([moments, queue.mock.calls.length]).toEqual([['PlayerLevelUpPanel'], 1]);
  });

  it('tells two levels that have waited together in one message', () => {
    const waiting: (() => void)[] = [];
    vi.spyOn(MomentMgr.Ins, 'show').mockImplementation((_view, { tell }) => void waiting.push(tell!));
    const show = vi.spyOn(PopMgr.Ins, 'show').mockReturnValue();
    player.onRequestPlayerInfo(record({ level: 3 }));
    for (const level of [2, 3]) {
      line.receive(new Proto.LevelUpRewardP_PlayerInfo_S2C(), { level, oldLevel: level - 1 });
      TimeMgr.Ins.onUpdate(0.05);
    }
    for (const tell of waiting) tell();
    expect([waiting.length, show.mock.calls]).toEqual([2, [['升到3级了']]]);
  });

  it('checks every kind of condition but those of the tower and the adventure', () => {
    const warn = vi.spyOn(UnlockMgr.Ins, 'logWarning').mockReturnValue();
    const isUnchecked = (kind: UnlockType) => {
      warn.mockClear();
      UnlockMgr.Ins.checkPassForInfo([kind]);
      return warn.mock.calls.length > 0;
    };
    const kinds = Object.values(UnlockType).filter((kind) => typeof kind === 'number');
    expect(kinds.filter(isUnchecked)).toEqual([UnlockType.ChampionNum, UnlockType.HangUpSection]);
  });

  it('reads the levels of guild and adventure from other stores', () => {
    vi.spyOn(unlockFacts, 'guildLevel').mockReturnValue(5);
    vi.spyOn(unlockFacts, 'section').mockReturnValue(2);
    player.onRequestPlayerInfo(record({ level: 3 }));
    const check = (...condition: [number, ...number[]]) => UnlockMgr.Ins.checkPassForInfo(condition);
    expect([
      check(UnlockType.LevelAndGuildLevel, 3, 5),
      check(UnlockType.LevelAndGuildLevel, 3, 6),
      check(UnlockType.RoleSectionLevel, 2),
      check(UnlockType.RoleSectionLevel, 3),
    ]).toEqual([true, false, true, false]);
  });

  it('checks conditions on level and VIP level', () => {
    player.onRequestPlayerInfo(record({ level: 3 }));
    player.updateVipInfo(
      Object.assign(new Proto.PlayerVip_PlayerInfo_S2C(), { vipLevel: 2, vipGiftGot: '[1]' }),
    );
    const check = (...condition: [number, ...number[]]) => UnlockMgr.Ins.checkPassForInfo(condition);
    expect([
      check(UnlockType.Level, 3),
      check(UnlockType.Level, 4),
      check(UnlockType.LevelOrVipLevel, 9, 2),
      check(UnlockType.LevelAndVipLevel, 3, 5),
      check(UnlockType.Enable, 0),
    ]).toEqual([true, false, true, false, false]);
    const info: { ext?: { tips?: string; requestLevel?: number } } = {};
    UnlockMgr.Ins.checkPassForInfo([UnlockType.LevelAndVipLevel, 3, 5], info);
    expect(info.ext).toMatchObject({ tips: 'VIP等级达到5级解锁', requestLevel: 3, viplevel: 5 });
    expect(player.playerVip.vipGiftGot[1]).toBe(true);
    expect(events.slice(1)).toEqual(['VipExpUpdate', 'VipLevelUpdate']);
  });
});

describe('other players', () => {
  const publicPlayer = { baseInfo: { playerId: 300, name: 'carl' } };
  const ask = (...rest: [seconds?: number, ...extra: unknown[]]) =>
    player.getPublicPlayerData(300, 7, ...rest);

  it('are requested once at a time, and then cached for as long as the caller allows', async () => {
    const replies: unknown[][] = [];
    player.addListener(PlayerEvent.onPublicPlayerInfoR, (_, values) => replies.push(values));
    expect([ask(60, 'list'), ask(60, 'rank')]).toEqual([undefined, undefined]);
    const [[name, request, args], ...others] = line.sent;
    expect([name, request, others.length]).toEqual(['GetPublicPlayer', { playerId: 300, moduleId: 7 }, 0]);
    line.receive(new Proto.GetPublicPlayerR_PlayerInfo_S2C(), { publicPlayer }, args);
    await clock.advance(60_000);
    expect(ask(60, 'rank')).toBe(publicPlayer);
    expect(replies).toEqual([
      [publicPlayer, 'list'],
      [publicPlayer, 'rank'],
    ]);
    await clock.advance(1000);
    expect([ask(), line.sent.length]).toEqual([undefined, 2]);
  });

  it('have a record without heroes if only their base record is known', () => {
    const { baseInfo } = publicPlayer;
    line.receive(new Proto.GetMultiBasePlayerInfosR_PlayerInfo_S2C(), { baseInfos: [baseInfo] });
    expect(player.getPublicPlayerData(300)).toMatchObject({ baseInfo, heroList: [] });
    expect(line.sent).toEqual([]);
  });

  it('are unaffected by a late answer without its request', () => {
    player.getPublicPlayerDetailData(300);
    line.receive(new Proto.GetPublicPlayerDetailInfoR_PlayerInfo_S2C(), { detailInfo: {} }, []);
    expect(player.getPlayerDetailByModule(300, 1401)).toBeNull();
  });
});

describe('the server', () => {
  it('closes the connection after a login elsewhere, and offers only a new login', () => {
    const steps: string[] = [];
    vi.spyOn(AgentMgr.Ins, 'manualClose').mockImplementation(() => void steps.push('closed'));
    const restart = vi.spyOn(GameMgr.Ins, 'restart').mockReturnValue();
    let tip: CommonTip = {};
    vi.mocked(UIMgr.Ins.open).mockImplementationOnce(
      (_key: unknown, layer: UILayerType, question: unknown) => {
        steps.push(`asked on the layer ${UILayerType[layer]}`);
        tip = question as CommonTip;
      },
    );
    line.receive(new Proto.PushErrorP_PlayerInfo_S2C(), { err: 10143 });
    // The end of a battle closes the screens of the layer View.
    expect(steps).toEqual(['closed', 'asked on the layer Post']);
    expect(tip).toMatchObject({ noOKBtn: true, clickBtnClose: true });
    tip.clickCB?.({ type: 0 });
    expect(restart).toHaveBeenCalledTimes(1);
    line.receive(new Proto.PushErrorP_PlayerInfo_S2C(), { err: 11509 });
    line.receive(new Proto.PushErrorP_PlayerInfo_S2C(), { err: 1 });
    expect(opened).toEqual(['ForceUpdateView']);
  });

  it.each([
    [UILayerType.Post, true],
    [UILayerType.View, false],
  ])(
    'after a login elsewhere, a new release waits for the player: dialog on layer %i, %s',
    (layer, waits) => {
      vi.spyOn(UIMgr.Ins, 'getLayerOf').mockReturnValue(layer);
      expect(releases.autoPlays.some((plays) => plays())).toBe(waits);
    },
  );

  it.each([
    [3, true],
    [2, false],
  ])('sends rewards, which open a screen for source %i: %s', (rewardSource, isShown) => {
    const handle = vi.spyOn(EntityDataParser.Ins, 'handleClientRewardAndCost').mockReturnValue();
    const given = { clientReward: 'reward', clientCost: 'cost' };
    line.receive(new Proto.PushRewardP_PlayerInfo_S2C(), { rewardSource, ...given });
    expect(handle).toHaveBeenCalledWith('reward', 'cost', isShown);
  });

  it('starts the new day', () => {
    const next = vi.spyOn(GameMgr.Ins, 'onNewDay').mockReturnValue();
    line.receive(new Proto.OnNewDayP_PlayerInfo_S2C());
    expect([events, next.mock.calls.length]).toEqual([['OnNewDayPush'], 1]);
  });
});

it('a random name has both parts, without a space', () => {
  vi.spyOn(RandomUtils, 'random').mockReturnValue(0.99);
  // Names can't contain spaces.
  expect(player.getRandomName()).toBe('bravefox');
});
