import { HangUpLO } from '#config/table/hangUp';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { AppEvent, app } from '#engine/host/App';
import { RequestGate } from '#extension/socket/RequestGate';
import { SocketMgr } from '#extension/socket/SocketMgr';
import {
  AI_TORCH_ENTITY_ID,
  BattleCampPosType,
  BattleUserCmdType,
} from '#framework/battle/data/BattleClientDef';
import { placeOf } from '#framework/battle/data/places';
import { BattleEffectPool } from '#framework/battle/effect/BattleEffectPool';
import { BattleUserCmdMgr } from '#framework/battle/effect/BattleUserCmdMgr';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { type UnlockJudge, UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { ExclusiveGroup, MutuallyExclusiveViewOrder as Order, UILayerType } from '#framework/view/UIEnums';
import { UIMgr, type ViewKey } from '#framework/view/UIMgr';
import { BagModule, BagModuleEventType } from '#module/bag/BagModule';
import { adventure } from '#module/battle/adventure';
import { BattleModule } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { BattleModuleConfig } from '#module/battle/vos/BattleModuleConfig';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { EHeroEventType, HeroModule } from '#module/hero/HeroModule';
import { askForGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModule, SummonerModuleEventType } from '#module/summoner/SummonerModule';
import { BattleType } from '#proxy/proto/BattleProto';
import { UnlockType } from '#proxy/proto/CommonProto';
import type {
  ChallengeInfo_HangUpSystem_S2C,
  DealOfflineHangUpR_HangUpSystem_S2C,
  HangUpInfo_HangUpSystem_S2C,
  TurretInfo_HangUpSystem_S2C,
} from '#proxy/proto/HangUpSystemProto';
import type { GetLoginGameCommonInfoR_LoginGame_S2C } from '#proxy/proto/LoginGameProto';
import { ItemType } from '#proxy/proto/PropProto';
import { HangUpSystemProxy } from '#proxy/proxy/HangUpSystemProxy';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { MVCRegister } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { AdventureLoop } from './AdventureLoop';
import { AdventureMoments } from './AdventureMoments';
import { addAdventureJumps } from './adventureJumps';
import { Setbacks } from './advice/Setbacks';
import type { AwayWins } from './awayWins';
import { FlyingCoins } from './FlyingCoins';
import { type HangUpEvents, HangUpModuleEventType } from './HangUpModuleEventType';
import type { HangupBattleData } from './HangupBattleData';
import { HangupCacheVo } from './HangupCacheVo';
import { HangupTodayCacheVo } from './HangupTodayCacheVo';
import { hearHangUpServer } from './hearHangUpServer';
import { offersLeft, type TimeOffer } from './offlineTimeSale';
import { RoundType, roundTypeOf } from './RoundType';
import { TapCounter } from './TapCounter';
import { TorchWatch } from './TorchWatch';
import { takeInvitation } from './takeInvitation';
import * as views from './views';

const ADVENTURE = BattleType.EBattleTypeHangUpSystem;
const CACHE = 'HangupCacheVo';
const TODAY_CACHE = 'HangupTodayCacheVo';
/** Summoner's level from which on the player isn't reminded to tap. */
const EXPERIENCED_LEVEL = 50;
/** Seconds between automatic taps, which testers can switch on. */
const AUTO_TAP_INTERVAL = 0.1;

const GROUP = ExclusiveGroup.Group1;
const announcements: readonly (readonly [ViewKey, Order])[] = [
  [views.HangupBattleOfflineRewardView, Order.HangupBattleOfflineRewardView],
  [views.HangupBattleResultView, Order.HangupBattleResultView],
  [views.HangupSectionPassView, Order.HangupSectionPassView],
];

type Journey = Pick<DealOfflineHangUpR_HangUpSystem_S2C, 'clientReward' | 'sectionId'>;

/** Store of the endless adventure: the player's progress, the earnings and the current battle. */
@MVCRegister
export class HangUpModule extends BaseModule<HangUpEvents> {
  static get Ins(): HangUpModule {
    return single(HangUpModule);
  }

  challengeInfo: ChallengeInfo_HangUpSystem_S2C | undefined;
  hangupInfo: HangUpInfo_HangUpSystem_S2C | undefined;
  /** Position of the summoner on the battlefield. */
  readonly rolePos = placeOf(AI_TORCH_ENTITY_ID, ADVENTURE, BattleCampPosType.Left, { x: 0, y: 0, z: 0 });
  /** For testers: repeats the same battle, without reporting its results. */
  debugReplay = false;
  private readonly loop = new AdventureLoop(this);
  private readonly torch = new TorchWatch(
    () => this.challengeInfo?.turretList,
    () => this.loop.restart(),
  );
  private readonly taps = new TapCounter(
    () => SummonerModule.Ins.level < EXPERIENCED_LEVEL,
    () => this.dispatchEvent(HangUpModuleEventType.TipClickTimeout),
  );
  readonly moments = new AdventureMoments(this);
  readonly setbacks = new Setbacks();
  readonly coins = new FlyingCoins((coins) =>
    this.dispatchEvent(HangUpModuleEventType.CollectCoin, 1, coins),
  );
  private readonly claiming = new RequestGate();
  private readonly frames = { onUpdate: (dt: number) => this.onFrame(dt) };
  private isInFront = false;
  private hasTorchItem = false;
  /** Heroes and places of the main team, as a text that shows changes. */
  private team = '';
  private cache = new HangupCacheVo();
  private todayCache = new HangupTodayCacheVo();

  get battleData(): HangupBattleData {
    return this.loop.data;
  }

  /** The section of the adventure that the player has reached; 0 until the server has sent it. */
  get section(): number {
    return this.challengeInfo?.sectionId ?? 0;
  }

  /** Code of the burning torch; 0 for none. */
  get torochEnableCode(): number {
    return this.torch.code;
  }

  get cacheVo(): HangupCacheVo {
    return this.cache;
  }

  /** Whether the adventure screen is shown and no view covers it. */
  get viewOnForce(): boolean {
    return this.isInFront && !UIMgr.Ins.getTopView(UILayerType.View);
  }

  set viewOnForce(isShown: boolean) {
    this.isInFront = isShown;
  }

  override onLoad(): void {
    // Unlocked features stay open when the team falls back after a lost boss fight.
    const judge: UnlockJudge = ([section]) => {
      const { sectionId = 0, record = 0 } = this.challengeInfo ?? {};
      return {
        allow: Math.max(sectionId - 1, record) >= Number(section),
        ext: { tips: i18n('通关第${0}关解锁', Number(section)) },
      };
    };
    UnlockMgr.Ins.registerCondition(UnlockType.HangUpSection, judge, true);
    EntityDataLoader.stage = () => this.challengeInfo?.record ?? 0;
    hearHangUpServer(this);
    adventure.countTap = () => this.addClickNum();
    adventure.openTorch = () => UIMgr.Ins.open(views.HangupTorchView, UILayerType.View);
    adventure.landCoins = () => this.coins.land(this.loop.isUnconfirmed);
    adventure.closeCounter = () => {
      this.coins.clear();
      this.dispatchEvent(HangUpModuleEventType.CollectCoin, 0);
    };
  }

  override onEnterGame(): void {
    this.loadCacheData();
    this.loadTodayCacheData();
    addAdventureJumps();
    const notices = NoticeMgr.Ins;
    notices.setChildType(NoticeType.PVP_Play, NoticeType.World_King);
    notices.setChildType(NoticeType.PVE_Play, [NoticeType.RaceTower, NoticeType.Downtown]);
    const config = new BattleModuleConfig({
      name: i18n('冒险'),
      viewPrefab: 'battle/prefabs/view/battle_pve_view',
      openView: () => this.openBattleView(),
      closeView: () => this.dispatchEvent(HangUpModuleEventType.BattleEnd),
      openResultView: (uuid) => this.loop.finish(uuid),
    });
    BattleModule.Ins.setConfig(ADVENTURE, config);
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, () =>
      this.torch.onSummonerChanged(),
    );
    BattleMgr.Ins.addListener(ADVENTURE, this.battleRecived, this);
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, this.onTeamUpdate);
    this.hear(BagModule.Ins, BagModuleEventType.Update, this.bagItemUpdate);
    const { HangupLeftBottomBtn, Task_Main, MailMain, Friend, HangupAchievementRewards } = NoticeType;
    notices.setChildType(NoticeType.Hangup, HangupAchievementRewards);
    notices.setChildType(HangupLeftBottomBtn, [Task_Main, MailMain, Friend]);
    notices.registerCB(HangupAchievementRewards, this.checkHangupAchievementRewards, this);
    // Other views of this group wait until these have closed.
    for (const [view, order] of announcements) UIMgr.Ins.addMutuallyExclusive(GROUP, [view], order);
    this.moments.begin();
    UpdateMgr.addUpdateHandler(this.frames);
    this.loop.next();
    this.hear(app, AppEvent.Hide, this.onBackGround);
    this.hear(app, AppEvent.Show, this.onForeGround);
  }

  /** Called on a new day and after a reconnect. */
  override onUpdateData(): void {
    this.loadTodayCacheData();
    if (BattleMgr.Ins.isInBattle(ADVENTURE)) {
      if (!app.isHidden) HangUpSystemProxy.Ins.RequestStartTurretRequest([]);
      return;
    }
    HangUpSystemProxy.Ins.GetHangUpSystemInfoRequest([]);
    this.doBattleTimeout();
  }

  override onExitGame(): void {
    BattleMgr.Ins.removeListener(ADVENTURE, this.battleRecived, this);
    UIMgr.Ins.close(views.HangUpView);
    UIMgr.Ins.removeMutuallyExclusive(announcements.map(([view]) => view));
    UpdateMgr.removeUpdateHandler(this.frames);
    this.loop.clear();
    this.torch.clear();
    this.taps.clear();
    this.coins.clear();
    this.setbacks.clear();
    this.challengeInfo = undefined;
    this.hangupInfo = undefined;
    this.hasTorchItem = false;
    this.team = '';
    this.clearCacheData();
  }

  // --- data from the server ---

  /** Takes the data of a login or reconnect. The welcome comes last, as it also shows the other data. */
  takeLogin({ offlineHangUp, hangUpSystemInfo }: GetLoginGameCommonInfoR_LoginGame_S2C): void {
    const isNews = this.credit(offlineHangUp);
    this.updateInfo(hangUpSystemInfo?.hangUpInfo);
    this.updateChallengeInfo(hangUpSystemInfo?.challengeInfo);
    if (this.challengeInfo) this.loop.follow(this.challengeInfo);
    this.dispatchEvent(HangUpModuleEventType.Inited);
    this.moments.welcome(isNews ? offlineHangUp : undefined);
  }

  /** Gives and shows what the team has won while the player was away. */
  dealOfflineReward(journey: Journey | undefined): void {
    if (this.credit(journey)) this.moments.welcome(journey);
  }

  updateInfo(record: HangUpInfo_HangUpSystem_S2C | undefined): void {
    if (!record) return;
    this.hangupInfo = record;
    this.dispatchEvent(HangUpModuleEventType.InfoUpdate);
  }

  updateChallengeInfo(record: ChallengeInfo_HangUpSystem_S2C | undefined): void {
    if (!record) return;
    this.challengeInfo = record;
    UnlockMgr.Ins.clearCacheByType([UnlockType.HangUpSection]);
    this.torch.check();
    this.setbacks.follow(record.record);
    this.dispatchEvent(HangUpModuleEventType.ChallengeInfoUpdate);
    CommonModule.Ins.onHangUpLayerUpdate();
    this.dispatchEvent(HangUpModuleEventType.TurretInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.HangupAchievementRewards);
    this.dispatchEvent(HangUpModuleEventType.UpdateBtns);
    SDKMgr.Ins.SaveOpenContextData();
  }

  updateTurretInfo(torch: TurretInfo_HangUpSystem_S2C | undefined): void {
    if (!torch) return;
    if (this.challengeInfo) this.challengeInfo.turretList = torch;
    this.torch.check();
    this.dispatchEvent(HangUpModuleEventType.TurretInfoUpdate);
  }

  // --- stages ---

  /** 1 ordinary, 2 boss, 3 crystal tower, 4 crystal. */
  getRoundType(section: number, round: number): RoundType {
    return roundTypeOf(section, round);
  }

  isBossBattle(section: number, round: number): boolean {
    return roundTypeOf(section, round) === RoundType.Boss;
  }

  /** The next section with a reward to claim; 0 for none. */
  getNextRewardSectionID(): number {
    let id = (this.challengeInfo?.targeted[0] ?? 1) + 1;
    for (let row = HangUpLO.get(id); row; row = HangUpLO.get(++id)) {
      if (row.rewards?.entites.length) return id;
    }
    return 0;
  }

  claimSectionReward(id: number): void {
    const send = (args: unknown[]) => HangUpSystemProxy.Ins.GetAchievementRewardsRequest({ id }, args);
    askForGains(this.claiming, send);
  }

  /** Never shows a red dot, as the cup's picture changes when its reward can be claimed. */
  checkHangupAchievementRewards(): boolean {
    return false;
  }

  /** Shows the rewards of a section as toasts. */
  popResultReward(section: number): void {
    for (const reward of HangUpLO.get(section)?.passRewards?.entites ?? []) PopMgr.Ins.addRewardMsg(reward);
  }

  // --- the battle ---

  /** Requests a battle. */
  challenge(): void {
    this.loop.challenge();
  }

  /** Starts the current round again. */
  reBattle(): void {
    this.loop.restart();
  }

  /** Requests another battle, as none has come or the current one is stuck. */
  doBattleTimeout(): void {
    this.loop.next();
  }

  /** Counts a tap on the battlefield. */
  addClickNum(): void {
    this.taps.add();
  }

  /** Returns the number of taps that weren't reported to the server, and resets it. */
  takeClicks(): number {
    return this.taps.take();
  }

  isClickTimeout(): boolean {
    return this.taps.isIdle;
  }

  checkHasTorchItem(): boolean {
    return this.hasTorchItem;
  }

  /** For testers: switches automatic taps on or off. */
  autoTorch(): void {
    if (this.timers.has(this.tapTorch)) this.timers.stop(this.tapTorch);
    else this.timers.every(AUTO_TAP_INTERVAL, this.tapTorch);
  }

  private tapTorch(): void {
    BattleUserCmdMgr.Ins.addCmd({
      type: BattleUserCmdType.TORCH_ATTACK,
      args: { pos: { x: 0, y: 0, z: 0 } },
    });
  }

  // --- earnings ---

  /** The last offer in the sale of longer earning time that the player can still buy. */
  getBuyRewardOffTimeGoods(): TimeOffer | undefined {
    return offersLeft().at(-1);
  }

  isOfflineFriendViewShowed(): boolean {
    return this.todayCache.offlineFriendShow;
  }

  setOfflineFriendViewShowed(): void {
    if (this.todayCache.offlineFriendShow) return;
    this.todayCache.offlineFriendShow = true;
    this.saveTodayCacheData();
  }

  // --- data saved on the device ---

  rememberPass(section: number): void {
    this.cache.passSectionID = section;
    this.saveCacheData();
  }

  /** Keeps the wins of an absence until the player has read of them; then `undefined` forgets them. */
  rememberUntold(wins: AwayWins | undefined): void {
    this.cache.untold = wins;
    this.saveCacheData();
  }

  override loadCacheData(): void {
    this.cache = UserCacheMgr.Ins.getData(CACHE, HangupCacheVo) ?? new HangupCacheVo();
  }

  override saveCacheData(): void {
    UserCacheMgr.Ins.saveData(CACHE, this.cache);
  }

  loadTodayCacheData(): void {
    this.todayCache =
      UserCacheMgr.Ins.getTodayData(TODAY_CACHE, HangupTodayCacheVo) ?? new HangupTodayCacheVo();
  }

  saveTodayCacheData(): void {
    UserCacheMgr.Ins.saveTodayData(TODAY_CACHE, this.todayCache);
  }

  override clearCacheData(): void {
    this.cache = new HangupCacheVo();
    this.todayCache = new HangupTodayCacheVo();
  }

  private onFrame(dt: number): void {
    takeInvitation();
    this.loop.watch(dt);
  }

  private battleRecived(_sender: unknown, [uuid]: unknown[]): void {
    this.bagItemUpdate();
    this.loop.receive(String(uuid));
  }

  /** Without the adventure screen, the battle runs invisibly. */
  private openBattleView(): void {
    if (UIMgr.Ins.isOpenAndShowed(views.HangUpView)) {
      this.dispatchEvent(HangUpModuleEventType.BattleStart);
    } else BattleMgr.Ins.getRuntime(ADVENTURE).start();
  }

  private onTeamUpdate(): void {
    const team = HeroModule.Ins.teamHeroes.map(({ code, pos }) => `${code}_${pos}_`).join('');
    if (team === this.team) return;
    this.team = team;
    BattleEffectPool.customClear();
    this.reBattle();
  }

  private bagItemUpdate(): void {
    const has = BagModule.Ins.hasBagItemByType(ItemType.EPropTypeHangUpSystemTurret);
    if (has === this.hasTorchItem) return;
    this.hasTorchItem = has;
    this.dispatchEvent(HangUpModuleEventType.HangupTorchItemChanged);
  }

  private onBackGround(): void {
    if (SocketMgr.Ins.isConnecting()) HangUpSystemProxy.Ins.RequestStopTurretRequest([]);
  }

  /** If the connection has been closed meanwhile, the next login starts the torch again. */
  private onForeGround(): void {
    if (SocketMgr.Ins.isConnecting()) HangUpSystemProxy.Ins.RequestStartTurretRequest([]);
  }

  /** Puts the journey's reward into the stores. Returns false if there is none to show. */
  private credit(journey: Journey | undefined): boolean {
    if (!journey?.clientReward || !journey.sectionId) return false;
    EntityDataParser.Ins.handleClientRewardAndCost(journey.clientReward, undefined, false);
    return true;
  }
}
