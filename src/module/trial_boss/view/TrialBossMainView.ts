import type { TabItemData } from '#component/ui/tabbar/TabBarItemComponent';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { showDot } from '#framework/service/notice/showDot';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { TimerComponent } from '#framework/view/text/TimerComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { ActivityModule } from '#module/activity/ActivityModule';
import { ActivityModuleEventType } from '#module/activity/ActivityModuleEventType';
import { CommonModule } from '#module/common/CommonModule';
import { openRules } from '#module/common/openRules';
import { HeroFormationView } from '#module/formation/views';
import { NoticeType } from '#module/notice/NoticeType';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { BossPhase, ServerBossModule, ServerBossModuleEventType } from '#module/server_boss/ServerBossModule';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { Feature } from '#proxy/proto/CommonProto';
import { targetsReached } from '#rules/boss/targets';
import { i18n } from '#runtime/i18n';
import { type BossStore, looksOf } from '../BossStore';
import { TrialBossModule, TrialBossModuleEventType } from '../TrialBossModule';

/** Open data: the feature whose boss is shown first. */
export class TrialBossMainViewVo {
  module?: Feature;
}

/** Scales a model of height 440 to 290. */
const MODEL_SCALE = 290 / 440;
/** Tint of a boss that is still secret, and of a known one. */
const [SECRET_COLOR, KNOWN_COLOR] = ['#160d1c', '#ffffff'];

/** The field boss and the world boss, each on a tab. */
export class TrialBossMainView extends BaseView<TrialBossMainViewVo | undefined> {
  override skinName = 'trial_boss/prefabs/trialBossMainView';
  override isOpaque = true;
  private readonly ui = this.parts({
    backdrop: GameSprite,
    title: Label,
    tabbar: TabBarComponent,
    lb_time: TimerComponent,
    caption: Label,
    bossModel: HeroDynamicModel,
    bossName: Label,
    fear: GameSprite,
    fearWords: Label,
    bossTags: Node,
    weakness: GameSprite,
    weaknessWords: Label,
    bossLife: ProgressBar,
    barLabel: Label,
    skills: ListView,
    nextBoss: Node,
    nextBossShape: GameSprite,
    nextBossWhen: Label,
    hurtWords: Label,
    missingWords: Label,
    stepBar: ProgressBar,
    rewardWords: Label,
    rewardList: ListView,
    btn_sweep: CommonButtonComponent,
    btn_fight: CommonButtonComponent,
    fightsTag: GameSprite,
    fightsWords: Label,
    btn_add: GameButton,
    btn_team: GameButton,
    btn_rank: GameButton,
    btn_reward: GameButton,
    orderPlace: Node,
    btn_order: GameButton,
    btn_help: GameButton,
    btn_close: GameButton,
  });
  private shownFeature: Feature = Feature.TrialBoss;

  override init(): void {
    const { spine } = this.ui.bossModel;
    spine.isFlipX = true;
    spine.scale = MODEL_SCALE;
  }

  override initRunData(data?: TrialBossMainViewVo): void {
    this.shownFeature = data?.module === Feature.ServerBoss ? Feature.ServerBoss : Feature.TrialBoss;
  }

  override updateView(): void {
    this.ui.tabbar.currentIndex = this.shownFeature;
    this.draw();
  }

  override addEvents(): void {
    const { ui } = this;
    this.onTap(ui.btn_close, () => CommonModule.Ins.switchMainState(Feature.Campaign, true));
    this.onTap(ui.btn_fight, () => this.store.fight());
    this.onTap(ui.btn_sweep, () => this.store.sweep());
    this.onTap(ui.btn_add, () => ServerBossModule.Ins.offerFights());
    this.onTap(ui.btn_team, () =>
      UIMgr.Ins.open(HeroFormationView, UILayerType.View, { moduleId: this.shownFeature }),
    );
    this.onTap(ui.btn_rank, () => this.openRanks('Rank'));
    this.onTap(ui.btn_reward, () => this.openRanks('Reward'));
    this.onTap(ui.btn_order, () => ActivityModule.Ins.openViewByCode(ActivityType.TrialBossOrder));
    this.onTap(ui.btn_help, () => openRules(this.shownFeature));
    ui.tabbar.onItemSelectCallback = (index) => this.choose(index);
    this.hear(TrialBossModule.Ins, TrialBossModuleEventType.InfoUpdate, this.draw);
    this.hear(ServerBossModule.Ins, ServerBossModuleEventType.InfoUpdate, this.draw);
    this.hear(ActivityModule.Ins, ActivityModuleEventType.DATA_UPDATE, this.drawPass);
    showDot(this, NoticeType.ALL_ACTIVITY[ActivityType.TrialBossOrder], ui.orderPlace, { scale: 0.6 });
  }

  override onClose(): void {
    this.ui.lb_time.stopTimer();
  }

  private get store(): BossStore {
    return this.isWorld ? ServerBossModule.Ins : TrialBossModule.Ins;
  }

  private get isWorld(): boolean {
    return this.shownFeature === Feature.ServerBoss;
  }

  private choose(feature: number): void {
    if (UnlockMgr.Ins.checkPass(feature, true).allow) this.shownFeature = feature;
    this.ui.tabbar.currentIndex = this.shownFeature;
    this.draw();
  }

  private openRanks(which: 'Rank' | 'Reward'): void {
    const configName = `${this.isWorld ? 'ServerBoss' : 'TrialBoss'}${which}`;
    UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName });
  }

  private draw(): void {
    const { ui, isWorld } = this;
    this.drawTabs();
    ui.backdrop.source = isWorld ? 'scene/night' : 'scene/autumn';
    ui.title.string = i18n(isWorld ? '世界BOSS' : '野外BOSS');
    this.drawClock();
    this.drawBoss();
    this.drawNext();
    this.drawDamage();
    this.drawFights();
    this.drawPass();
  }

  private drawTabs(): void {
    const tabs: TabItemData[] = [
      {
        index: Feature.TrialBoss,
        text: i18n('野外BOSS'),
        // This dot also shines for the world boss, so it is only shown if fights with the field boss are left.
        notice: TrialBossModule.Ins.fightsLeft > 0 ? NoticeType.trailBoss : 0,
        noticeParams: { showNum: false },
      },
      { index: Feature.ServerBoss, text: i18n('世界BOSS'), notice: NoticeType.ServerBoss },
    ];
    this.ui.tabbar.setData(tabs);
  }

  private drawClock(): void {
    const { caption, lb_time } = this.ui;
    const { phase, phaseLeft } = ServerBossModule.Ins;
    const words = {
      [BossPhase.Hidden]: '现身还有',
      [BossPhase.Shown]: '开战还有',
      [BossPhase.Fought]: '离开还有',
    };
    caption.string = i18n(this.isWorld ? words[phase] : '今日剩余');
    const left = this.isWorld ? phaseLeft : TimerManager.untilMidnight();
    lb_time.startTimer(left);
  }

  private drawBoss(): void {
    const { ui, isWorld } = this;
    const { boss } = this.store;
    const { name, model, fears, fearTag, skills } = looksOf(
      boss ?? (isWorld ? ServerBossModule.Ins.nextBoss : undefined),
    );
    if (ui.bossModel.model !== model) ui.bossModel.model = model;
    ui.bossModel.spine.color = boss ? KNOWN_COLOR : SECRET_COLOR;
    ui.bossName.string = boss ? name : i18n('神秘巨兽');
    ui.fear.node.active = isWorld && boss !== undefined;
    ui.bossTags.active = !isWorld;
    for (const tag of [ui.fear, ui.weakness]) tag.source = fearTag;
    for (const words of [ui.fearWords, ui.weaknessWords]) words.string = fears;
    ui.skills.setData(boss ? skills.map((code) => ({ code, showSkillType: false })) : []);
    ui.bossLife.node.active = isWorld && boss !== undefined;
    const { lifeLeft } = ServerBossModule.Ins;
    ui.bossLife.progress = lifeLeft;
    ui.barLabel.string = lifeLeft > 0 ? i18n('剩余生命 ${0}%', Math.ceil(100 * lifeLeft)) : i18n('已被击倒');
  }

  private drawNext(): void {
    const { nextBoss, nextBossShape, nextBossWhen } = this.ui;
    const next = this.isWorld ? ServerBossModule.Ins.nextBoss : TrialBossModule.Ins.nextBoss;
    // While this week's boss is secret, it takes the large place, and no further one is announced.
    nextBoss.active = this.store.boss !== undefined;
    nextBossShape.source = next ? `trial_boss/ui/ui/${next.bossAvatar}` : '';
    nextBossWhen.string = i18n(this.isWorld ? '下周' : '明天');
  }

  private drawDamage(): void {
    const { ui, isWorld } = this;
    const { hurt, targets } = this.store;
    const short = (value: number) => NumberFormatUtils.formatNumStyle1(value);
    const reached = targetsReached(targets, hurt);
    const next = targets[reached];
    const from = targets[reached - 1]?.damage ?? 0;
    ui.hurtWords.string = i18n(isWorld ? '我的伤害 ${0}' : '最高伤害 ${0}', short(hurt));
    ui.missingWords.string = next
      ? i18n('再打 ${0}，就到下一档', short(next.damage - hurt))
      : i18n('已到最高一档');
    const guildHurt = isWorld ? (ServerBossModule.Ins.info?.guildHurt ?? 0) : 0;
    if (guildHurt)
      ui.missingWords.string = `${i18n('联盟 ${0}', short(guildHurt))} · ${ui.missingWords.string}`;
    ui.stepBar.progress = next ? (hurt - from) / (next.damage - from) : 1;
    ui.rewardWords.string = i18n(next ? '下一档奖励' : '最高一档奖励');
    const { rewards } = next ?? targets[targets.length - 1] ?? {};
    ui.rewardList.setData([...(rewards?.entites ?? [])]);
  }

  private drawFights(): void {
    const { ui, store, isWorld } = this;
    const { fightsLeft, fights, canSweep } = store;
    const isOpen = !isWorld || ServerBossModule.Ins.phase === BossPhase.Fought;
    ui.fightsTag.node.active = isOpen;
    ui.fightsTag.source = fightsLeft > 0 ? 'kit/tag_3' : 'kit/tag_6';
    NoticeMgr.Ins.setNoticeImg(ui.fightsTag.node, fightsLeft > 0);
    ui.fightsWords.string = i18n('${0}/${1} 次', fightsLeft, fights);
    ui.btn_add.node.active = isWorld && ServerBossModule.Ins.canBuy;
    UIUtils.setGrey(ui.btn_sweep.node, !canSweep);
    UIUtils.setGrey(ui.btn_fight.node, !isOpen || (fightsLeft <= 0 && !ui.btn_add.node.active));
  }

  /** Shows the button of the hunter's pass, which is an activity. */
  private drawPass(): void {
    this.ui.orderPlace.active = !this.isWorld && ActivityModule.Ins.isOpen(ActivityType.TrialBossOrder);
  }
}
