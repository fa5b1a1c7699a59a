import { constNumber } from '#config/constants';
import { QualifyingHLevelLO } from '#config/table/ladder';
import { VipLO } from '#config/table/shops';
import { TimerManager } from '#core/utils/time/TimerManager';
import { RequestGate } from '#extension/socket/RequestGate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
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
import { askForGains } from '#module/net/lateGains';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { RankModule } from '#module/rank/RankModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import type { BattleRecord_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { GetRankByAreaIdR_Qualifying_S2C, SPlayer_Qualifying_S2C } from '#proxy/proto/QualifyingProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { QualifyingProxy } from '#proxy/proxy/QualifyingProxy';
import { earningSeconds, earningSteps } from '#rules/ladder/earnings';
import { BaseModule } from '#runtime/BaseModule';
import type { Dictionary } from '#runtime/Dictionary';
import { i18n } from '#runtime/i18n';
import { List } from '#runtime/List';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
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
const BATTLE_TYPE = BattleType.EBattleTypeQualifying;
/** Seconds between updates of the red dot for the earnings. */
const DOT_INTERVAL = 5;
/** Seconds that the match screen may be late before the battle begins without it. */
const START_TOLERANCE = 2;
/** Seconds for which an area's cached ranking is used. */
const RANKS_LIFETIME = 60;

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
    [BATTLE_TYPE]: { name: '排位赛', later: ({ uuid }) => QualifyingModule.Ins.awaitBattle(uuid) },
  },
  dots,
  entrance: () => entranceLines(QualifyingModule.Ins.battlesLeft),
  ask: (args) => QualifyingModule.Ins.askForInfo(args),
});

/** The ranked ladder: the player's level and matches, the league's earnings, and the ranking of each area. */
@OpensWith(Feature.Qualifying, QualifyingProxy)
export class QualifyingModule extends BaseModule<QualifyingEvents> {
  static get Ins(): QualifyingModule {
    return single(QualifyingModule);
  }

  readonly isShowEntrance = true;
  readonly isShowRank = false;
  /** Only for developers. */
  tempShowEntrance = false;
  qualifyingArea = 1;
  qualifyingAreaTotalNum = 0;
  private _info: Info | undefined;
  private _oldInfo: Info | undefined;
  private readonly honour = new HonourRanks();
  private readonly matching = new RequestGate();
  private readonly praising = new RequestGate();
  private awaitedUuid = '';
  /** The player has watched a match, and the change of level that it brought is still to be shown. */
  private isChangeDue = false;
  /** Value of `oldInfo` when a change was shown last, so that each match shows its change only once. */
  private announcedInfo: Info | undefined;

  get info(): Info | undefined {
    return this._info;
  }

  /** The player's record from before the last match. */
  get oldInfo(): Info | undefined {
    return this._oldInfo;
  }

  get level(): number {
    return this._info?.level || 1;
  }

  get battlesLeft(): number {
    return this._info?.cBattleTimes ?? 0;
  }

  /** Number of free battles per day. */
  get dailyFreeChallengeCount(): number {
    return constNumber('QualifyingBattleTimes', 1);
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
      if (battleType !== BATTLE_TYPE) return;
      this.isChangeDue = true;
      this.announceChange();
    });
    // Yesterday's battles bring no chests any more.
    this.hear(PlayerModule.Ins, PlayerModuleEventType.OnNewDayPush, () => {
      if (this._info) this._info.dailyBattleTimes = 0;
    });
    this.timers.every(DOT_INTERVAL, () =>
      NoticeMgr.Ins.updateNotice(NoticeType.QualifyingHangUpRewardReward),
    );
  }

  override onExitGame(): void {
    this.awaitedUuid = '';
    this._info = undefined;
    this.honour.clear();
    QualifyingUtils.clearCache();
  }

  // --- the record ---

  /** Requests the player's record. Between seasons there is none. */
  askForInfo(args: unknown[] = []): void {
    if (QualifyingUtils.getQualifyingOpenInfo().stage === QualifyingStage.Open) {
      QualifyingProxy.Ins.GetClientInfoRequest(args);
    } else {
      this._info = undefined;
      this._oldInfo = undefined;
    }
  }

  /** Requests the record again: another player may have challenged this one, or the season may have ended. */
  refresh(): void {
    mode.ask();
  }

  /** Stores a new record of the player, once the match that it may result from has been watched. */
  takeInfo(record: Info | undefined): void {
    if (record) mode.afterFight(() => this.updateInfo(record));
  }

  updateInfo(record: Info): void {
    this._info = record;
    RankModule.Ins.clearLocalRankList(RankingType.RankingTypeServerQualifying);
    this.dispatchEvent(InfoUpdate);
    for (const dot of Object.keys(dots)) NoticeMgr.Ins.updateNotice(Number(dot));
    CommonModule.Ins.dispatchEvent(CommonModuleEventType.RefreshCommonEntranceView);
    this.announceChange();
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

  /** Whether there is no record, or only the one from before the last match. The number of battles left is unknown. */
  get isOutdated(): boolean {
    return this._info === this._oldInfo;
  }

  /** Searches for an opponent, one search at a time. Dispatches `MatchFail` if it finds none. */
  startMatch(): void {
    this.matching.ask((args) => QualifyingProxy.Ins.StartMatchRequest(args), this.onMatchEnd);
  }

  private readonly onMatchEnd = (failure?: RequestFailure): void => {
    // The handler of the reply has already dispatched a refusal.
    if (!failure || failure.reason === 'refused') return;
    if (this.awaitedUuid) this.acceptMatch();
    else {
      this.dispatchEvent(MatchFail);
      this.refresh();
    }
  };

  /** Stores the record of a new match, and requests the player's record, which shows after the match. */
  acceptMatch(record?: BattleRecord_GameDef_S2C): void {
    this.addBattleRecord(record);
    this.updateOldInfo(this._info);
    this.refresh();
  }

  /** Holds a received battle until the match screen starts it. If the screen doesn't, a timer does. */
  awaitBattle(uuid: string): void {
    this.awaitedUuid = uuid;
    this.timers.after(AUTO_CLOSE_TIME + MATCH_ANIM_TIME + START_TOLERANCE, this.startAwaited);
  }

  private startAwaited(): void {
    this.dispatchEvent(StartBattle, this.awaitedUuid);
  }

  /** Uuid of the battle that is still to be started; empty if there is none. */
  get awaitedBattle(): string {
    return this.awaitedUuid;
  }

  private startBattle(uuid: string): void {
    if (!uuid || uuid !== this.awaitedUuid) return;
    this.awaitedUuid = '';
    this.timers.stop(this.startAwaited);
    BattleMgr.Ins.startBattle(BATTLE_TYPE);
  }

  /** Shows the level change of the last match, unless the ladder's main screen is open, which does it by itself. */
  private announceChange(): void {
    const { _info: info, _oldInfo: before } = this;
    if (!this.isChangeDue || this.isOutdated) return;
    this.isChangeDue = false;
    if (before === this.announcedInfo) return;
    this.announcedInfo = before;
    // A new season resets the level, so the difference says nothing about the match.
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

  // --- buying battles, claiming rewards ---

  /** Maximum number of battles that the player's VIP level may buy per day. */
  get maxPurchases(): number {
    return VipLO.get(PlayerModule.Ins.playerVip.vipLevel)?.qualifyingMaxBuyBattleTimes ?? 0;
  }

  /** Whether the result of the last request is still to come. If so, a player who has tapped is told. */
  mustWait(): boolean {
    return mode.mustWait();
  }

  buyBattles(num: number): void {
    mode.request(
      (args) => QualifyingProxy.Ins.BuyBattleTimesRequest({ num }, args),
      (failure) => failure || PopMgr.Ins.show(i18n('成功兑换${0}次', num)),
    );
  }

  claimBattles(code: number): void {
    mode.request((args) => QualifyingProxy.Ins.ReceiveBattleTimesRewardRequest({ code }, args));
  }

  claimPrize(code: number): void {
    mode.request((args) => QualifyingProxy.Ins.ReceiveHLevelRewardRequest({ code }, args));
  }

  /** Claims the earnings, or tells the player that there are none yet. */
  claimEarnings(): void {
    if (!this.earnedSteps) {
      PopMgr.Ins.show(i18n('暂无奖励可领取'));
      return;
    }
    mode.request((args) => QualifyingProxy.Ins.ReceiveHangUpRewardsRequest(args));
  }

  isDailyChallengeRewardReceived(code: number): boolean {
    return this._info?.dailyBattleTimesTargeted?.contains(code) ?? false;
  }

  isHLevelRewardReceived(code: number): boolean {
    return this._info?.hLevelTargeted?.contains(code) ?? false;
  }

  /** Seconds since the earnings were last claimed; 0 for a player without any earnings yet. */
  get idleSeconds(): number {
    const since = this._info?.lHangUpTargetedDt ?? 0;
    return since ? Math.max(0, TimerManager.getServerTime() - since) : 0;
  }

  /** Number of times that the league's earnings can be claimed now. */
  get earnedSteps(): number {
    return earningSteps(QualifyingUtils.getLevelCfg(this.level), this.idleSeconds);
  }

  /** Whether a league that the player has reached has an unclaimed prize. */
  get hasPrize(): boolean {
    const highest = this._info?.hLevel ?? 0;
    const rows = QualifyingHLevelLO.store.getValues();
    return rows.some(({ key, code }) => key <= highest && !this.isHLevelRewardReceived(code));
  }

  /** Whether the earnings have reached their maximum, so that the player must claim them to earn more. */
  get isFull(): boolean {
    const row = QualifyingUtils.getLevelCfg(this.level);
    const maxSeconds = row?.hangUpMaxDuration ?? 0;
    return this._info !== undefined && maxSeconds > 0 && earningSeconds(row, this.idleSeconds) >= maxSeconds;
  }

  // --- the honour hall ---

  updateArea(area: number): void {
    this.qualifyingArea = area;
  }

  updateAreaTotalNum(count: number): void {
    this.qualifyingAreaTotalNum = count;
  }

  /** Dispatches an area's ranking: at once if the cached one is at most `maxAge` seconds old, else after a request. */
  getQualifyingAreaRankData(area: number, maxAge = RANKS_LIFETIME): void {
    if (!area) return;
    const cached = this.honour.find(area, maxAge);
    if (cached) this.dispatchEvent(QualifyingAreaRankDataReturn, area, cached);
    else QualifyingProxy.Ins.GetRankByAreaIdRequest({ areaId: area }, [area]);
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

  /** Number of today's praises, with those that the server hasn't answered yet. */
  get requestedPraises(): number {
    return this.honour.praises + this.praising.asked.size;
  }

  updateAddHistoryList(record?: Counts): void {
    this.honour.setPraised(record);
  }

  praise(playerId: number, area: number): void {
    const send = (args: unknown[]) =>
      QualifyingProxy.Ins.ThumbsUpPlayerRequest({ playerId, times: 1 }, [area, ...args]);
    askForGains(this.praising, send, undefined, playerId);
  }

  updateAddInfo(record: Counts | undefined, counts: Counts | undefined, [area]: readonly unknown[]): void {
    this.honour.setPraised(record);
    this.honour.updateCount(Number(area), counts);
    this.dispatchEvent(AddInfoProxy, counts);
  }
}
