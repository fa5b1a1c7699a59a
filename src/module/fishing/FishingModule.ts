import { constNumber } from '#config/constants';
import { ErrorCodeLO } from '#config/table/ErrorCodeLO';
import { FishingGroundLO, FishLO } from '#config/table/fishing';
import { releases } from '#core/stage/releases';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
import { LostAnswers } from '#module/net/LostAnswers';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { SummonerModuleEventType } from '#module/summoner/SummonerModuleEventType';
import { TaskModule } from '#module/task/TaskModule';
import { TaskModuleEventType } from '#module/task/TaskModuleEventType';
import { TaskAchievePopInfoVo } from '#module/task/Vos/TaskAchievePopInfoVo';
import { Feature } from '#proxy/proto/CommonProto';
import {
  type FishHistoryInfo_Fishing_S2C,
  FishingOutcome,
  type FishingR_Fishing_S2C,
  FishingSystemInfo_Fishing_S2C,
  FishType,
} from '#proxy/proto/FishingProto';
import type { Fish_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';
import { maxPower, recovered } from '#rules/fishing/power';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { OpensWith } from '#runtime/MVCRegister';
import { PoolMgr } from '#runtime/PoolMgr';
import { single } from '#runtime/single';
import { BaitWatch } from './BaitWatch';
import { CastCycle, calFishingWaitTime } from './CastCycle';
import { type CastFacts, type DebugLine, debugLine } from './debugLine';
import { FishingEventType, FishingStatusType } from './FishingEventType';
import { FishingHandBook } from './FishingHandBook';
import { registerFishingDots } from './fishingDots';
import { fishingRequests } from './fishingRequests';
import { hearFishingServer } from './hearFishingServer';
import { hostFilter } from './hostFilter';
import { SaleReward } from './SaleReward';
import { FishDetailView, FishingMainView } from './views';

export { FishingEventType, FishingStatusType };

type Fish = Fish_GameDef_S2C;
type History = FishHistoryInfo_Fishing_S2C;

/** User-cache key of the visited fishing grounds. */
const GROUNDS_CACHE = 'FishingNewGround';
/** Seconds between two casts of auto fishing. */
const CAST_PAUSE = 1;
/** Seconds after which a paused auto fishing resumes, even if the answer it waits for is lost. */
const MAX_PAUSE = 20;
/** Lost answers in a row that auto fishing tolerates before it stops. */
const MAX_LOST_ANSWERS = 3;

/**
 * Fishing, by hand or automatic ("hosted"). The server decides each cast at once, and the scene plays it afterwards.
 * Until the catch has been shown, `fishingInfo` leaves it out, so that no screen gives it away.
 */
@OpensWith(Feature.Fishing, FishingProxy)
export class FishingModule extends FishingHandBook {
  static get Ins(): FishingModule {
    return single(FishingModule);
  }

  readonly debugInfoMsg = new List<DebugLine>();
  /** Ids of the visited fishing grounds. */
  goundEnterCache = new List<number>();
  /** Whether auto fishing has sold or kept a catch since the scene was opened. */
  hostToast = false;

  private readonly sale = new SaleReward((reward) =>
    this.dispatchEvent(FishingEventType.FishingSellResultUpdate, reward),
  );
  private readonly cast = new CastCycle({
    begins: ({ fishingInfo }) => {
      this.updateFishingInfo(fishingInfo);
      this.dispatchStatus(FishingStatusType.Start);
    },
    result: () => this.showCatch(),
    ends: (reply) => this.endCast(reply),
    fails: (failure) => this.recoverFrom(failure),
  });
  /** Catch of the cast under way, which hasn't been shown yet. */
  private hiddenCatch: Fish | undefined;
  /** Handbook record of the current catch. It is stored once the catch is sold or kept. */
  private newHistory: History | undefined;
  private isHosting = false;
  private lostAnswers = 0;
  private hasNewBait = false;
  private readonly baits = new BaitWatch((bait, isMore) => {
    if (isMore) this.setNoticeNewBait(true);
    if (bait === this.fishingInfo?.bait) this.dispatchEvent(FishingEventType.FishBaitUpdate, bait);
  });
  /** Uuid of the catch that is being sold or placed, until the server answers. */
  private leavingUuid = '';
  /** The player tapped the water while the last catch was being sold or placed: cast as soon as it is gone. */
  private wantsNextCast = false;
  /** The catch hasn't been shown in its panel yet, because another screen covers the pond. */
  private isUnseen = false;

  override onLoad(): void {
    super.onLoad();
    ownedPieces.fish = {
      find: (uuid) => this.getFish(uuid),
      count: (code) => this.getNumByCode(code),
      add: (fish) => this.addFish(fish),
      remove: (uuid) => this.removeFish(uuid),
    };
    hearFishingServer(this);
    releases.autoPlays.push(() => this.isHosting);
  }

  override onEnterGame(): void {
    this.goundEnterCache = UserCacheMgr.Ins.getData(GROUNDS_CACHE, List<number>) ?? new List();
    registerFishingDots(this);
    this.baits.begin();
    this.hear(TaskModule.Ins, TaskModuleEventType.FishingEquipTaskInfoUpdate, this.updateTaskNotice);
    this.hear(TaskModule.Ins, TaskModuleEventType.FishingLevelTaskInfoUpdate, () =>
      NoticeMgr.Ins.updateNotice(NoticeType.FishingLevelUpgrade),
    );
    // If fishing is still locked now, the record is requested when a new summoner level unlocks it.
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, this.ensureInfo);
    for (const event of [UIEventType.OpenAnimationDone, UIEventType.Close] as const)
      this.hear(UIMgr.Ins, event, this.showUnseenCatch);
    this.timers.every(1, this.recoverPower);
    this.requestAll();
  }

  /** A cast that is being shown continues, as its reply is here already. Auto fishing resumes with the new record. */
  override onUpdateData(): void {
    this.requestAll();
  }

  override onExitGame(): void {
    super.onExitGame();
    this.cast.clear();
    this.sale.drop();
    this.isHosting = false;
    this.baits.end();
    this.hiddenCatch = undefined;
    this.newHistory = undefined;
    this.leavingUuid = '';
    this.wantsNextCast = false;
    this.isUnseen = false;
    this.hasNewBait = false;
    this.lostAnswers = 0;
    this.hostToast = false;
    this.debugInfoMsg.clear();
  }

  // --- the cast ---

  /** The catch that waits for the player's decision. */
  get currentfish(): Fish | undefined {
    const fish = this.fishingInfo?.fish;
    return fish && fish.uuid !== this.leavingUuid ? fish : undefined;
  }

  /** Whether a catch waits to be sold or kept. Rubbish without a price doesn't count: the next cast replaces it. */
  get mustDecide(): boolean {
    const fish = this.currentfish;
    const row = fish && FishLO.get(fish.code);
    return fish !== undefined && !(row?.type === FishType.Rubbish && !row.basePrice?.length);
  }

  get waitingFishing(): boolean {
    return this.cast.isBusy;
  }

  /** Server time of the bite. */
  get waitTimeDt(): number {
    return this.cast.biteAt;
  }

  /** The server's reply to the cast that is being shown. */
  get fishingRes(): FishingR_Fishing_S2C | undefined {
    return this.cast.reply;
  }

  readonly calFishingWaitTime = calFishingWaitTime;

  /** Casts, unless a cast is under way or a catch waits for a decision. */
  startFishing(): void {
    const { fishingInfo } = this;
    if (!fishingInfo) {
      this.requestInfo();
      return;
    }
    if (this.waitingFishing || this.mustDecide) return;
    if (this.leavingUuid) {
      this.wantsNextCast = true;
      return;
    }
    const { power, bait } = fishingInfo;
    const lack = power <= 0 ? i18n('体力不足') : this.hasBait(bait) ? '' : i18n('当前鱼饵不足');
    if (lack) {
      // The answer to the last purchase may bring it.
      if (!fishingRequests.gate.mustWait()) PopMgr.Ins.addMidMsg(lack);
      this.hostFishing = false;
      return;
    }
    this.timers.stop(this.castAgain);
    this.cast.ask();
  }

  updateFishingResult(reply: FishingR_Fishing_S2C): void {
    if (reply.err) {
      const row = ErrorCodeLO.get(reply.err);
      if (row && row.showServerMsg > 0) PopMgr.Ins.show(i18n(row.errorStr));
      this.cast.clear();
      this.recoverFrom({ reason: 'refused', err: reply.err });
      return;
    }
    this.lostAnswers = 0;
    this.newHistory = reply.newHistoryInfo;
    this.cast.play(reply);
  }

  openCurrenFishDetailView(): void {
    this.isUnseen = false;
    const info = this.currentfish;
    if (info?.uuid) UIMgr.Ins.open(FishDetailView, UILayerType.View, { info });
  }

  /** Requests the record if it is missing, for instance after a lost answer. */
  ensureInfo(): void {
    if (!this.fishingInfo) this.requestAll();
  }

  /** Sells the catch. With `delay`, the price is credited after the scene's coin animation. */
  sellFish(delay = false): void {
    const uuid = this.currentfish?.uuid;
    if (uuid) FishingProxy.Ins.SellFishRequest({ uuid }, [undefined, delay, this.releaseCatch()]);
  }

  /** Moves the catch into the tank. */
  placeFish(): void {
    if (this.currentfish) FishingProxy.Ins.PlaceFishRequest([this.releaseCatch()]);
  }

  /** Always false: orders count fish as they are caught, and no catch has to be handed in. */
  checkIsCanOrderCommit(): boolean {
    return false;
  }

  commitFish(): void {
    const uuid = this.currentfish?.uuid;
    if (uuid) FishingProxy.Ins.FishingDailyTaskCommitRequest({ uuid }, [this.releaseCatch()]);
  }

  /** Holds back the price of a sale until its coins have landed. The next call credits it. */
  delayHandleReward(reward?: SClientReward_GameDef_S2C): void {
    this.sale.handle(reward);
  }

  // --- auto fishing ---

  get hostFishing(): boolean {
    return this.isHosting;
  }
  set hostFishing(value: boolean) {
    if (value === this.isHosting) return;
    if (!value) PopMgr.Ins.addMidMsg(i18n('已停止钓鱼托管'));
    this.isHosting = value;
    this.lostAnswers = 0;
    this.dispatchEvent(FishingEventType.FishingHostChange);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHasFish);
  }

  /** Whether auto fishing waits for a catch to be sold or placed. Setting it to false resumes auto fishing. */
  get pauseHostFishing(): boolean {
    return this.timers.has(this.endPause);
  }
  set pauseHostFishing(value: boolean) {
    if (value) {
      this.hostToast = true;
      this.timers.after(MAX_PAUSE, this.endPause);
    } else {
      this.timers.stop(this.endPause);
      this.resumeHosting();
    }
  }

  private endPause(): void {
    this.requestInfo();
  }

  private castAgain(): void {
    if (this.isHosting) this.startFishing();
  }

  /** The next step of auto fishing: sells or keeps the catch, or casts again. False if the player has to decide. */
  autoHandleCurrentFishing(): boolean {
    if (!this.isHosting || this.pauseHostFishing) return false;
    const fish = this.currentfish;
    if (!fish) {
      this.timers.after(CAST_PAUSE, this.castAgain);
      return true;
    }
    if (hostFilter.isForPlayer(fish.code)) return false;
    if (FishLO.get(fish.code)?.basePrice?.length) {
      this.pauseHostFishing = true;
      this.sellFish(true);
      return true;
    }
    if (this.fishList.length < constNumber('FishingFishMaxNum')) {
      this.pauseHostFishing = true;
      this.placeFish();
      return true;
    }
    PopMgr.Ins.addMidMsg(i18n('鱼缸已满'));
    this.hostFishing = false;
    return false;
  }

  /** Resumes auto fishing: a waiting catch is dealt with before the next cast. */
  resumeHosting(): void {
    if (!this.isHosting || this.waitingFishing || this.pauseHostFishing || !this.fishingInfo) return;
    if (!this.mustDecide) this.startFishing();
    else if (!this.autoHandleCurrentFishing()) this.offerCatch();
  }

  // --- what the server tells ---

  updateFishingInfo(record: FishingSystemInfo_Fishing_S2C | undefined): void {
    if (record) {
      const before = this.fishingInfo;
      this.fishingInfo = this.hideCatch(record);
      if (this.fishingInfo.fish?.uuid !== this.leavingUuid) this.leavingUuid = '';
      if (before) this.announceChanges(before, this.fishingInfo);
      else this.baits.count();
      this.rememberGround(record.sceneId);
      this.dispatchEvent(FishingEventType.FishingInfoUpdate);
      const { FishingNewGround, FishingLevelUpgrade, FishingHasFish, FishingPowerFull } = NoticeType;
      for (const dot of [FishingNewGround, FishingLevelUpgrade, FishingHasFish, FishingPowerFull])
        NoticeMgr.Ins.updateNotice(dot);
      this.markOldCatches();
    }
    NoticeMgr.Ins.updateNotice(NoticeType.FishingBoxProgressUpgrade2);
    if (!this.wantsNextCast || this.leavingUuid) return;
    this.wantsNextCast = false;
    this.startFishing();
  }

  /** Sets some fields of the record, if it has been loaded. */
  changeFishingInfo(values: Partial<FishingSystemInfo_Fishing_S2C>): void {
    if (this.fishingInfo) Object.assign(this.fishingInfo, values);
    this.dispatchEvent(FishingEventType.FishingInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingPowerFull);
  }

  updatePowerInfo(power = 0, recoverDt = 0): void {
    this.changeFishingInfo({ power, recoverDt });
  }

  updateFishingExpAndLevel(exp: number, level: number): void {
    const info = this.fishingInfo;
    if (!info) return;
    const before = info.fishingLevel;
    info.fishingExp = exp;
    info.fishingLevel = level;
    this.dispatchEvent(FishingEventType.FishingExpInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingLevelUpgrade);
    if (level === before) return;
    NoticeMgr.Ins.updateNotice(NoticeType.FishingNewGround);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHandBookEntranceNew);
    this.dispatchEvent(FishingEventType.FishingLevelInfoUpdate);
    // A breakthrough can raise several levels at once.
    const isNew = FishingGroundLO.store
      .getValues()
      .filter(({ unlockLevel }) => unlockLevel > before && unlockLevel <= level)
      .some(({ id }) => !this.goundEnterCache.contains(id));
    // Auto fishing stops, so that the player can visit the new ground.
    if (isNew) this.hostFishing = false;
  }

  setNoticeNewBait(flag: boolean): void {
    this.hasNewBait = flag;
    NoticeMgr.Ins.updateNotice(NoticeType.FishingNewBait);
  }

  get newBait(): boolean {
    return this.hasNewBait;
  }

  addFishingDebugInfo(facts: CastFacts): void {
    this.debugInfoMsg.add(debugLine(facts));
    this.dispatchEvent(FishingEventType.FishingDebugInfoUpdate);
  }

  private hasBait(code: number): boolean {
    return code === constNumber('FishingNormalBait') || BagModule.Ins.getItemNumByID(code) > 0;
  }

  private requestAll(): void {
    if (!UnlockMgr.Ins.checkPass(Feature.Fishing).allow) return;
    this.requestInfo();
    FishingProxy.Ins.GetFishingHistoryInfoRequest();
    FishingProxy.Ins.GetFishListRequest();
  }

  requestInfo(): void {
    FishingProxy.Ins.GetFishingSystemInfoRequest();
  }

  /** Hides the catch while its sale or placement is requested. If the request fails, the record is reloaded. */
  private releaseCatch(): RequestWaiter {
    const uuid = this.currentfish?.uuid ?? '';
    this.leavingUuid = uuid;
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHasFish);
    return new RequestWaiter(undefined, (failure) => {
      if (this.leavingUuid === uuid) this.recoverFrom(failure);
    });
  }

  /** After a refused or unanswered request, reloads the server's record. Auto fishing resumes from it, or stops. */
  private recoverFrom({ reason }: RequestFailure): void {
    this.leavingUuid = '';
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHasFish);
    this.wantsNextCast = false;
    this.timers.stop(this.endPause);
    if (reason !== 'unsent') this.lostAnswers++;
    if (reason === 'refused' || this.lostAnswers > MAX_LOST_ANSWERS) this.hostFishing = false;
    this.dispatchStatus(FishingStatusType.Normal);
    // Other reasons mean a lost connection: the reconnect requests everything anyway.
    if (reason === 'refused' || reason === 'timeout') this.requestInfo();
    // After a lost answer, requests are held back until all stores have been reloaded, which is later than this record.
    if (reason === 'unsent' && this.isHosting) LostAnswers.Ins.whenReloaded(() => this.resumeHosting());
  }

  private dispatchStatus(status: FishingStatusType): void {
    this.dispatchEvent(FishingEventType.FishingStatueUpdate, status);
  }

  private showCatch(): void {
    if (this.fishingInfo) this.fishingInfo.fish = this.hiddenCatch;
    this.hiddenCatch = undefined;
    this.dispatchEvent(FishingEventType.FishingInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHasFish);
    this.dispatchStatus(FishingStatusType.Result);
  }

  private endCast({ result }: FishingR_Fishing_S2C): void {
    this.dispatchStatus(FishingStatusType.Normal);
    if (!this.autoHandleCurrentFishing() && result === FishingOutcome.Success) this.offerCatch();
  }

  private offerCatch(): void {
    this.isUnseen = true;
    this.showUnseenCatch();
  }

  /** Opens the panel of a new catch, unless another screen covers the pond. */
  private showUnseenCatch(): void {
    if (!this.isUnseen || UIMgr.Ins.place.covers.at(-1)?.name !== FishingMainView.name) return;
    this.openCurrenFishDetailView();
  }

  /** Takes the catch out of the record while its cast is still being shown. */
  private hideCatch(record: FishingSystemInfo_Fishing_S2C): FishingSystemInfo_Fishing_S2C {
    if (!this.cast.isResultHidden) return record;
    this.hiddenCatch = record.fish;
    return Object.assign(new FishingSystemInfo_Fishing_S2C(), record, { fish: undefined });
  }

  private announceChanges(before: FishingSystemInfo_Fishing_S2C, now: FishingSystemInfo_Fishing_S2C): void {
    if (now.level > before.level) {
      this.dispatchEvent(FishingEventType.FishingBoxLevelUpdate);
      NoticeMgr.Ins.updateNotice(NoticeType.FishingBoxProgressUpgrade1);
      TaskModule.Ins.showPop(
        Object.assign(PoolMgr.impl(TaskAchievePopInfoVo), { descStr: i18n('鱼缸升级完成') }),
      );
    }
    if (now.bait !== before.bait) this.dispatchEvent(FishingEventType.FishingBaitUpdate);
    if (before.fish && before.fish.uuid !== now.fish?.uuid) this.countCatch(before.fish.code);
  }

  /** Enters a catch that has been sold or kept into the handbook. */
  private countCatch(code: number): void {
    const record = this.newHistory;
    this.newHistory = undefined;
    if (record?.code === code) this.updateFishingHistoryInfo(record);
    else FishingProxy.Ins.GetFishingHistoryInfoRequest();
  }

  private rememberGround(ground: number): void {
    if (!ground || this.goundEnterCache.contains(ground)) return;
    this.goundEnterCache.add(ground);
    UserCacheMgr.Ins.saveData(GROUNDS_CACHE, this.goundEnterCache);
  }

  private recoverPower(): void {
    const info = this.fishingInfo;
    if (!info || info.power >= maxPower()) return;
    Object.assign(info, recovered(info, TimerManager.getServerTime()));
    if (info.power >= maxPower()) NoticeMgr.Ins.updateNotice(NoticeType.FishingPowerFull);
  }
}
