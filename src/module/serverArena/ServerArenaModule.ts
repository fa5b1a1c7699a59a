import { constAmounts, constNumber } from '#config/constants';
import { ConstLO } from '#config/table/ConstLO';
import { EntranceTimeLO } from '#config/table/guide';
import { ServerDate, WEEK } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { failAll } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { grandArena } from '#module/bag/selecter/BagItemSelecter';
import { fightMode } from '#module/battle/fightMode';
import { CommonModule } from '#module/common/CommonModule';
import { NoticeType } from '#module/notice/NoticeType';
import { RankModule } from '#module/rank/RankModule';
import { rankSources } from '#module/rank/rankSources';
import { ArenaFights } from '#module/season_arena/ArenaFights';
import { SeasonArenaSubViewType } from '#module/season_arena/SeasonArenaSubViewType';
import { SeasonArenaMainView } from '#module/season_arena/views';
import { BattleType } from '#proxy/proto/BattleProto';
import { type ArenaZone, Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import type {
  BattleExtInfo_ServerArena_S2C,
  ChalPlayer_ServerArena_S2C,
  ServerArenaInfo_ServerArena_S2C,
} from '#proxy/proto/ServerArenaProto';
import { ServerArenaProxy } from '#proxy/proxy/ServerArenaProxy';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { hearServerArena } from './hearServerArena';
import { type ServerArenaEvents, ServerArenaModuleEventType } from './ServerArenaModuleEventType';

export { ServerArenaModuleEventType };

const BATTLE_TYPE = BattleType.EBattleTypeServerArena;
/** Time of day (hour, minute, second) when the arena's week begins on Monday, if the tables set none. */
const DEFAULT_START = [1, 0, 0];

const mode = fightMode({
  feature: Feature.ServerArena,
  screen: SeasonArenaMainView,
  open: () => ServerArenaModule.Ins.open(),
  battles: {
    [BATTLE_TYPE]: { name: '跨服竞技场', later: (battle) => ServerArenaModule.Ins.fights.takeBattle(battle) },
  },
  dots: { [NoticeType.ServerArena]: () => ServerArenaModule.Ins.hasFights },
  dotParent: NoticeType.ArenaMain,
  ask: (args, isAgain) => ServerArenaModule.Ins.askForInfo(args, !isAgain),
});

/** The arena of all servers. Each week the best players of each server take part. */
@OpensWith(Feature.ServerArena, ServerArenaProxy)
export class ServerArenaModule extends BaseModule<ServerArenaEvents> {
  static get Ins(): ServerArenaModule {
    return single(ServerArenaModule);
  }

  readonly fights = new ArenaFights<BattleExtInfo_ServerArena_S2C>(mode, BATTLE_TYPE);
  private info: ServerArenaInfo_ServerArena_S2C | undefined;
  private _inWar: boolean | undefined;
  private _warType: ArenaZone | undefined;
  private _chalList: readonly ChalPlayer_ServerArena_S2C[] = [];
  private nextWeek = 0;

  override onLoad(): void {
    hearServerArena(this, (tell) => mode.afterFight(tell));
    rankSources.serverArenaType = () => this._warType;
    grandArena.isInWar = () => this._inWar === true;
  }

  override onEnterGame(): void {
    this.timers.every(1, this.refreshInNewWeek);
  }

  /** Clears all data of the account, as another one may log in next. */
  override onExitGame(): void {
    this.info = undefined;
    this._inWar = undefined;
    this._warType = undefined;
    this._chalList = [];
    this.nextWeek = 0;
    this.fights.clear();
  }

  // --- data from the server ---

  get serverArenaInfo(): ServerArenaInfo_ServerArena_S2C | undefined {
    return this.info;
  }

  updateServerArenaInfo(info: ServerArenaInfo_ServerArena_S2C | undefined): void {
    this.info = info;
    NoticeMgr.Ins.updateNotice(NoticeType.ServerArena);
    for (const list of [RankingType.RankingTypeServerArena, RankingType.RankingTypeServerArenaPeak]) {
      RankModule.Ins.clearLocalRankList(list);
    }
    this.dispatchEvent(ServerArenaModuleEventType.serverInfoUpdate);
  }

  /** Whether the player takes part this week; undefined until the server has replied. */
  get inWar(): boolean | undefined {
    return this._inWar;
  }
  set inWar(value: boolean | undefined) {
    if (value === this._inWar) return;
    this._inWar = value;
    NoticeMgr.Ins.updateNotice(NoticeType.ServerArena);
    this.dispatchEvent(ServerArenaModuleEventType.inWarStateUpdate);
  }

  /** The player's zone. */
  get warType(): ArenaZone | undefined {
    return this._warType;
  }
  set warType(value: ArenaZone | undefined) {
    if (value === this._warType) return;
    this._warType = value;
    this.dispatchEvent(ServerArenaModuleEventType.warTypeUpdate);
  }

  /** Opponents whom the player may challenge. */
  get chalList(): readonly ChalPlayer_ServerArena_S2C[] {
    return this._chalList;
  }

  updateChalList(list: Iterable<ChalPlayer_ServerArena_S2C>, replace = true): void {
    this._chalList = replace ? [...list] : [...this._chalList, ...list];
    this.dispatchEvent(ServerArenaModuleEventType.chalListUpdate);
  }

  /** Changes of both players' points by the last fight. */
  get extInfo(): BattleExtInfo_ServerArena_S2C | undefined {
    return this.fights.points;
  }

  updateExtInfo(extInfo: BattleExtInfo_ServerArena_S2C | undefined): void {
    this.fights.takePoints(extInfo);
    this.dispatchEvent(ServerArenaModuleEventType.extInfoUpdate);
  }

  /** Whether the player skips the fights, so that only their results show. */
  get isSkipBattle(): boolean {
    return this.fights.isSkipped;
  }
  set isSkipBattle(value: boolean) {
    if (value === this.isSkipBattle) return;
    this.fights.isSkipped = value;
    this.dispatchEvent(ServerArenaModuleEventType.skipBattleUpdate);
  }

  // --- data from the tables ---

  /** The thing that one more fight costs. */
  get challengeCostLoader() {
    const [cost] = constAmounts('ServerArenaChallengeCosts');
    return cost && EntityDataLoader.Ins.getDataLoader(cost);
  }

  get dailyFreeChallengeCount(): number {
    return constNumber('ServerArenaDailyChallengeCount', 1);
  }

  get dailyMaxBuyChallengeCount(): number {
    return constNumber('ServerArenaMaxDailyBuyCount', 10);
  }

  /** Start of the arena's next week, a shifted time. */
  get getNewDataTime(): number {
    if (!this.nextWeek) {
      const [rule] = readJson(EntranceTimeLO.get(Feature.ServerArena)?.timeConfig);
      const today = new ServerDate();
      const monday = today.at(rule?.[0] ?? DEFAULT_START, 1 - today.weekday);
      this.nextWeek = Math.floor(monday > today.time ? monday : monday + WEEK);
    }
    return this.nextWeek;
  }

  /** Whether the player takes part and has fights left. */
  get hasFights(): boolean {
    return this._inWar === true && this.fightsLeft > 0;
  }

  get fightsLeft(): number {
    return this.info?.dailyCount ?? 0;
  }

  /** Whether the arena is open to the player now. `showsReason`: a message says so if it isn't. */
  checkOpen(showsReason = true): boolean {
    const { allow, isOpen } = UnlockMgr.Ins.getOpenInfo(Feature.ServerArena);
    if (allow && isOpen) return true;
    if (showsReason) PopMgr.Ins.show(i18n('跨服竞技场尚未开启，请等待'));
    return false;
  }

  /** Message for a player who doesn't take part this week. */
  get strangersTip(): string {
    const places = ConstLO.get('ServerArenaServerPlayerNum')?.constValue ?? '';
    return i18n('您没有参与该期跨服竞技场，请等待下一周期并且保持竞技场前${0}名', places);
  }

  // --- requests ---

  /** Requests the player's record. While the arena is closed, the request fails at once, so that it can be repeated. */
  askForInfo(args: unknown[] = [], refreshChallengeList = true): void {
    if (this.checkOpen(false)) {
      ServerArenaProxy.Ins.GetServerArenaInfoRequest([{ refreshChallengeList }, ...args]);
    } else failAll(args, { reason: 'unsent' });
  }

  /** Requests the player's record if it is missing: the arena may have opened since the last request. */
  prepare(): void {
    if (this._inWar === undefined) mode.ask();
  }

  /** Requests other opponents, and the player's record, which fights of other players change. */
  refresh(): void {
    mode.request((args) => {
      ServerArenaProxy.Ins.RefreshRequest(args);
      this.askForInfo([], false);
    });
  }

  challenge(targetId: number): void {
    this.fights.challenge((args) => ServerArenaProxy.Ins.ChallengeRequest({ targetId }, args));
  }

  /** Whether the result of the last request is still to come. If so, a player who has tapped is told. */
  mustWait(): boolean {
    return mode.mustWait();
  }

  buyFights(num: number): void {
    mode.request((args) => ServerArenaProxy.Ins.BuyChallengeCountRequest({ num }, [num, ...args]));
  }

  askForRecords(): void {
    ServerArenaProxy.Ins.GetBattleRecordRequest([]);
  }

  open(): void {
    CommonModule.Ins.switchMainState(Feature.Campaign);
    UIMgr.Ins.open(SeasonArenaMainView, UILayerType.FullScreen, {
      subViewType: SeasonArenaSubViewType.ServerArena,
    });
  }

  private refreshInNewWeek(): void {
    if (TimerManager.getServerTime(false) <= this.getNewDataTime + 1) return;
    this.nextWeek = 0;
    mode.ask();
  }
}
