import { TrialBossBossLO, TrialBossTargetLO } from '#config/table/dungeons';
import { ServerDate } from '#core/utils/time/ServerDate';
import { TimerManager } from '#core/utils/time/TimerManager';
import { BattleEnterSceneType } from '#framework/battle/data/BattleClientDef';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { PopMgr } from '#framework/view/PopMgr';
import { fightMode } from '#module/battle/fightMode';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { ownPlace } from '#module/entrance/openInfo';
import { NoticeType } from '#module/notice/NoticeType';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { RankModule } from '#module/rank/RankModule';
import type { TargetReward } from '#module/rank/RankTab';
import { rankSources } from '#module/rank/rankSources';
import { BattleType } from '#proxy/proto/BattleProto';
import { Feature } from '#proxy/proto/CommonProto';
import { RankingType } from '#proxy/proto/RankingProto';
import type { TrialBossInfo_TrialBoss_S2C } from '#proxy/proto/TrialBossProto';
import { TrialBossProxy } from '#proxy/proxy/TrialBossProxy';
import { type Target, targetsOf } from '#rules/boss/targets';
import { bossRounds, fieldFights } from '#rules/boss/tries';
import { openDays } from '#rules/growth/openDays';
import { BaseModule } from '#runtime/BaseModule';
import { i18n } from '#runtime/i18n';
import { OpensWith } from '#runtime/MVCRegister';
import { single } from '#runtime/single';
import { type BossStore, rewardRows } from './BossStore';
import { type TrialBossEvents, TrialBossModuleEventType } from './TrialBossModuleEventType';
import { TrialBossMainView } from './views';

export { TrialBossModuleEventType };

const mode = fightMode({
  feature: Feature.TrialBoss,
  screen: TrialBossMainView,
  battles: {
    [BattleType.EBattleTypeTrialBoss]: {
      name: '野外boss',
      viewPrefab: 'trial_boss/prefabs/view/trial_boss_battle_view',
      dress: (battle) => {
        battle.maxRound = bossRounds();
        return {
          enterType: BattleEnterSceneType.LeftMove_RightDown,
          args: { steps: TrialBossModule.Ins.targets.map(({ damage }) => damage) },
        };
      },
    },
  },
  dots: { [NoticeType.trailBoss]: () => TrialBossModule.Ins.fightsLeft > 0 },
  entrance: () => ({
    nextStageDtPR: i18n('今日倒计时：'),
    nextStageDt: TimerManager.untilMidnight(),
    ...ownPlace(RankingType.RankingTypeTrialBossHurt),
  }),
  ask: (args) => TrialBossProxy.Ins.GetTrialBossInfoRequest(args),
});

/** The field boss: a different one each day. The player's best fight counts. */
@OpensWith(Feature.TrialBoss, TrialBossProxy)
export class TrialBossModule extends BaseModule<TrialBossEvents> implements BossStore {
  static get Ins(): TrialBossModule {
    return single(TrialBossModule);
  }

  private info: TrialBossInfo_TrialBoss_S2C | undefined;

  override onLoad(): void {
    const proxy = TrialBossProxy.Ins;
    proxy.listen('GetTrialBossInfoR', (_, [{ info }]) => this.take(info));
    proxy.listen('ChallengeR', (_, [{ info }]) => this.take(info));
    proxy.listen('SweepR', (_, [{ info, clientReward }]) => {
      EntityDataParser.Ins.handleClientRewardAndCost(clientReward);
      this.take(info);
    });
    rankSources.trialBossRewards = () => this.getShowRewardList();
  }

  override onEnterGame(): void {
    // The best fight of yesterday can't be repeated.
    this.hear(PlayerModule.Ins, PlayerModuleEventType.OnNewDayPush, () => {
      if (this.info) this.info.hurt = 0;
    });
  }

  override onExitGame(): void {
    this.info = undefined;
  }

  /** Today's boss; undefined on days without one. */
  get boss(): TrialBossBossLO | undefined {
    const { weekday } = new ServerDate();
    return openDays(Feature.TrialBoss).includes(weekday) ? TrialBossBossLO.get(weekday) : undefined;
  }

  get nextBoss(): TrialBossBossLO | undefined {
    return TrialBossBossLO.get((new ServerDate().weekday % 7) + 1);
  }

  get targets(): readonly Target[] {
    const { boss } = this;
    return boss ? targetsOf(TrialBossTargetLO.store, boss.code) : [];
  }

  get hurt(): number {
    return this.info?.hurt ?? 0;
  }

  get fightsLeft(): number {
    return this.info?.num ?? 0;
  }

  get fights(): number {
    return fieldFights();
  }

  get canSweep(): boolean {
    return this.fightsLeft > 0 && this.hurt > 0;
  }

  /** Rows for the list of all rewards of today's boss. */
  getShowRewardList(): TargetReward[] {
    return rewardRows(this.targets);
  }

  fight(): void {
    if (mode.mustWait()) return;
    if (this.fightsLeft <= 0) PopMgr.Ins.show(i18n('今天的挑战次数已用完，明天再来吧'));
    else mode.request((args) => TrialBossProxy.Ins.ChallengeRequest(args));
  }

  sweep(): void {
    if (mode.mustWait()) return;
    if (this.fightsLeft <= 0) PopMgr.Ins.show(i18n('今天的挑战次数已用完，明天再来吧'));
    else if (!this.canSweep) PopMgr.Ins.show(i18n('先挑战一次，才能扫荡'));
    else mode.request((args) => TrialBossProxy.Ins.SweepRequest(args));
  }

  private take(info: TrialBossInfo_TrialBoss_S2C | undefined): void {
    mode.afterFight(() => {
      this.info = info;
      RankModule.Ins.clearLocalRankList(RankingType.RankingTypeTrialBossHurt);
      this.dispatchEvent(TrialBossModuleEventType.InfoUpdate);
      NoticeMgr.Ins.updateNotice(NoticeType.trailBoss);
    });
  }
}
