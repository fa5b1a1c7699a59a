import { constNumber } from '#config/constants';
import { ChampionLO } from '#config/table/dungeons';
import { TimerManager } from '#core/utils/time/TimerManager';
import type { Ending } from '#extension/socket/RequestGate';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { fightMode } from '#module/battle/fightMode';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonRewardView } from '#module/common/views';
import { TipColor } from '#module/entrance/EntranceConfigInterface';
import { ownPlace } from '#module/entrance/openInfo';
import { GuideModule } from '#module/guide/GuideModule';
import { NoticeType } from '#module/notice/NoticeType';
import { RankModule } from '#module/rank/RankModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { BattleType } from '#proxy/proto/BattleProto';
import type {
  ChallengeInfo_Champion_S2C,
  ChampionInfo_Champion_S2C,
  GetPassInfoR_Champion_S2C,
  PassInfo_Champion_S2C,
} from '#proxy/proto/ChampionProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { ChampionProxy } from '#proxy/proxy/ChampionProxy';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { readJson } from '#runtime/readJson';
import { single } from '#runtime/single';
import { type ChampionEvents, ChampionModuleEventType } from './ChampionModuleEventType';
import { ChampionView } from './views';

export { ChampionModuleEventType };

const { ChampionInfoUpdate, ShowNextTower, BusyUpdate } = ChampionModuleEventType;

/** Repeated requests for a try that should be back by the client's clock. */
const SameChallengeMaxGetDataTimes = 3;

const mode = fightMode({
  feature: Feature.Champion,
  screen: ChampionView,
  battles: {
    [BattleType.EBattleTypeChampion]: {
      name: '荣耀之塔',
      frameClass: 'ChampionBattleFrame',
      viewPrefab: 'champion/prefabs/championBattleView',
      getCampFightCap: () => ChampionLO.get(ChampionModule.Ins.curChallengeId)?.fightCapacity ?? 0,
      dress: () => ({ args: { title: ChampionLO.get(ChampionModule.Ins.curChallengeId)?.name } }),
      again: () => (ChampionModule.Ins.mayFight ? () => ChampionModule.Ins.challenge() : undefined),
    },
  },
  dots: { [NoticeType.ChampionChallengeTimes]: () => ChampionModule.Ins.hasNews },
  entrance: () => {
    const { championInfo, passedFloors } = ChampionModule.Ins;
    if (!championInfo) return { tip1Color: TipColor.Gray };
    const floor = ChampionLO.get(passedFloors)?.name ?? i18n('第0层');
    return { tip1: i18n('当前已通关：${0}', floor), ...ownPlace(RankingType.RankingTypeChampion) };
  },
  ask: (args) => ChampionProxy.Ins.ChampionRequest(args),
});

/** The tower: the player's tries, and the floors passed. */
@OpensWith(Feature.Champion, ChampionProxy)
export class ChampionModule extends BaseModule<ChampionEvents> {
  static get Ins(): ChampionModule {
    return single(ChampionModule);
  }

  championInfo: ChampionInfo_Champion_S2C | undefined;
  /** Id of the floor of the current or last fight. */
  curChallengeId = 0;
  /** Number of requests for an overdue try. `key` names the try, so that the next one counts anew. */
  private recoveryPolls = { key: '', times: 0 };
  /** A tower's chest has been opened: the next tower appears once the reward screen has closed. */
  isNextTowerDue = false;

  override onLoad(): void {
    const proxy = ChampionProxy.Ins;
    proxy.listen('ChampionR', (_, [{ info }]) => this.updateInfo(info));
    proxy.listen('ChampionInfoP', (_, [{ info }]) => this.updateInfo(info));
    proxy.listen('ChampionBattleR', (_, [{ info }]) => this.updateInfo(info));
    proxy.listen('ChampionAchievementR', (_, [{ info, clientReward }]) => {
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
      this.updateInfo(info);
    });
    proxy.listen('BuyChallengeCountR', (_, [{ challengeInfo, clientCost }]) => {
      EntityDataParser.Ins.handleClientRewardAndCost(undefined, clientCost);
      this.updateChallengeInfo(challengeInfo);
    });
  }

  override onEnterGame(): void {
    NoticeType.makeActivityType(ActivityType.ChampionWarOrder);
    this.championInfo = undefined;
    this.isNextTowerDue = false;
    this.recoveryPolls = { key: '', times: 0 };
    this.timers.every(1, this.pollRecoveredTry);
    this.hear(UIMgr.Ins, UIEventType.Close, (name) => {
      if (name === CommonRewardView.name) this.showNextTower();
    });
  }

  get maxFloorId(): number {
    return ChampionLO.store.getKeys().at(-1) ?? 0;
  }

  get passedFloors(): number {
    return (this.championInfo?.id ?? 1) - 1;
  }

  get isPassAllFloor(): boolean {
    return this.passedFloors >= this.maxFloorId;
  }

  get maxChallengeCount(): number {
    return constNumber('ChampionMaxCount', 10);
  }

  /** Seconds until a used try comes back. */
  get championRecoveryCD(): number {
    return constNumber('ChampionRecoveryCD', 1800);
  }

  get triesLeft(): number {
    return this.championInfo?.challengeInfo?.count ?? 0;
  }

  /** Seconds until the next try is back; negative if it is overdue. */
  get untilNextTry(): number {
    const lastRecovery = this.championInfo?.challengeInfo?.lRCD ?? 0;
    return this.championRecoveryCD - (TimerManager.getServerTime() - lastRecovery);
  }

  /** Whether the chest on top of the last climbed tower can be opened. */
  checkCurLayerCanGet(): boolean {
    const floor = this.passedFloors;
    return readJson(ChampionLO.get(floor)?.achievementReward).length > 0 && !this.isRewardReveiced(floor);
  }

  isRewardReveiced(floor: number): boolean {
    return (this.championInfo?.targeted.find(({ id }) => id === floor)?.num ?? 0) >= 1;
  }

  /** True from a request until its answer, or until its battle has been watched. */
  get isBusy(): boolean {
    return mode.isBusy;
  }

  /** Like `isBusy`, for what a tap does: while an answer is to come, the player is told to wait. */
  mustWait(): boolean {
    return mode.mustWait();
  }

  get mayFight(): boolean {
    return !this.isBusy && !this.obstacle && this.triesLeft > 0;
  }

  /** Text that tells why there is no next fight, whether or not tries are left; empty if there is one. */
  get obstacle(): string {
    if (this.checkCurLayerCanGet()) return i18n('请先领取奖励');
    return this.isPassAllFloor ? i18n('已通关所有塔') : '';
  }

  /** Fights for the next floor, or shows a toast with the reason why it can't. */
  challenge(): void {
    if (mode.mustWait() || !this.championInfo) return;
    const reason = this.obstacle || (this.triesLeft > 0 ? '' : i18n('无挑战次数'));
    if (reason) {
      PopMgr.Ins.show(reason);
      return;
    }
    this.curChallengeId = this.championInfo.id;
    this.ask((args) => ChampionProxy.Ins.ChampionBattleRequest(args));
  }

  openChest(floor: number): void {
    this.ask((args) => ChampionProxy.Ins.ChampionAchievementRequest({ id: floor }, args));
  }

  buyTries(num: number): void {
    this.ask(
      (args) => ChampionProxy.Ins.BuyChallengeCountRequest({ num }, args),
      (failure) => failure || PopMgr.Ins.show(i18n('成功兑换${0}次', num)),
    );
  }

  private ask(send: (args: unknown[]) => void, end?: Ending): void {
    const tell = () => this.dispatchEvent(BusyUpdate);
    mode.request(send, (failure) => {
      end?.(failure);
      // A battle arrives before the reply, so the end waits until it has been watched.
      mode.afterFight(tell);
    });
    tell();
  }

  /** Requests the players who have won a floor, with their battles. */
  askWinners(floor: number, done: (winners: readonly PassInfo_Champion_S2C[]) => void): void {
    const onReply = ({ passInfos }: GetPassInfoR_Champion_S2C) => done([...passInfos]);
    ChampionProxy.Ins.GetPassInfoRequest({ id: floor }, [onReply]);
  }

  /** Takes the new record after the current fight has been watched, so that the next floor doesn't show too early. */
  updateInfo(info: ChampionInfo_Champion_S2C | undefined): void {
    if (!info) return;
    mode.afterFight(() => {
      const chest = this.championInfo && this.checkCurLayerCanGet() ? this.passedFloors : 0;
      this.championInfo = info;
      this.isNextTowerDue ||= chest > 0 && this.isRewardReveiced(chest);
      this.announceChange();
      // Small rewards only show as toasts, so no reward screen will close and trigger the next tower.
      if (!UIMgr.Ins.isOpen(CommonRewardView)) this.showNextTower();
    });
  }

  updateChallengeInfo(tries: ChallengeInfo_Champion_S2C | undefined): void {
    mode.afterFight(() => {
      if (!this.championInfo || !tries) return;
      this.championInfo.challengeInfo = tries;
      this.announceChange();
    });
  }

  /** Whether the tower shows a red dot: the tries are full, or a chest can be opened. */
  get hasNews(): boolean {
    if (!this.championInfo) return false;
    return (!this.isPassAllFloor && this.triesLeft >= this.maxChallengeCount) || this.checkCurLayerCanGet();
  }

  private announceChange(): void {
    RankModule.Ins.clearLocalRankList(RankingType.RankingTypeChampion);
    this.dispatchEvent(ChampionInfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.ChampionChallengeTimes);
    NoticeMgr.Ins.updateNotice(NoticeType.ALL_ACTIVITY[ActivityType.ChampionWarOrder]);
    CommonModule.Ins.dispatchEvent(CommonModuleEventType.RefreshCommonEntranceView);
    GuideModule.Ins.tiggerCheck();
  }

  private showNextTower(): void {
    if (!this.isNextTowerDue) return;
    this.isNextTowerDue = false;
    this.dispatchEvent(ShowNextTower);
  }

  /** Requests the record when a try is due, as only the server gives tries back. Stops after a few requests. */
  private pollRecoveredTry(): void {
    const { triesLeft, recoveryPolls } = this;
    const { challengeInfo } = this.championInfo ?? {};
    if (!challengeInfo) return;
    const key = `${triesLeft} since ${challengeInfo.lRCD}`;
    if (recoveryPolls.key !== key) Object.assign(recoveryPolls, { key, times: 0 });
    if (triesLeft >= this.maxChallengeCount || this.untilNextTry >= 0) return;
    if (recoveryPolls.times++ <= SameChallengeMaxGetDataTimes) mode.ask();
  }
}
