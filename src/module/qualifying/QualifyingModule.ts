import { QualifyingHLevelLO } from '#config/table/ladder';
import { VipLO } from '#config/table/shops';
import { TimerManager } from '#core/utils/time/TimerManager';
import { RequestGate } from '#extension/socket/RequestGate';
import { type RequestFailure, RequestWaiter } from '#extension/socket/RequestWaiter';
import { ConfigMgr } from '#framework/service/ConfigMgr';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { MomentMgr, MomentRank } from '#framework/view/MomentMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIMgr } from '#framework/view/UIMgr';
import { ActivityModule } from '#module/activity/ActivityModule';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { BattleMgr } from '#module/battle/driver/BattleMgr';
import { fightMode } from '#module/battle/fightMode';
import { resultNotes } from '#module/battle/resultNotes';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule } from '#module/player/PlayerModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { GetRankByAreaIdR_Qualifying_S2C, SPlayer_Qualifying_S2C } from '#proxy/proto/QualifyingProto';
import { QualifyingProxy } from '#proxy/proxy/QualifyingProxy';
import { earningSeconds } from '#rules/ladder/earnings';
import { BaseModule } from '#runtime/BaseModule';
import type { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { TimeMgr } from '#runtime/TimeMgr';
import { entranceLines } from './entranceLines';
import { HonourRanks } from './HonourRanks';
import { hearLadderServer } from './hearLadderServer';
import { oldLevels } from './oldLevels';
import { AUTO_CLOSE_TIME, MATCH_ANIM_TIME, QualifyingStage } from './QualifyingEnum';
import { type QualifyingEvents, QualifyingModuleEventType } from './QualifyingModuleEventType';
import { QualifyingUtils } from './QualifyingUtils';
import { seasonCalendar } from './seasonCalendar';
import { QualifyingLevelUpdateView, QualifyingMainView } from './views';

export { QualifyingModuleEventType };

type Info = SPlayer_Qualifying_S2C;
type Counts = Dictionary<number, number>;

const { InfoUpdate, BattleRecordUpdate, StartBattle, MatchFail, QualifyingAreaRankDataReturn, AddInfoProxy } =
  QualifyingModuleEventType;
const BATTLE = BattleType.EBattleTypeQualifying;
/** Seconds from one look at the earnings to the next. */
const LOOK = 5;
/** The battle begins by itself so long after the match screen should have begun it. */
const GRACE = 2;
/** Seconds for which an area's list is good enough. */
const FRESH = 60;

const dots = {
  [NoticeType.QualifyingDailyChallengeReward]: () => false,
  [NoticeType.QualifyingHLevelReward]: () => QualifyingModule.Ins.hasPrize,
  [NoticeType.QualifyingChallengeTimes]: () => QualifyingModule.Ins.battlesLeft > 0,
  [NoticeType.QualifyingHangUpRewardReward]: () => QualifyingModule.Ins.isFull,
};

const mode = fightMode({
  feature: Feature.Qualifying,
  screen: QualifyingMainView,
  battles: {
    [BATTLE]: { name: '排位赛', later: ({ uuid }) => QualifyingModule.Ins.awaitBattle(uuid) },
  },
  dots,
  entrance: () => entranceLines(QualifyingModule.Ins.battlesLeft),
  ask: (args) => QualifyingModule.Ins.askForInfo(args),
});

/** The ranked ladder: where the player stands, his matches, what his league earns, and the best of each area. */
@OpensWith(Feature.Qualifying, QualifyingProxy)
export class QualifyingModule extends BaseModule<QualifyingEvents> {
  static get Ins(): QualifyingModule {
    return single(QualifyingModule);
  }

  readonly isShowEntrance = true;
  readonly isShowRank = false;
  /** For developers. */
  tempShowEntrance = false;
  qualifyingArea = 1;
  qualifyingAreaTotalNum = 0;
  private _info: Info | undefined;
  private _oldInfo: Info | undefined;
  private readonly honour = new HonourRanks();
  private readonly matching = new RequestGate();
  private readonly claiming = new RequestGate();
  private readonly praising = new RequestGate();
  /** The battle that waits for the match screen. */
  private waiting = '';
  private startTimer = 0;
  private dotTimer = 0;
  /** A match has been seen to its end, and whether it has changed the level is still to be told. */
  private isChangeDue = false;
  /** The record from before the match whose change was told last. */
  private toldOf: Info | undefined;

  get info(): Info | undefined {
    return this._info;
  }

  /** As it stood before the last match. */
  get oldInfo(): Info | undefined {
    return this._oldInfo;
  }

  get level(): number {
    return this._info?.level || 1;
  }

  get battlesLeft(): number {
    return this._info?.cBattleTimes ?? 0;
  }

  /** Battles a day without paying. */
  get dailyFreeChallengeCount(): number {
    return ConfigMgr.Ins.getConstValue('QualifyingBattleTimes') || 1;
  }

  get qualifyingInitTime(): number {
    return seasonCalendar().initTime;
  }
  get qualifyingCycleTime(): number {
    return seasonCalendar().cycleTime;
  }
  get qualifyingCycleIntervalTime(): number {
    return seasonCalendar().intervalTime;
  }

  override onLoad(): void {
    hearLadderServer(this);
    resultNotes.levels = () => {
      const levels = oldLevels([...(this._info?.battleRecordL ?? [])].at(-1));
      return levels && [QualifyingUtils.getLevelName(levels[0]), QualifyingUtils.getLevelName(levels[1])];
    };
  }

  override onEnterGame(): void {
    this._oldInfo = undefined;
    this.isChangeDue = false;
    NoticeMgr.Ins.setChildType(NoticeType.QualifyingRewardEntrance, NoticeType.QualifyingHLevelReward);
    this.hear(this, StartBattle, this.startBattle);
    this.hear(BattleModule.Ins, BattleModuleEventType.BattleViewClose, ({ battleType }) => {
      if (battleType !== BATTLE) return;
      this.isChangeDue = true;
      this.tellChange();
    });
    TimeMgr.Ins.remove(this.dotTimer);
    this.dotTimer = TimeMgr.Ins.callInterval(LOOK, () =>
      NoticeMgr.Ins.updateNotice(NoticeType.QualifyingHangUpRewardReward),
    );
  }

  override onExitGame(): void {
    TimeMgr.Ins.remove(this.dotTimer);
    TimeMgr.Ins.remove(this.startTimer);
    this.waiting = '';
    this._info = undefined;
    this.honour.clear();
    QualifyingUtils.clearCache();
  }

  // --- the record ---

  /** Outside of the seasons there is none. */
  askForInfo(args: unknown[] = []): void {
    if (QualifyingUtils.getQualifyingOpenInfo().stage === QualifyingStage.Open) {
      QualifyingProxy.Ins.GetClientInfoRequest(args);
    } else {
      this._info = undefined;
      this._oldInfo = undefined;
    }
  }

  /** Asks anew: somebody may have challenged the player, and a season may have ended. */
  refresh(): void {
    mode.ask();
  }

  /** What the server tells of the player shows once the match that it comes from has been watched. */
  takeInfo(record: Info | undefined): void {
    if (record) mode.afterFight(() => this.updateInfo(record));
  }

  updateInfo(record: Info): void {
    this._info = record;
    this.dispatchEvent(InfoUpdate);
    for (const dot of Object.keys(dots)) NoticeMgr.Ins.updateNotice(Number(dot));
    CommonModule.Ins.dispatchEvent(CommonModuleEventType.RefreshCommonEntranceView);
    this.tellChange();
  }

  updateOldInfo(record: Info | undefined): void {
    this._oldInfo = record;
  }

  addBattleRecord(record: BattleRecord_GameDef_S2C | undefined): void {
    if (!record) return;
    if (!this._info) {
      this.logWarning('未初始化信息前尝试增添条件战斗记录数据');
      return;
    }
    this._info.battleRecordL ??= new List();
    this._info.battleRecordL.add(record);
    this.dispatchEvent(BattleRecordUpdate, record);
  }

  // --- matches ---

  /** Looks for an opponent. One search at a time, and whoever waits for it hears of its end in any case. */
  startMatch(): void {
    this.matching.ask((args) => QualifyingProxy.Ins.StartMatchRequest(args), this.onMatchEnd);
  }

  private readonly onMatchEnd = (failure?: RequestFailure): void => {
    // A refusal has been told by its reply.
    if (!failure || failure.reason === 'refused') return;
    if (this.waiting) this.acceptMatch();
    else {
      this.dispatchEvent(MatchFail);
      this.refresh();
    }
  };

  /** There is a match. What has come of it is asked for, and shows once it has been watched. */
  acceptMatch(record?: BattleRecord_GameDef_S2C): void {
    this.addBattleRecord(record);
    this.updateOldInfo(this._info);
    this.refresh();
  }

  /** The battle has come. It begins when the match screen says so, and without a word of that a little later. */
  awaitBattle(uuid: string): void {
    this.waiting = uuid;
    TimeMgr.Ins.remove(this.startTimer);
    const wait = AUTO_CLOSE_TIME + MATCH_ANIM_TIME + GRACE;
    this.startTimer = TimeMgr.Ins.callLater(wait, () => this.dispatchEvent(StartBattle, uuid));
  }

  /** The battle that waits to begin; empty: none. */
  get awaitedBattle(): string {
    return this.waiting;
  }

  private startBattle(uuid: string): void {
    if (!uuid || uuid !== this.waiting) return;
    this.waiting = '';
    TimeMgr.Ins.remove(this.startTimer);
    BattleMgr.Ins.startBattle(BATTLE);
  }

  /** The main screen shows a new level by itself. */
  private tellChange(): void {
    const { _info: info, _oldInfo: before } = this;
    // Until it has come, the record is the one from before the match.
    if (!this.isChangeDue || info === before) return;
    this.isChangeDue = false;
    if (before === this.toldOf) return;
    this.toldOf = before;
    // A new season begins elsewhere, whatever the match has brought.
    if (!info || !before || info.season !== before.season) return;
    const [from, to] = [before.level || 1, info.level || 1];
    const isSeen =
      UIMgr.Ins.isOpen(QualifyingMainView) ||
      ActivityModule.Ins.isViewHasOpen(ActivityType.QualifyingActivity);
    if (from !== to && !isSeen) this.showChange(from, to);
  }

  showChange(from: number, to: number): void {
    MomentMgr.Ins.show(QualifyingLevelUpdateView, { rank: MomentRank.LevelUp, data: () => ({ from, to }) });
  }

  // --- more battles, and what they and the league bring ---

  /** How many more battles a player of this VIP level may buy on a day. */
  get mostBought(): number {
    return VipLO.get(PlayerModule.Ins.playerVip.vipLevel)?.qualifyingMaxBuyBattleTimes ?? 0;
  }

  buyBattles(num: number): void {
    this.claiming.ask(
      (args) => QualifyingProxy.Ins.BuyBattleTimesRequest({ num }, args),
      (failure) => failure || PopMgr.Ins.show(i18n('成功兑换${0}次', num)),
    );
  }

  claimBattles(code: number): void {
    this.claim((args) => QualifyingProxy.Ins.ReceiveBattleTimesRewardRequest({ code }, args));
  }

  claimPrize(code: number): void {
    this.claim((args) => QualifyingProxy.Ins.ReceiveHLevelRewardRequest({ code }, args));
  }

  claimEarnings(): void {
    this.claim((args) => QualifyingProxy.Ins.ReceiveHangUpRewardsRequest(args));
  }

  isDailyChallengeRewardReceived(code: number): boolean {
    return this._info?.dailyBattleTimesTargeted?.contains(code) ?? false;
  }

  isHLevelRewardReceived(code: number): boolean {
    return this._info?.hLevelTargeted?.contains(code) ?? false;
  }

  /** Seconds since the earnings were claimed. Whoever has none to claim has waited for none. */
  get idleSeconds(): number {
    const since = Number(this._info?.lHangUpTargetedDt ?? 0);
    return since ? Math.max(0, TimerManager.getServerTime() - since) : 0;
  }

  /** A league that has been reached still has its prize. */
  get hasPrize(): boolean {
    const highest = this._info?.hLevel ?? 0;
    const rows = QualifyingHLevelLO.store.getValues();
    return rows.some(({ key, code }) => key <= highest && !this.isHLevelRewardReceived(code));
  }

  /** Nothing more is earned until the player claims it. */
  get isFull(): boolean {
    const row = QualifyingUtils.getLevelCfg(this.level);
    const most = row?.hangUpMaxDuration ?? 0;
    return this._info !== undefined && most > 0 && earningSeconds(row, this.idleSeconds) >= most;
  }

  private claim(send: (args: unknown[]) => void): void {
    this.claiming.ask(send, () => {});
  }

  // --- the honour hall ---

  updateArea(area: number): void {
    this.qualifyingArea = area;
  }

  updateAreaTotalNum(count: number): void {
    this.qualifyingAreaTotalNum = count;
  }

  /** Tells the best of an area by an event: at once what is fresh enough, else what the server answers. */
  getQualifyingAreaRankData(area: number, maxAge = FRESH): void {
    if (!area) return;
    const known = this.honour.find(area, maxAge);
    if (known) this.dispatchEvent(QualifyingAreaRankDataReturn, area, known);
    else {
      const none = () => this.dispatchEvent(QualifyingAreaRankDataReturn, area, undefined);
      QualifyingProxy.Ins.GetRankByAreaIdRequest({ areaId: area }, [
        area,
        new RequestWaiter(undefined, none),
      ]);
    }
  }

  updateRankData(area: number, reply: GetRankByAreaIdR_Qualifying_S2C): void {
    this.honour.keep(area, reply);
    this.dispatchEvent(QualifyingAreaRankDataReturn, area, reply);
  }

  checkHasAddPlayerById(playerId: number): boolean {
    return this.honour.hasPraised(playerId);
  }

  getAddNum(): number {
    return this.honour.praises;
  }

  updateAddHistoryList(record?: Counts): void {
    this.honour.setPraised(record);
  }

  praise(playerId: number, area: number): void {
    this.praising.ask(
      (args) => QualifyingProxy.Ins.ThumbsUpPlayerRequest({ playerId, times: 1 }, [area, ...args]),
      () => {},
    );
  }

  updateAddInfo(record: Counts | undefined, counts: Counts | undefined, [area]: readonly unknown[]): void {
    this.honour.setPraised(record);
    this.honour.count(Number(area), counts);
    this.dispatchEvent(AddInfoProxy, counts);
  }
}
