import { ServerDate } from '#core/utils/time/ServerDate';
import type { RequestFailure } from '#extension/socket/RequestWaiter';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UIEventType, UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleModule } from '#module/battle/BattleModule';
import { fightMode } from '#module/battle/fightMode';
import { CommonModule } from '#module/common/CommonModule';
import { CommonBuyTimesPanel } from '#module/common/views';
import { HangUpModule } from '#module/hangup/HangUpModule';
import { HangUpModuleEventType } from '#module/hangup/HangUpModuleEventType';
import { homeGuests } from '#module/hangup/homeGuests';
import { HeroModule } from '#module/hero/HeroModule';
import { inOrder } from '#module/hero/heroOrder';
import { NoticeType } from '#module/notice/NoticeType';
import { RankModule } from '#module/rank/RankModule';
import { BattleType } from '#proxy/proto/BattleProto';
import {
  type CanyonBuffInfo_Canyon_S2C,
  type CanyonStageInfo_Canyon_S2C,
  CanyonStatus,
  type CanyonHeroInfo_Canyon_S2C as Guard,
} from '#proxy/proto/CanyonProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import { CanyonProxy } from '#proxy/proxy/CanyonProxy';
import type { CanyonTalent } from '#rules/canyon/talents';
import { type Formation, firstGuard } from '#rules/canyon/team';
import { canyonTriesSold, otherTalentsCosts } from '#rules/canyon/tries';
import { chestsDue, lastWave, sweptWaves } from '#rules/canyon/waves';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { type CanyonEvents, CanyonEventType } from './CanyonEventType';
import { canyonNews, isCanyonOpen } from './canyonTime';
import { dressWave } from './dressWave';
import { hearCanyonServer } from './hearCanyonServer';
import { CanyonBattleView, CanyonFormationView, CanyonMainView, CanyonTalentView } from './views';
import { WaveCourse } from './WaveCourse';

export { CanyonEventType };

const MONDAY = 1;
const battleType = BattleType.EBattleTypeCanyon;

const mode = fightMode({
  feature: Feature.Canyon,
  screen: CanyonMainView,
  open: () => CanyonModule.Ins.jumpToCanyonView(),
  battles: {
    [battleType]: {
      name: '峡谷守卫战',
      viewPrefab: 'canyon/prefabs/view/canyon_battle_view',
      shell: CanyonBattleView,
      dress: (battle) =>
        dressWave(battle, {
          number: CanyonModule.Ins.wave,
          talents: CanyonModule.Ins.talents,
          isNext: BattleModule.Ins.battles.some(
            (other) => other.battleType === battleType && other.isStarted && other.isSeen,
          ),
        }),
      later: (battle) => CanyonModule.Ins.course.play(battle),
      openResultView: (uuid) => CanyonModule.Ins.course.onWaveOver(uuid),
      openTeam: () => CanyonModule.Ins.openTeam(),
      again: () => (CanyonModule.Ins.isUnderWay ? () => CanyonModule.Ins.challenge() : undefined),
    },
  },
  dots: { [NoticeType.Canyon]: () => CanyonModule.Ins.hasNews },
  entrance: () => canyonNews(Math.min(CanyonModule.Ins.wave, lastWave())),
  ask: (args) => CanyonProxy.Ins.GetCanyonInfoRequest(args),
});

/** Store of the canyon, a mode in which ten heroes fight wave after wave, from Monday to Saturday. */
@OpensWith(Feature.Canyon, CanyonProxy)
export class CanyonModule extends BaseModule<CanyonEvents> {
  static get Ins(): CanyonModule {
    return single(CanyonModule);
  }

  stageInfo: CanyonStageInfo_Canyon_S2C | undefined;
  /** This week's team. The heroes at the first places fight, the others are in reserve. */
  heroList: readonly Guard[] = [];
  /** Talents that the team has learned, and those from which the player may choose now. */
  talents: readonly CanyonTalent[] = [];
  offers: readonly CanyonTalent[] = [];
  readonly course = new WaveCourse(this);

  override onLoad(): void {
    hearCanyonServer(this);
    homeGuests.canyonWave = () => (this.isUnderWay ? this.wave : undefined);
  }

  override onEnterGame(): void {
    this.hear(UIMgr.Ins, UIEventType.Close, (name) => this.course.onViewClosed(name));
  }

  override onExitGame(): void {
    this.course.stop();
    this.stageInfo = undefined;
    this.heroList = [];
    this.talents = [];
    this.offers = [];
  }

  // --- state ---

  /** True while a request waits for its answer, or a wave for its end. */
  get isBusy(): boolean {
    return mode.isBusy;
  }

  /** Number of the next wave, from 1. */
  get wave(): number {
    return this.stageInfo?.stageId ?? 1;
  }

  /** The team's places. Before the week's round begins, a suggestion. */
  get formation(): Formation {
    const guards = this.heroList.flatMap(({ hero }) => (hero ? [[hero.pos, hero.uuid] as const] : []));
    return guards.length ? guards : firstGuard(inOrder(HeroModule.Ins.heroList));
  }

  get triesLeft(): number {
    return this.stageInfo?.challengeInfo?.num ?? 0;
  }

  /** True until the player has chosen this week's team. */
  get isNewRound(): boolean {
    return isCanyonOpen() && (this.stageInfo?.isNewRound ?? 0) > 0;
  }

  /** True if no wave can be fought until Monday. */
  get isOver(): boolean {
    return !isCanyonOpen() || this.wave > lastWave();
  }

  /** True if the next wave can be fought, perhaps after the choice of a talent. */
  get isUnderWay(): boolean {
    const { isNewRound = 1, status } = this.stageInfo ?? {};
    return !this.isOver && !isNewRound && status === CanyonStatus.Challenging;
  }

  /** Waves whose chests can be claimed. */
  get chests(): readonly number[] {
    return this.stageInfo ? chestsDue(this.wave - 1, this.stageInfo.targeted) : [];
  }

  /** Whether waves can be skipped: on Mondays, unless a talent has to be chosen first. */
  get canSweep(): boolean {
    const { record = 0 } = this.stageInfo ?? {};
    const mayGoOn = this.isNewRound || (this.isUnderWay && !this.offers.length);
    return mayGoOn && new ServerDate().weekday === MONDAY && this.wave <= sweptWaves(record);
  }

  get canBuy(): boolean {
    const { isNewRound = 1, challengeInfo } = this.stageInfo ?? {};
    return !this.isOver && !isNewRound && (challengeInfo?.buyNum ?? 0) < canyonTriesSold();
  }

  /** Whether the red dot is on. On Sundays it never is. */
  get hasNews(): boolean {
    return isCanyonOpen() && (this.isNewRound || this.isUnderWay || this.chests.length > 0);
  }

  // --- screens ---

  /** Opens the main screen. The next wave waits for the player there, as a lost one costs a try. */
  jumpToCanyonView(): void {
    if (UIMgr.Ins.isOpenAndShowed(CanyonMainView)) return;
    CommonModule.Ins.switchMainState(Feature.Campaign, true);
    UIMgr.Ins.open(CanyonMainView, UILayerType.FullScreen);
  }

  openTeam(): void {
    if (this.isOver) PopMgr.Ins.show(i18n('本轮已结束，周一再来吧'));
    else UIMgr.Ins.open(CanyonFormationView, UILayerType.View);
  }

  /** Opens what the next wave requires (a team, tries or a talent), or begins the wave. */
  guard(): void {
    if (mode.mustWait()) return;
    if (this.isNewRound) this.openTeam();
    else if (!this.isUnderWay) this.offerTries();
    else if (this.offers.length) UIMgr.Ins.open(CanyonTalentView, UILayerType.View);
    else this.challenge();
  }

  // --- actions of the player ---

  /** Saves the places of the team, and begins the week's round if it hasn't begun. */
  arrange(places: Formation, done: () => void): void {
    const formation = Object.fromEntries(places);
    this.ask(
      (args) => CanyonProxy.Ins.ChangeFormationRequest({ formation }, args),
      () => {
        if (this.isNewRound) this.ask((args) => CanyonProxy.Ins.StartRoundRequest(args), done);
        else done();
      },
    );
  }

  /** Fights the next wave. `onFailure` is called if there will be no battle. */
  challenge(onFailure?: (failure: RequestFailure) => void): void {
    this.ask((args) => CanyonProxy.Ins.ChallengeRequest(args), undefined, onFailure);
  }

  /** Skips the waves that can be skipped. Begins the week's round with the suggested team, if it hasn't begun. */
  sweep(): void {
    if (mode.mustWait()) return;
    const sweep = () => this.ask((args) => CanyonProxy.Ins.SweepRequest(args));
    if (this.isNewRound) this.arrange(this.formation, sweep);
    else sweep();
  }

  claimChests(): void {
    // While a wave's screen loads, the chests still show as they were before it.
    if (mode.mustWait()) return;
    const stageId = this.chests.at(-1);
    if (stageId) this.ask((args) => CanyonProxy.Ins.GetStageRewardRequest({ stageId }, args));
    else PopMgr.Ins.show(i18n('暂无奖励可领取'));
  }

  chooseTalent(subType: number): void {
    this.ask((args) => CanyonProxy.Ins.ChooseBuffRequest({ subType }, args));
  }

  otherTalents(): void {
    if (!EntityDataLoader.Ins.checkEnough([...otherTalentsCosts()], true)) return;
    this.ask((args) => CanyonProxy.Ins.RefreshBuffRequest(args));
  }

  offerTries(): void {
    if (mode.mustWait()) return;
    if (!this.canBuy) {
      PopMgr.Ins.show(i18n(this.isOver ? '本轮已结束，周一再来吧' : '今天的机会已用完，明天再来吧'));
      return;
    }
    UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
      moduleId: Feature.Canyon,
      get hasBuyNum() {
        return CanyonModule.Ins.stageInfo?.challengeInfo?.buyNum ?? 0;
      },
      maxBuyNum: canyonTriesSold(),
      target: { name: i18n('守卫机会'), icon: 'icon/shield' },
      buyCB: (num) => this.ask((args) => CanyonProxy.Ins.BuyChallengeNumRequest({ num }, args)),
    });
  }

  // --- data from the server ---

  takeStage(stageInfo: CanyonStageInfo_Canyon_S2C | undefined): void {
    mode.afterFight(() => {
      if (!stageInfo) return;
      this.stageInfo = stageInfo;
      RankModule.Ins.clearLocalRankList(RankingType.RankingTypeCanyon);
      this.dispatchEvent(CanyonEventType.StageInfoUpdate);
      HangUpModule.Ins.dispatchEvent(HangUpModuleEventType.UpdateBtns);
      NoticeMgr.Ins.updateNotice(NoticeType.Canyon);
    });
  }

  takeHeroes(heroList: Iterable<Guard>): void {
    this.heroList = [...heroList];
    this.dispatchEvent(CanyonEventType.HeroListUpdate);
  }

  takeTalents(buffInfo: CanyonBuffInfo_Canyon_S2C | undefined): void {
    mode.afterFight(() => {
      this.talents = [...(buffInfo?.buffList ?? [])];
      this.offers = [...(buffInfo?.chooseList ?? [])];
      this.dispatchEvent(CanyonEventType.BuffInfoUpdate);
    });
  }

  private ask(
    send: (args: unknown[]) => void,
    done?: () => void,
    onFailure?: (failure: RequestFailure) => void,
  ): void {
    mode.request(send, (failure) => (failure ? onFailure?.(failure) : done?.()));
  }
}
