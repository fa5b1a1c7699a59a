import { ErrorCodeLO } from '#config/table/ErrorCodeLO';
import { FishEquipLO, FishEquipUpgradeLO, FishingGroundLO, FishLO } from '#config/table/fishing';
import { ItemLO } from '#config/table/items';
import { UserCacheMgr } from '#core/userCache/UserCacheMgr';
import { TimerManager } from '#core/utils/time/TimerManager';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { BaseModule } from '#framework/runtime/BaseModule';
import { Dictionary } from '#framework/runtime/Dictionary';
import { i18n } from '#framework/runtime/i18n';
import { List } from '#framework/runtime/List';
import { OpensWith } from '#framework/runtime/MVCRegister';
import { PoolMgr } from '#framework/runtime/PoolMgr';
import { single } from '#framework/runtime/single';
import { TimeMgr } from '#framework/runtime/TimeMgr';
import { ConfigMgr } from '#framework/service/ConfigMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BagModule } from '#module/bag/BagModule';
import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
import { NoticeType } from '#module/notice/NoticeType';
import { SummonerModule } from '#module/summoner/SummonerModule';
import { SummonerModuleEventType } from '#module/summoner/SummonerModuleEventType';
import { TaskModule } from '#module/task/TaskModule';
import { TaskModuleEventType } from '#module/task/TaskModuleEventType';
import { TaskAchievePopInfoVo } from '#module/task/Vos/TaskAchievePopInfoVo';
import { MODULE_Common_Enum as Feature } from '#proxy/proto/CommonProto';
import {
  type FishEquipInfo_Fishing_S2C,
  type FishHistoryInfo_Fishing_S2C,
  type FishingR_Fishing_S2C,
  FishingSystemInfo_Fishing_S2C,
  type EFishEquipType_Fishing_Enum as GearType,
  type GetFishListR_Fishing_S2C,
  EFishingResult_Fishing_Enum as Outcome,
} from '#proxy/proto/FishingProto';
import type { Fish_GameDef_S2C, SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { EPropType_Prop_Enum as ItemType } from '#proxy/proto/PropProto';
import { FishingProxy } from '#proxy/proxy/FishingProxy';
import { CastCycle, calFishingWaitTime } from './CastCycle';
import { type CastFacts, type DebugLine, debugLine } from './debugLine';
import { FishBook } from './FishBook';
import { type FishingEvents, FishingEventType, FishingStatusType } from './FishingEventType';
import { fishingDots, gearDots } from './fishingDots';
import { hearFishingServer } from './hearFishingServer';
import { SaleReward } from './SaleReward';

export { FishingEventType, FishingStatusType };

type Fish = Fish_GameDef_S2C;
type Gear = FishEquipInfo_Fishing_S2C;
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
 * What the player has caught, how well he is equipped, and the cast that is under way. The server decides each cast at
 * once; until the float has told the player, no member of this store holds the catch.
 */
@OpensWith(Feature.Fishing, FishingProxy)
export class FishingModule extends BaseModule<FishingEvents> {
  static get Ins(): FishingModule {
    return single(FishingModule);
  }

  /** Nothing until the server has told it. */
  fishingInfo: FishingSystemInfo_Fishing_S2C | undefined;
  /** The fish in the tank, the latest last. */
  fishList = new List<Fish>();
  fishEquipInfoList = new List<Gear>();
  /** By piece of gear and level. */
  readonly fishEquipUpgradeMap = new Dictionary<number, Dictionary<number, FishEquipUpgradeLO>>();
  /** What has been caught, by fish. A catch that still waits isn't counted. */
  readonly fishingHistoryInfoMap = new Dictionary<number, History>();
  readonly debugInfoMsg = new List<DebugLine>();
  /** The grounds where the player has been. */
  goundEnterCache = new List<number>();
  /** Auto fishing has had something to decide since the scene was opened. */
  hostToast = false;

  private readonly book = new FishBook();
  private readonly sale = new SaleReward((reward) =>
    this.dispatchEvent(FishingEventType.FishingSellResultUpdate, reward),
  );
  private readonly cast = new CastCycle({
    begins: () => this.tellStatus(FishingStatusType.Start),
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
  private hasSeeded = false;
  /** What the bag held of each bait. */
  private readonly baits = new Map<number, number>();

  override onLoad(): void {
    for (const row of FishEquipUpgradeLO.store) {
      const levels = this.fishEquipUpgradeMap.get(row.code) ?? new Dictionary<number, FishEquipUpgradeLO>();
      this.fishEquipUpgradeMap.add(row.code, levels.add(row.level, row));
    }
    this.book.load();
    ownedPieces.fish = {
      find: (uuid) => this.getFish(uuid),
      count: (code) => this.getNumByCode(code),
    };
    hearFishingServer(this);
  }

  override onEnterGame(): void {
    this.goundEnterCache = UserCacheMgr.Ins.getData(GROUNDS_CACHE, List<number>) ?? new List();
    fishingDots.register(this);
    for (const { id, type } of ItemLO.store.getValues()) {
      if (type === ItemType.EPropTypeFishBait) BagModule.Ins.addItemListen(id, this.onBait, this);
    }
    this.hear(TaskModule.Ins, TaskModuleEventType.FishingEquipTaskInfoUpdate, this.updateTaskNotice);
    this.hear(TaskModule.Ins, TaskModuleEventType.FishingLevelTaskInfoUpdate, () =>
      NoticeMgr.Ins.updateNotice(NoticeType.FishingLevelUpgrade),
    );
    // Asked for too early, it waits until progress has opened the pond.
    this.hear(SummonerModule.Ins, SummonerModuleEventType.SummonerInfoUpdate, () => {
      if (!this.fishingInfo) this.requestAll();
    });
    this.clockTimer = TimeMgr.callInterval(1, this.recover, this);
    this.requestAll();
  }

  /** A cast that is being shown goes on: its answer is there. Auto fishing goes on from what the server tells. */
  override onUpdateData(): void {
    this.requestAll();
  }

  override onExitGame(): void {
    this.cast.clear();
    this.sale.drop();
    for (const timer of [this.clockTimer, this.nextCast, this.pauseTimer]) TimeMgr.remove(timer);
    this.pauseTimer = 0;
    this.isHosting = false;
    for (const { id, type } of ItemLO.store.getValues()) {
      if (type === ItemType.EPropTypeFishBait) BagModule.Ins.removeItemListen(id, this.onBait, this);
    }
    fishingDots.remove();
    this.fishingInfo = undefined;
    this.secret = undefined;
    this.newHistory = undefined;
    this.fishList = new List();
    this.fishEquipInfoList = new List();
    this.fishingHistoryInfoMap.clear();
    this.book.seen.clear();
    this.hasSeeded = false;
    this.hasNewBait = false;
    this.baits.clear();
    this.lostAnswers = 0;
    this.hostToast = false;
    this.debugInfoMsg.clear();
  }

  // --- the cast ---

  /** The catch that waits for the player's decision. */
  get currentfish(): Fish | undefined {
    return this.fishingInfo?.fish;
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
    if (this.waitingFishing || this.pauseHostFishing || this.mustDecide) return;
    const { power, bait } = fishingInfo;
    const lack =
      power <= 0 ? '体力不足' : this.hasBait(bait) ? undefined : '当前鱼饵不足';
    if (lack) {
      PopMgr.Ins.addMidMsg(i18n(lack));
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
    this.updateFishingInfo(reply.fishingInfo);
  }

  openCurrenFishDetailView(): void {
    const info = this.currentfish;
    if (info?.uuid) UIMgr.Ins.open('FishDetailView', UILayerType.View, { info });
  }

  openModuleView(): void {
    UIMgr.Ins.open('FishingPreView', UILayerType.View);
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
    else if (!this.autoHandleCurrentFishing()) this.openCurrenFishDetailView();
  }

  // --- what the server tells ---

  updateFishingInfo(record: FishingSystemInfo_Fishing_S2C | undefined): void {
    if (record) {
      const before = this.fishingInfo;
      this.fishingInfo = this.keepSecret(record);
      if (before) this.tellChanges(before, this.fishingInfo);
      this.noteGround(record.sceneId);
      this.dispatchEvent(FishingEventType.FishingInfoUpdate);
      const { FishingNewGround, FishingLevelUpgrade, FishingHasFish, FishingPowerFull } = NoticeType;
      for (const dot of [FishingNewGround, FishingLevelUpgrade, FishingHasFish, FishingPowerFull])
        NoticeMgr.Ins.updateNotice(dot);
    }
    NoticeMgr.Ins.updateNotice(NoticeType.FishingBoxProgressUpgrade2);
  }

  /** Sets some of it. Without a record there is nothing to set. */
  changeFishingInfo(values: Partial<FishingSystemInfo_Fishing_S2C>): void {
    if (this.fishingInfo) Object.assign(this.fishingInfo, values);
    this.dispatchEvent(FishingEventType.FishingInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.FishingPowerFull);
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

  // --- the tank ---

  getFish(uuid: string): Fish | undefined {
    return this.fishList.find((fish) => fish.uuid === uuid);
  }

  getNumByCode(code: number): number {
    return this.fishList.filter((fish) => fish.code === code).length;
  }

  /** What all fish of the tank add to the player's heroes. */
  getAllFishAttr(): Dictionary<number, number> {
    const sums = new Dictionary<number, number>();
    for (const { attr } of this.fishList)
      for (const [type, value] of attr) sums.add(type, (sums.get(type) ?? 0) + value);
    return sums;
  }

  updateFishList({ fishList }: Pick<GetFishListR_Fishing_S2C, 'fishList'>): void {
    this.fishList = List.from(fishList ?? []);
    this.dispatchEvent(FishingEventType.FishingInfoUpdate);
    this.dispatchEvent(FishingEventType.FishingListUpdate);
  }

  updateFishChanged(added: Iterable<Fish> = [], removedUuids: Iterable<string> = []): void {
    for (const uuid of removedUuids) this.removeFish(uuid, false);
    for (const fish of added) this.addFish(fish, false);
    this.dispatchEvent(FishingEventType.FishingListUpdate);
  }

  addFish(fish: Fish | undefined, notify = true): void {
    // Told twice, as after a new login, it is still one.
    if (!fish || this.getFish(fish.uuid)) return;
    this.fishList.add(fish);
    if (notify) this.dispatchEvent(FishingEventType.FishingListUpdate);
  }

  removeFish(uuid: string | undefined, notify = true): void {
    const fish = uuid && this.getFish(uuid);
    if (!fish) return;
    this.fishList.remove(fish);
    if (notify) this.dispatchEvent(FishingEventType.FishingListUpdate);
  }

  // --- gear ---

  getFishEquipInfoByType(type: GearType): Gear | undefined {
    return this.fishEquipInfoList.find(({ code }) => FishEquipLO.get(code)?.type === type);
  }

  updateFishingEquipsInfo(list: Iterable<Gear> = []): void {
    this.fishEquipInfoList = List.from(list);
    this.tellGear();
  }

  updateFishingEquipInfo(record: Gear | undefined): void {
    const place = this.fishEquipInfoList.findIndex(({ code }) => code === record?.code);
    if (record && place >= 0) this.fishEquipInfoList[place] = record;
    this.tellGear();
  }

  updateTaskNotice(): void {
    for (const dot of gearDots.keys()) NoticeMgr.Ins.updateNotice(dot);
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

  // --- the handbook ---

  /** The entries of each chapter. A chapter bears the number of its ground. */
  get fishHandBookMap() {
    return this.book.chapters;
  }
  get fishCodeMapChapter() {
    return this.book.places;
  }
  get fishingHandBookLookFish() {
    return this.book.seen;
  }

  updateFishingHistoryList(list: Iterable<History>): void {
    this.fishingHistoryInfoMap.clear();
    for (const record of list) this.fishingHistoryInfoMap.add(record.code, record);
    // What he had before he came in is no news.
    if (!this.hasSeeded && this.fishingInfo) {
      this.hasSeeded = true;
      for (const code of this.fishingHistoryInfoMap.getKeys()) {
        for (const mark of this.book.placesOf(code)) if (this.isChapterUnlock(mark[0])) this.book.see(mark);
      }
    }
    this.tellHistory();
  }

  updateFishingHistoryInfo(record: History): void {
    this.fishingHistoryInfoMap.add(record.code, record);
    this.tellHistory();
  }

  isChapterUnlock(chapterId: number): boolean {
    const row = chapterId ? FishingGroundLO.get(chapterId) : undefined;
    return row !== undefined && row.unlockLevel <= (this.fishingInfo?.fishingLevel ?? -1);
  }

  isFishLookOver(chapterId: number, entryCode: number, fishCode: number): boolean {
    return this.book.isSeen([chapterId, entryCode, fishCode]);
  }

  lookOverFish(chapterId: number, entryCode: number, fishCode: number, notify = true): void {
    this.book.see([chapterId, entryCode, fishCode]);
    if (!notify) return;
    NoticeMgr.Ins.updateNotice(NoticeType.FishingHandBookEntranceNew);
    this.dispatchEvent(FishingEventType.FishLookOverFishUpdate);
  }

  checkIsNewFishAndNotLookByCode(chapterId: number, entryCode: number, fishCode: number): boolean {
    return (
      this.fishingHistoryInfoMap.contains(fishCode) && !this.isFishLookOver(chapterId, entryCode, fishCode)
    );
  }

  checkIsNewFishAndNotLookByChapterCode(chapterId: number): boolean {
    return (
      this.isChapterUnlock(chapterId) &&
      this.entriesOf(chapterId).some(({ code, fishCfg }) =>
        fishCfg.some((fish) => this.checkIsNewFishAndNotLookByCode(chapterId, code, fish)),
      )
    );
  }

  getHandBookProgressValueByChapterCode(chapterId: number): { curValue: number; maxValue: number } {
    const fish = this.entriesOf(chapterId).flatMap(({ fishCfg }) => [...fishCfg]);
    return { curValue: fish.filter((code) => this.hasCaught(code)).length, maxValue: fish.length };
  }

  isHandBookChapterRewardAchieve(chapterId: number): boolean {
    const { curValue, maxValue } = this.getHandBookProgressValueByChapterCode(chapterId);
    const isClaimed = this.fishingInfo?.targetList.contains(chapterId) ?? true;
    return this.isChapterUnlock(chapterId) && !isClaimed && maxValue > 0 && curValue >= maxValue;
  }

  checkHandBookCanActive(chapterId: number): boolean {
    const active = this.fishingInfo?.handbookRecord;
    return this.entriesOf(chapterId).some(
      ({ code, fishCfg }) => !active?.contains(code) && fishCfg.every((fish) => this.hasCaught(fish)),
    );
  }

  // --- within ---

  private entriesOf(chapterId: number) {
    return [...(this.book.chapters.get(chapterId) ?? [])];
  }

  private hasCaught(fishCode: number): boolean {
    return (this.fishingHistoryInfoMap.get(fishCode)?.num ?? 0) > 0;
  }

  private hasBait(code: number): boolean {
    return code === constant('FishingNormalBait') || BagModule.Ins.getItemNumByID(code) > 0;
  }

  /** A catch waits, and the player can do something about it. Rubbish without a price just makes room for the next. */
  private get mustDecide(): boolean {
    const fish = this.currentfish;
    const row = fish && FishLO.get(fish.code);
    return fish !== undefined && !(row?.type === RUBBISH && !row.basePrice?.length);
  }

  private requestAll(): void {
    if (!UnlockMgr.Ins.checkPass(Feature.Fishing).allow) return;
    this.requestInfo();
    FishingProxy.Ins.GetFishingHistoryInfoRequest();
    FishingProxy.Ins.GetFishListRequest();
  }
}
