import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { HangUpCreepLO } from '#config/table/hangUp';
import { PrefabAsset } from '#engine/assets/PrefabAsset';
import type { Node } from '#engine/scene/Node';
import { ResourceManager } from '#extension/resources/ResourceManager';
import { tellWaiters } from '#extension/socket/RequestWaiter';
import { SkillBTDataLoader } from '#framework/battle/tree/SkillBTDataLoader';
import { JumpMgr } from '#framework/service/JumpMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { WalletModule } from '#framework/service/WalletModule';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { viewRef } from '#framework/view/viewRef';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { FightModeMgr } from '#module/battle/FightModeMgr';
import { FightMode, fightMode, type ModeBattles } from '#module/battle/fightMode';
import { BattleShellView, LOADING_PREFAB } from '#module/battle/views';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { PveEntranceConfig } from '#module/entrance/PveEntranceConfig';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import { BattleType, SBattleInfoP_Battle_S2C, SBattleResultP_Battle_S2C } from '#proxy/proto/BattleProto';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { LoginGameProxy } from '#proxy/proxy/LoginGameProxy';
import { clock } from '#runtime/Clock';
import { LogMgr } from '#runtime/LogMgr';
import { challenge } from '#server/game/battles/challenge';
import { enemyTeam } from '#server/game/battles/teams';
import { give } from '#server/game/entities';
import { readGame } from '#tables/check';
import { skillTrees } from '#tables/game/skillTrees';
import { main, preload } from '#tables/index';
import { giveTeam } from '#tests/unit/server/giveTeam';
import { createTestWorld, type TestPlayer } from '../../server/testWorld';
import '#server/modules/Bag';
import '#server/modules/PlayerInfo';
import { openStage, show, tap } from '../common/view/stage';
import { countRunning } from './field';

class ModeScreen extends BaseView {
  override skinName = 'battle/prefabs/view/battle_loading_view';
}
const ModeScreens = [1, 2].map((number) =>
  viewRef(`ModeScreen${number}`, async () => ({ [`ModeScreen${number}`]: class extends ModeScreen {} })),
);

const BOSS = { viewPrefab: 'trial_boss/prefabs/view/trial_boss_battle_view' };
const [CANYON, TOWER] = ['canyon/prefabs/view/canyon_battle_view', 'champion/prefabs/championBattleView'];
/** The battle types of all fighting modes. */
const types: readonly (readonly [type: BattleType, battles: ModeBattles])[] = [
  [BattleType.EBattleTypeCanyon, { name: '峡谷守卫战', viewPrefab: CANYON }],
  [
    BattleType.EBattleTypeChampion,
    { name: '荣耀之塔', viewPrefab: TOWER, frameClass: 'ChampionBattleFrame' },
  ],
  [BattleType.EBattleTypeDailyFortress, { name: '梦境挑战' }],
  [BattleType.EBattleTypeGuildTranscript, { name: '联盟boss', isModal: true }],
  [BattleType.EBattleTypeTrialBoss, { name: '野外boss', ...BOSS }],
  [BattleType.EBattleTypeServerBoss, { name: '世界boss', ...BOSS }],
  [BattleType.EBattleTypeFriendCan, { name: '抢夺', isModal: true }],
  [BattleType.EBattleTypeFriend, { name: '宠物@caught', isModal: true }],
  [BattleType.EBattleTypeQualifying, { name: '排位赛' }],
  [BattleType.EBattleTypeSeasonArena, { name: '赛季竞技场' }],
  [BattleType.EBattleTypeServerArena, { name: '跨服竞技场' }],
  [BattleType.EBattleTypeExtremeBattle, { name: '极限挑战', isModal: true }],
];
const pairs = types.map((first, i) => {
  const second = types[(i + 1) % types.length];
  return [first[1].name, second[1].name, [first, second]] as const;
});
const GOLD = [EntityType.EEntityTypeMoney, 2, 500] as const;
/** The player's gold in the client. */
const gold = () => WalletModule.Ins.getCurrency(GOLD[1]);

const folder = mkdtempSync(join(tmpdir(), 'modes-'));
let testWorld: ReturnType<typeof createTestWorld>;
let anna: TestPlayer;
/** Names of the `afterFight` callbacks that have run, in order. */
let ranCallbacks: string[];
const isOpen = new Set<number>();

beforeAll(async () => {
  readGame(main, preload);
  openStage();
  FightModeMgr.Ins.onLoad();
  testWorld = createTestWorld(folder);
  anna = await testWorld.join('anna');
  giveTeam(anna.player, 30);
});
beforeEach(() => {
  openStage();
  ranCallbacks = [];
  vi.spyOn(LogMgr, 'log').mockImplementation(() => {});
  vi.spyOn(UnlockMgr.Ins, 'checkPass').mockImplementation((feature) => {
    return { allow: isOpen.has(feature), isCurLevelUnlock: false, ext: {} };
  });
  vi.spyOn(CommonModule.Ins, 'switchMainState').mockImplementation(() => {
    UIMgr.Ins.closeByLayerType(UILayerType.View);
  });
  vi.spyOn(PlayerModule.Ins, 'playerInfo', 'get').mockReturnValue({ playerId: anna.id } as never);
  vi.spyOn(SkillBTDataLoader.Ins, 'loadConfig').mockImplementation(() => {
    SkillBTDataLoader.Ins.fill(skillTrees as never);
  });
  BattleModule.Ins.onEnterGame();
});
afterEach(() => {
  FightModeMgr.Ins.onExitGame();
  FightModeMgr.Ins.hearing.end();
  FightMode.all.clear();
  UIMgr.Ins.closeAllViewAndPanel();
  BattleModule.Ins.onExitGame();
  vi.restoreAllMocks();
});
afterAll(async () => {
  await testWorld.close();
  rmSync(folder, { recursive: true });
});

const countNodes = (node: Node): number => node.children.reduce((sum, child) => sum + countNodes(child), 1);

/** Advances the clock until `isTrue` holds. Prefabs load in real time, so the clock alone isn't enough. */
const until = (what: string, isTrue: () => boolean) =>
  vi.waitFor(async () => {
    await clock.advance(100);
    if (!isTrue()) throw new Error(`Timed out waiting for ${what}`);
  });

/** Fights a battle on the server, and passes the server's messages to the client. */
function fight(type: BattleType): void {
  anna.pushes.length = 0;
  const enemies = enemyTeam(HangUpCreepLO.get(101));
  challenge(anna.player, { type, enemies }, () => ({ clientReward: give(anna.player, [GOLD]) }));
  for (const message of anna.pushes) {
    if (message instanceof SBattleInfoP_Battle_S2C) BattleModule.Ins.addNewBattle(message);
    if (message instanceof SBattleResultP_Battle_S2C) BattleModule.Ins.addBattleRes(message);
  }
}

it('the panel that covers a battle loads with its screen, which would be empty without it', async () => {
  const type = BattleType.EBattleTypeChampion;
  fightMode({ feature: Feature.Champion, screen: ModeScreens[0], battles: { [type]: { name: '荣耀之塔' } } });
  FightModeMgr.Ins.onEnterGame();
  let cover: PrefabAsset | undefined;
  const onOpen = (_: unknown, [name]: unknown[]) => {
    if (name === BattleShellView.name)
      cover = ResourceManager.sInstance.getAsset(LOADING_PREFAB, PrefabAsset);
  };
  UIMgr.Ins.addListener(UIEventType.Open, onOpen);
  fight(type);
  await until('the battle', () => UIMgr.Ins.isOpenAndShowed(BattleShellView));
  UIMgr.Ins.removeListener(UIEventType.Open, onOpen);
  expect(cover).toBeDefined();
});

it.each(pairs)('%s and %s start at the same time, and are shown one after the other', async (_, __, both) => {
  const modes = both.map(([type, battles], i) =>
    fightMode({
      feature: [Feature.Champion, Feature.Canyon][i],
      screen: ModeScreens[i],
      battles: { [type]: battles },
    }),
  );
  FightModeMgr.Ins.onEnterGame();
  await show(ModeScreens[0], undefined, UILayerType.FullScreen);
  for (const [i, [type]] of both.entries()) {
    fight(type);
    modes[i].afterFight(() => ranCallbacks.push(`news ${type}`));
  }
  for (const [i, [type, { isModal }]] of both.entries()) {
    await until(`battle ${type}`, () => BattleMgr.Ins.isInBattle(type));
    await clock.advance(3000);
    expect(ranCallbacks).toEqual([]);
    BattleMgr.Ins.getRuntime(type)._view?.battle_main.skip();
    expect(ranCallbacks.splice(0)).toEqual([`news ${type}`]);
    await until('the result screen', () => UIMgr.Ins.getView('BattleResultView') !== undefined);
    await clock.advance(1000);
    expect(BattleMgr.Ins.isInBattle()).toBe(false);
    tap('black_bg_node');
    if (i === 0 || !isModal)
      await until('the mode’s screen', () => UIMgr.Ins.getView(ModeScreens[i]) !== undefined);
  }
  await clock.advance(1000);
  expect(BattleModule.Ins.battles).toEqual([]);
  expect(UIMgr.Ins.getTopView(UILayerType.View)).toBeUndefined();
  expect(UIMgr.Ins.isOpen(ModeScreens[1])).toBe(!both[1][1].isModal);
});

it('battles of all types leave no nodes, timers or frame callbacks behind', async () => {
  fightMode({ feature: Feature.Champion, screen: ModeScreens[0], battles: Object.fromEntries(types) });
  FightModeMgr.Ins.onEnterGame();
  await show(ModeScreens[0], undefined, UILayerType.FullScreen);
  const stage = UIMgr.Ins.getLayer(UILayerType.View)?.parent;
  const playAll = async () => {
    for (const [type] of types) {
      fight(type);
      await until(`battle ${type}`, () => BattleMgr.Ins.isInBattle(type));
      await clock.advance(500);
      BattleMgr.Ins.getRuntime(type)._view?.battle_main.skip();
      await until('the result screen', () => UIMgr.Ins.getView('BattleResultView') !== undefined);
      await clock.advance(500);
      tap('black_bg_node');
      await until('the end of the battle', () => !UIMgr.Ins.getTopView(UILayerType.View));
      await clock.advance(1000);
    }
    return { ...countRunning(), nodes: countNodes(stage as Node) };
  };
  await playAll();
  const before = await playAll();
  for (let i = 0; i < 3; i++) expect(await playAll()).toEqual(before);
});

describe('a mode', () => {
  const TYPE = BattleType.EBattleTypeChampion;
  const ask = vi.fn();
  let mode: FightMode;

  beforeEach(async () => {
    isOpen.clear();
    ask.mockReset();
    mode = fightMode({
      feature: Feature.Champion,
      screen: ModeScreens[0],
      battles: { [TYPE]: { name: '荣耀之塔' } },
      dots: { [NoticeType.ChampionChallengeTimes]: () => true },
      entrance: () => ({ tip2: 'floor 7' }),
      ask,
    });
    FightModeMgr.Ins.onEnterGame();
  });
  const updateUnlocks = () => CommonModule.Ins.dispatchEvent(CommonModuleEventType.UnlockTypeUpdate);
  const isDotOn = () => NoticeMgr.Ins.isNoticeShow(NoticeType.Champion);
  const entrance = () => PveEntranceConfig.ENTRANCE_CONFIG.get(Feature.Champion)?.getOpenInfo();

  it('asks for its record once its feature is open, and again on a new day or after a lost answer', () => {
    NoticeMgr.Ins.isFeatureOpen = (feature) => isOpen.has(feature);
    updateUnlocks();
    expect([ask.mock.calls.length, isDotOn(), entrance()?.isOpen]).toEqual([0, false, false]);
    isOpen.add(Feature.Champion);
    NoticeMgr.Ins.updateFeatures();
    for (let i = 0; i < 3; i++) updateUnlocks();
    expect([ask.mock.calls.length, isDotOn(), entrance()?.tip2]).toEqual([1, true, 'floor 7']);
    tellWaiters(ask.mock.calls[0][0], (waiter) => waiter.fail({ reason: 'timeout' }));
    expect(ask).toHaveBeenCalledTimes(2);
    tellWaiters(ask.mock.calls[1][0], (waiter) => waiter.fail({ reason: 'closed' }));
    updateUnlocks();
    FightModeMgr.Ins.onUpdateData();
    expect(ask.mock.calls.map(([, isAgain]) => isAgain)).toEqual([false, false, false, true]);
  });

  it('sends one request of the player at a time, and asks for its record after a failure', () => {
    isOpen.add(Feature.Champion);
    const send = vi.fn();
    for (let i = 0; i < 2; i++) mode.request(send);
    expect([send.mock.calls.length, mode.isBusy, ask.mock.calls.length]).toEqual([1, true, 0]);
    tellWaiters(send.mock.calls[0][0], (waiter) => waiter.fail({ reason: 'refused', err: 1 }));
    expect([mode.isBusy, ask.mock.calls.length]).toEqual([false, 1]);
    mode.request(send);
    tellWaiters(send.mock.calls[1][0], (waiter) => waiter.reply({}));
    expect([mode.isBusy, ask.mock.calls.length]).toEqual([false, 1]);
  });

  it('has no dot, entrance or battles any more when the player has left the game', () => {
    isOpen.add(Feature.Champion);
    const showToast = vi.spyOn(PopMgr.Ins, 'show').mockImplementation(() => {});
    FightModeMgr.Ins.onExitGame();
    FightModeMgr.Ins.hearing.end();
    NoticeMgr.Ins.clearAllNoticeData();
    updateUnlocks();
    JumpMgr.Ins.jumpTo(Feature.Champion);
    expect([ask.mock.calls.length, showToast.mock.calls.length, isDotOn()]).toEqual([0, 1, false]);
    expect([BattleModule.Ins.getConfig(TYPE), entrance()?.tip2]).toEqual([undefined, undefined]);
    fight(TYPE);
    expect(BattleModule.Ins.battles.some(({ isStarted }) => isStarted)).toBe(false);
  });

  it('can start its next fight on the same battle screen', async () => {
    Object.assign(BattleModule.Ins.getConfig(TYPE) ?? {}, { openResultView: () => true });
    for (let wave = 1; wave <= 3; wave++) {
      fight(TYPE);
      await until('the battle', () => BattleMgr.Ins.isInBattle(TYPE));
      expect(BattleModule.Ins.battles).toHaveLength(1);
      BattleMgr.Ins.getRuntime(TYPE)._view?.battle_main.skip();
      await clock.advance(500);
      expect([UIMgr.Ins.isOpen('BattleShellView'), UIMgr.Ins.isOpen(ModeScreens[0])]).toEqual([true, false]);
    }
    tap('btn_exit');
    await until('the mode’s screen', () => UIMgr.Ins.getView(ModeScreens[0]) !== undefined);
    expect(BattleModule.Ins.battles).toEqual([]);
  });

  it('opens no screen when the player leaves the game in the middle of a fight', async () => {
    fight(TYPE);
    await until('the battle', () => BattleMgr.Ins.isInBattle(TYPE));
    BattleMgr.Ins.leaveGame();
    UIMgr.Ins.closeByLayerType(UILayerType.View);
    await clock.advance(1000);
    expect([UIMgr.Ins.isOpen(ModeScreens[0]), BattleMgr.Ins.isInBattle()]).toEqual([false, false]);
  });

  const skipToResult = async () => {
    await until('the battle', () => BattleMgr.Ins.isInBattle(TYPE));
    tap('btn_skip');
    await until('the result screen', () => UIMgr.Ins.getView('BattleResultView') !== undefined);
  };

  it.each<[string, leave: () => unknown]>([
    ['while it loads', () => UIMgr.Ins.closeByLayerType(UILayerType.View)],
    [
      'in the middle',
      async () => {
        await until('the battle', () => BattleMgr.Ins.isInBattle(TYPE));
        tap('btn_exit');
      },
    ],
    [
      'while its result shows',
      async () => {
        await skipToResult();
        UIMgr.Ins.closeByLayerType(UILayerType.View);
      },
    ],
    [
      'after its result',
      async () => {
        await skipToResult();
        await clock.advance(500);
        tap('black_bg_node');
      },
    ],
    [
      'during its replay',
      async () => {
        await skipToResult();
        tap('btn_replay');
        await until('the replay', () => BattleMgr.Ins.isInBattle(TYPE));
        tap('btn_exit');
      },
    ],
  ])('ends its battle once, and runs its callbacks, when the player leaves %s', async (_, leave) => {
    const before = gold();
    const onClosed = () => ranCallbacks.push('closed');
    BattleModule.Ins.addListener(BattleModuleEventType.BattleViewClose, onClosed);
    fight(TYPE);
    mode.afterFight(() => ranCallbacks.push('news'));
    mode.afterFight(() => ranCallbacks.push('more'));
    expect([ranCallbacks, gold()]).toEqual([[], before]);
    await leave();
    await clock.advance(1000);
    BattleModule.Ins.removeListener(BattleModuleEventType.BattleViewClose, onClosed);
    expect(ranCallbacks).toEqual(['news', 'more', 'closed']);
    expect(gold()).toBe(before + GOLD[2]);
    expect(BattleModule.Ins.battles).toEqual([]);
    await until('the mode’s screen', () => UIMgr.Ins.getView(ModeScreens[0]) !== undefined);
    expect(UIMgr.Ins.getTopView(UILayerType.View)).toBeUndefined();
  });

  it('runs its callbacks before a new connection replaces the player’s data', () => {
    const before = gold();
    fight(TYPE);
    mode.afterFight(() => ranCallbacks.push('news'));
    LoginGameProxy.Ins.GetLoginGameCommonInfoRResponse(new GetLoginGameCommonInfoR_LoginGame_S2C());
    expect([ranCallbacks, gold()]).toEqual([['news'], before + GOLD[2]]);
  });
});
