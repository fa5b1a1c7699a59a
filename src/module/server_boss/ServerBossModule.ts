import { ServerBossBossLO, ServerBossTargetLO } from '#config/table/dungeons';
import { DAY, ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { BattleEnterSceneType } from '#framework/battle/data/BattleClientDef';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { fightMode } from '#module/battle/fightMode';
import { CommonModule } from '#module/common/CommonModule';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { CommonBuyTimesPanel } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import { RankModule } from '#module/rank/RankModule';
import type { TargetReward } from '#module/rank/RankTab';
import { rankSources } from '#module/rank/rankSources';
import { type BossStore, rewardRows } from '#module/trial_boss/BossStore';
import { TrialBossMainView } from '#module/trial_boss/views';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import type { BossInfo_ServerBoss_S2C, ServerBossInfo_ServerBoss_S2C } from '#proxy/proto/ServerBossProto';
import { ServerBossProxy } from '#proxy/proxy/ServerBossProxy';
import { type Target, targetsOf } from '#rules/boss/targets';
import { bossRounds, worldFights, worldFightsSold } from '#rules/boss/tries';
import { openDays } from '#rules/growth/openDays';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { type ServerBossEvents, ServerBossModuleEventType } from './ServerBossModuleEventType';

export { ServerBossModuleEventType };

/** Phase of the week. */
export enum BossPhase {
  /** This week's boss is still secret. */
  Hidden = 0,
  /** The boss is shown, but can't be fought yet. */
  Shown = 1,
  Fought = 2,
}

const mode = fightMode({
  feature: Feature.ServerBoss,
  screen: TrialBossMainView,
  open: () => {
    CommonModule.Ins.switchMainState(Feature.Campaign);
    UIMgr.Ins.open(TrialBossMainView, UILayerType.FullScreen, { module: Feature.ServerBoss });
  },
  battles: {
    [BattleType.EBattleTypeServerBoss]: {
      name: '世界boss',
      viewPrefab: 'trial_boss/prefabs/view/server_boss_battle_view',
      dress: (battle) => {
        battle.maxRound = bossRounds();
        // The damage of all fights is added up, so this fight only needs the missing part.
        const { targets, hurt } = ServerBossModule.Ins;
        const steps = targets.map(({ damage }) => damage - hurt).filter((step) => step > 0);
        return { enterType: BattleEnterSceneType.LeftMove_RightDown, args: { steps } };
      },
    },
  },
  dots: { [NoticeType.ServerBoss]: () => ServerBossModule.Ins.fightsLeft > 0 },
  dotParent: NoticeType.trailBoss,
  ask: (args) => ServerBossProxy.Ins.GetServerBossInfoRequest(args),
});

/** The world boss, whom all players of the server fight together at the weekend. */
@OpensWith(Feature.ServerBoss, ServerBossProxy)
export class ServerBossModule extends BaseModule<ServerBossEvents> implements BossStore {
  static get Ins(): ServerBossModule {
    return single(ServerBossModule);
  }

  info: ServerBossInfo_ServerBoss_S2C | undefined;

  override onLoad(): void {
    const proxy = ServerBossProxy.Ins;
    proxy.listen('GetServerBossInfoR', (_, [{ info }]) => this.take(info));
    proxy.listen('ChallengeR', (_, [{ info }]) => this.take(info));
    proxy.listen('SweepR', (_, [{ info, clientReward }]) => {
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
      this.take(info);
    });
    proxy.listen('BuyChallengeNumR', (_, [{ info, clientCost }]) => {
      EntityDataParser.Ins.handleClientRewardAndCost(undefined, clientCost);
      this.take(info);
    });
    proxy.listen('BossInfoP', (_, [{ bossInfo }]) => this.takeBoss(bossInfo));
    rankSources.serverBossRewards = () => this.getShowRewardList();
  }

  override onExitGame(): void {
    this.info = undefined;
  }

  // --- the week ---

  get phase(): BossPhase {
    const { weekday } = new ServerDate();
    if (openDays(Feature.ServerBoss).includes(weekday)) return BossPhase.Fought;
    return openDays(Feature.ServerBossShow).includes(weekday) ? BossPhase.Shown : BossPhase.Hidden;
  }

  /** Seconds until the next phase begins. */
  get phaseLeft(): number {
    const { weekday } = new ServerDate();
    const { phase } = this;
    const days = phase === BossPhase.Hidden ? openDays(Feature.ServerBossShow) : openDays(Feature.ServerBoss);
    const last = phase === BossPhase.Fought ? Math.max(...days) : Math.min(...days) - 1;
    return TimerManager.untilMidnight() + DAY * Math.max(0, last - weekday);
  }

  // --- the boss ---

  get boss(): ServerBossBossLO | undefined {
    return this.phase === BossPhase.Hidden ? undefined : this.row;
  }

  /** The boss to announce: this week's while it is secret, else next week's. After the last follows the first. */
  get nextBoss(): ServerBossBossLO | undefined {
    const { row } = this;
    if (!this.boss) return row;
    return ServerBossBossLO.get((row?.code ?? 0) + 1) ?? ServerBossBossLO.get(1);
  }

  /** Remaining share of the boss's life, 0 to 1. */
  get lifeLeft(): number {
    const { curLife = 1, maxLife = 1 } = this.info?.bossInfo ?? {};
    return maxLife > 0 ? curLife / maxLife : 0;
  }

  get targets(): readonly Target[] {
    const { row } = this;
    return row ? targetsOf(ServerBossTargetLO.store, row.code) : [];
  }

  /** Rows for the list of all rewards. */
  getShowRewardList(): TargetReward[] {
    return rewardRows(this.targets);
  }

  // --- the player ---

  get hurt(): number {
    return this.info?.hurt ?? 0;
  }

  get fightsLeft(): number {
    return this.info?.num ?? 0;
  }

  /** At least `fightsLeft`, which includes fights that were bought on an earlier day. */
  get fights(): number {
    return Math.max(this.fightsLeft, worldFights() + (this.info?.buyNum ?? 0));
  }

  get canBuy(): boolean {
    const isFought = this.phase === BossPhase.Fought && this.info !== undefined;
    return isFought && (this.info?.buyNum ?? 0) < worldFightsSold();
  }

  get canSweep(): boolean {
    return this.fightsLeft > 0 && this.hurt > 0;
  }

  fight(): void {
    if (this.mayFight()) mode.request((args) => ServerBossProxy.Ins.ChallengeRequest(args));
  }

  sweep(): void {
    if (!this.mayFight()) return;
    if (this.canSweep) mode.request((args) => ServerBossProxy.Ins.SweepRequest(args));
    else PopMgr.Ins.show(i18n('先挑战一次，才能扫荡'));
  }

  offerFights(): void {
    if (mode.mustWait()) return;
    if (!this.canBuy) {
      PopMgr.Ins.show(i18n('今天的挑战次数已用完，明天再来吧'));
      return;
    }
    UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
      moduleId: Feature.ServerBoss,
      get hasBuyNum() {
        return ServerBossModule.Ins.info?.buyNum ?? 0;
      },
      maxBuyNum: worldFightsSold(),
      target: { name: i18n('世界BOSS挑战'), icon: 'icon/crossed-swords' },
      buyCB: (num) => mode.request((args) => ServerBossProxy.Ins.BuyChallengeNumRequest({ num }, args)),
    });
  }

  /** Whether the player can fight now. If not, tells the player why, or offers to buy fights. */
  private mayFight(): boolean {
    if (mode.mustWait()) return false;
    if (this.phase !== BossPhase.Fought) PopMgr.Ins.show(i18n('周六和周日，全服一起讨伐'));
    else if (this.fightsLeft <= 0) this.offerFights();
    else return true;
    return false;
  }

  private get row(): ServerBossBossLO | undefined {
    return ServerBossBossLO.get(this.info?.bossInfo?.code ?? 0);
  }

  private take(info: ServerBossInfo_ServerBoss_S2C | undefined): void {
    mode.afterFight(() => {
      this.info = info;
      this.announceChange();
    });
  }

  private takeBoss(bossInfo: BossInfo_ServerBoss_S2C | undefined): void {
    mode.afterFight(() => {
      const { info } = this;
      if (!info || !bossInfo) return;
      info.bossInfo = bossInfo;
      this.announceChange();
    });
  }

  private announceChange(): void {
    RankModule.Ins.clearLocalRankList(RankingType.RankingTypePlayerServerBossHurt);
    RankModule.Ins.clearLocalRankList(RankingType.RankingTypeGuildServerBossHurt);
    this.dispatchEvent(ServerBossModuleEventType.InfoUpdate);
    NoticeMgr.Ins.updateNotice(NoticeType.ServerBoss);
  }
}
