import { ErrorCodeLO } from '#config/table/ErrorCodeLO';
import { FishingGroundLO, FishLO } from '#config/table/fishing';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { ConfigMgr } from '#framework/service/ConfigMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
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
import { TimeMgr } from '#runtime/TimeMgr';
import { BaitWatch } from './BaitWatch';
import { CastCycle, calFishingWaitTime } from './CastCycle';
import { type CastFacts, type DebugLine, debugLine } from './debugLine';
import { FishingEventType, FishingStatusType } from './FishingEventType';
import { FishingHandBook } from './FishingHandBook';
import { fishingDots } from './fishingDots';
import { hearFishingServer } from './hearFishingServer';
import { hostFilter } from './hostFilter';
import { SaleReward } from './SaleReward';
import { FishDetailView, FishingMainView } from './views';

export { FishingEventType, FishingStatusType };

type Fish = Fish_GameDef_S2C;
type History = FishHistoryInfo_Fishing_S2C;

/** Keeps the grounds where the player has been. */
const GROUNDS_CACHE = 'FishingNewGround';
/** Seconds between two casts of auto fishing. */
const BREATH = 1;
/** After so many seconds auto fishing goes on, whatever it was paused for. */
const LONGEST_PAUSE = 20;
/** So many lost answers in a row, and auto fishing gives up. */
const MOST_LOST = 3;

const constant = (key: string) => ConfigMgr.Ins.getConstValue(key);

/**
 * Fishing, by hand and by itself. The server decides each cast at once; until the float has told the player, no member of
 * this store but the reply that is being shown holds the catch.
 */
@OpensWith(Feature.Fishing, FishingProxy)
export class FishingModule extends FishingHandBook {
  static get Ins(): FishingModule {
    return single(FishingModule);
  }

  readonly debugInfoMsg = new List<DebugLine>();
  /** The grounds where the player has been. */
  goundEnterCache = new List<number>();
  /** Auto fishing has had something to decide since the scene was opened. */
  hostToast = false;

  private readonly sale = new SaleReward((reward) =>
    this.dispatchEvent(FishingEventType.FishingSellResultUpdate, reward),
  );
  private readonly cast = new CastCycle({
    begins: ({ fishingInfo }) => {
      this.updateFishingInfo(fishingInfo);
      this.tellStatus(FishingStatusType.Start);
    },
    result: () => this.showCatch(),
    ends: (reply) => this.endCast(reply),
    fails: (failure) => this.doubt(failure),
  });
  /** The catch of the cast under way. */
  private secret: Fish | undefined;
  /** Counts once the catch is sold or kept. */
  private newHistory: History | undefined;
  private isHosting = false;
  private pauseTimer = 0;
  private nextCast = 0;
  private clockTimer = 0;
  private lostAnswers = 0;
  private hasNewBait = false;
  private readonly baits = new BaitWatch((bait, isMore) => {
    if (isMore) this.setNoticeNewBait(true);
    if (bait === this.fishingInfo?.bait) this.dispatchEvent(FishingEventType.FishBaitUpdate, bait);
  });
  /** The catch whose sale or placement is on its way. */
  private leaving = '';
  /** The player has tapped the water meanwhile. */
  private wantsNext = false;
  /** The catch waits for a player who has something else before him. */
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
  }

  override onEnterGame(): void {
    this.goundEnterCache = UserCacheMgr.Ins.getData(GROUNDS_CACHE, List<number>) ?? new List();
    fishingDots.register(this);
    this.baits.begin();
    this.hear(TaskModule.Ins, TaskModuleEventType.FishingEquipTaskInfoUpdate, this.updateTaskNotice);
    this.hear(TaskModule.Ins, TaskModuleEventType.FishingLevelTaskInfoUpdate, () =>
      NoticeMgr.Ins.updateNotice(NoticeType.FishingLevelUpgrade),
    );
    // Asked for too early, it waits until progress has opened the pond.
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, this.needInfo);
    for (const event of [UIEventType.OpenAnimationDone, UIEventType.Close] as const)
      this.hear(UIMgr.Ins, event, this.showUnseen);
    this.clockTimer = TimeMgr.callInterval(1, this.recover, this);
    this.requestAll();
  }

  /** A cast that is being shown goes on: its answer is there. Auto fishing goes on from what the server tells. */
  override onUpdateData(): void {
    this.requestAll();
  }

  override onExitGame(): void {
    super.onExitGame();
    this.cast.clear();
    this.sale.drop();
    for (const timer of [this.clockTimer, this.nextCast, this.pauseTimer]) TimeMgr.remove(timer);
    this.pauseTimer = 0;
    this.isHosting = false;
    this.baits.end();
    fishingDots.remove(this);
    this.secret = undefined;
    this.newHistory = undefined;
    this.leaving = '';
    this.wantsNext = false;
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
    return fish && fish.uuid !== this.leaving ? fish : undefined;
  }

  /** A catch waits, and the player can do something about it. Rubbish without a price just makes room for the next. */
  get mustDecide(): boolean {
    const fish = this.currentfish;
    const row = fish && FishLO.get(fish.code);
    return fish !== undefined && !(row?.type === FishType.Rubbish && !row.basePrice?.length);
  }

  get waitingFishing(): boolean {
    return this.cast.isBusy;
  }

  /** Server time at which something bites. */
  get waitTimeDt(): number {
    return this.cast.biteAt;
  }

  /** The cast that is being shown. */
  get fishingRes(): FishingR_Fishing_S2C | undefined {
    return this.cast.reply;
  }

  readonly calFishingWaitTime = calFishingWaitTime;

  /** Casts, unless something runs or waits. */
  startFishing(): void {
    const { fishingInfo } = this;
    if (!fishingInfo) {
      this.requestInfo();
      return;
    }
    if (this.waitingFishing || this.mustDecide) return;
    if (this.leaving) {
      this.wantsNext = true;
      return;
    }
    const { power, bait } = fishingInfo;
    const lack = power <= 0 ? i18n('体力不足') : this.hasBait(bait) ? '' : i18n('当前鱼饵不足');
    if (lack) {
      PopMgr.Ins.addMidMsg(lack);
      this.hostFishing = false;
      return;
    }
    TimeMgr.remove(this.nextCast);
    this.cast.ask();
  }

  updateFishingResult(reply: FishingR_Fishing_S2C): void {
    if (reply.err) {
      const row = ErrorCodeLO.get(reply.err);
      if (row && row.showServerMsg > 0) PopMgr.Ins.show(i18n(row.errorStr));
      this.cast.clear();
      this.doubt({ reason: 'refused', err: reply.err });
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

  /** For whoever shows it: an answer may have been lost. */
  needInfo(): void {
    if (!this.fishingInfo) this.requestAll();
  }

  /** With the delay the price counts once the scene has shown its coins. */
  sellFish(delay = false): void {
    const uuid = this.currentfish?.uuid;
    if (uuid) FishingProxy.Ins.SellFishRequest({ uuid }, [undefined, delay, this.decision()]);
  }

  /** Moves the catch into the tank. */
  placeFish(): void {
    if (this.currentfish) FishingProxy.Ins.PlaceFishRequest([this.decision()]);
  }

  /** Orders count what is caught; no catch is given away for one. */
  checkIsCanOrderCommit(): boolean {
    return false;
  }

  commitFish(): void {
    const uuid = this.currentfish?.uuid;
    if (uuid) FishingProxy.Ins.FishingDailyTaskCommitRequest({ uuid }, [this.decision()]);
  }

  /** A sale's price waits for its coins. The next sale, or a call without one, pays it out. */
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

  /** While a catch is being sold or placed. Its end lets auto fishing go on. */
  get pauseHostFishing(): boolean {
    return this.pauseTimer > 0;
  }
  set pauseHostFishing(value: boolean) {
    TimeMgr.remove(this.pauseTimer);
    this.pauseTimer = 0;
    if (value) {
      this.hostToast = true;
      this.pauseTimer = TimeMgr.callLater(LONGEST_PAUSE, () => {
        this.pauseTimer = 0;
        this.requestInfo();
      });
    } else this.goOn();
  }

  /** Sells or keeps the catch, or casts again. False: the player has to decide. */
  autoHandleCurrentFishing(): boolean {
    if (!this.isHosting || this.pauseHostFishing) return false;
    const fish = this.currentfish;
    if (!fish) {
      TimeMgr.remove(this.nextCast);
      this.nextCast = TimeMgr.callLater(BREATH, () => {
        if (this.isHosting) this.startFishing();
      });
      return true;
    }
    if (hostFilter.isForPlayer(fish.code)) return false;
    if (FishLO.get(fish.code)?.basePrice?.length) {
      this.pauseHostFishing = true;
      this.sellFish(true);
      return true;
    }
    if (this.fishList.length < constant('FishingFishMaxNum')) {
      this.pauseHostFishing = true;
      this.placeFish();
      return true;
    }
    PopMgr.Ins.addMidMsg(i18n('鱼缸已满'));
    this.hostFishing = false;
    return false;
  }

  /** From wherever the server's record stands: the catch that waits comes first. */
  goOn(): void {
    if (!this.isHosting || this.waitingFishing || this.pauseHostFishing || !this.fishingInfo) return;
    if (!this.mustDecide) this.startFishing();
    else if (!this.autoHandleCurrentFishing()) this.offerCatch();
  }

  // --- what the server tells ---

  updateFishingInfo(record: FishingSystemInfo_Fishing_S2C | undefined): void {
    if (record) {
      const before = this.fishingInfo;
      this.fishingInfo = this.keepSecret(record);
      if (this.fishingInfo.fish?.uuid !== this.leaving) this.leaving = '';
      if (before) this.tellChanges(before, this.fishingInfo);
      else this.baits.count();
      this.noteGround(record.sceneId);
      this.dispatchEvent(FishingEventType.FishingInfoUpdate);
      const { FishingNewGround, FishingLevelUpgrade, FishingHasFish, FishingPowerFull } = NoticeType;
      for (const dot of [FishingNewGround, FishingLevelUpgrade, FishingHasFish, FishingPowerFull])
        NoticeMgr.Ins.updateNotice(dot);
      this.seedBook();
    }
    NoticeMgr.Ins.updateNotice(NoticeType.FishingBoxProgressUpgrade2);
    if (!this.wantsNext || this.leaving) return;
    this.wantsNext = false;
    this.startFishing();
  }

  /** Sets some of it. Without a record there is nothing to set. */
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
    info.fishingExp = exp;
    const hasRisen = level !== info.fishingLevel;
    info.fishingLevel = level;
    this.dispatchEvent(FishingEventType.FishingExpInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingLevelUpgrade);
    if (!hasRisen) return;
    NoticeMgr.Ins.updateNotice(NoticeType.FishingNewGround);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHandBookEntranceNew);
    this.dispatchEvent(FishingEventType.FishingLevelInfoUpdate);
    const isNew = FishingGroundLO.store
      .getValues()
      .some(({ id, unlockLevel }) => unlockLevel === level && !this.goundEnterCache.contains(id));
    // He wants to see it.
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
    return code === constant('FishingNormalBait') || BagModule.Ins.getItemNumByID(code) > 0;
  }

  private requestAll(): void {
    if (!UnlockMgr.Ins.checkPass(Feature.Fishing).allow) return;
    this.requestInfo();
    FishingProxy.Ins.GetFishingHistoryInfoRequest();
    FishingProxy.Ins.GetFishListRequest();
  }

  /** Asks the server how things stand. */
  requestInfo(): void {
    FishingProxy.Ins.GetFishingSystemInfoRequest();
  }

  /** Hears how the sale or placement of the catch ends. Until then the player counts as rid of it. */
  private decision(): RequestWaiter {
    const uuid = this.currentfish?.uuid ?? '';
    this.leaving = uuid;
    return new RequestWaiter(undefined, (failure) => {
      if (this.leaving === uuid) this.doubt(failure);
    });
  }

  /** Nobody knows what the server has done, or it said no: its record tells, and auto fishing goes on from there. */
  private doubt({ reason }: RequestFailure): void {
    this.leaving = '';
    this.wantsNext = false;
    TimeMgr.remove(this.pauseTimer);
    this.pauseTimer = 0;
    if (reason === 'refused' || ++this.lostAnswers > MOST_LOST) this.hostFishing = false;
    this.tellStatus(FishingStatusType.Normal);
    // Without a line the next one begins with all of it.
    if (reason === 'refused' || reason === 'timeout') this.requestInfo();
  }

  private tellStatus(status: FishingStatusType): void {
    this.dispatchEvent(FishingEventType.FishingStatueUpdate, status);
  }

  private showCatch(): void {
    if (this.fishingInfo) this.fishingInfo.fish = this.secret;
    this.secret = undefined;
    this.dispatchEvent(FishingEventType.FishingInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHasFish);
    this.tellStatus(FishingStatusType.Result);
  }

  private endCast({ result }: FishingR_Fishing_S2C): void {
    this.tellStatus(FishingStatusType.Normal);
    if (!this.autoHandleCurrentFishing() && result === FishingOutcome.Success) this.offerCatch();
  }

  private offerCatch(): void {
    this.isUnseen = true;
    this.showUnseen();
  }

  /** Whoever reads something else by now, or is elsewhere, sees the catch when he is back at the water. */
  private showUnseen(): void {
    if (!this.isUnseen || UIMgr.Ins.place.covers.at(-1)?.name !== FishingMainView.name) return;
    this.openCurrenFishDetailView();
  }

  private keepSecret(record: FishingSystemInfo_Fishing_S2C): FishingSystemInfo_Fishing_S2C {
    if (!this.cast.isSecret) return record;
    this.secret = record.fish;
    return Object.assign(new FishingSystemInfo_Fishing_S2C(), record, { fish: undefined });
  }

  private tellChanges(before: FishingSystemInfo_Fishing_S2C, now: FishingSystemInfo_Fishing_S2C): void {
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

  /** The catch is sold or kept: now it stands in the book. */
  private countCatch(code: number): void {
    const record = this.newHistory;
    this.newHistory = undefined;
    if (record?.code === code) this.updateFishingHistoryInfo(record);
    else FishingProxy.Ins.GetFishingHistoryInfoRequest();
  }

  private noteGround(ground: number): void {
    if (!ground || this.goundEnterCache.contains(ground)) return;
    this.goundEnterCache.add(ground);
    UserCacheMgr.Ins.saveData(GROUNDS_CACHE, this.goundEnterCache);
  }

  private recover(): void {
    const info = this.fishingInfo;
    if (!info || info.power >= maxPower()) return;
    Object.assign(info, recovered(info, TimerManager.getServerTime()));
    if (info.power >= maxPower()) NoticeMgr.Ins.updateNotice(NoticeType.FishingPowerFull);
  }
}
