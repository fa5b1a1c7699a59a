import { QualifyingBattleTimesLO } from '#config/table/ladder';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { showDot } from '#framework/service/notice/showDot';
import { BaseView } from '#framework/view/base/BaseView';
import { PopMgr } from '#framework/view/PopMgr';
import { TimerComponent, TimerFormat } from '#framework/view/text/TimerComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { UIUtils } from '#framework/view/UIUtils';
import { CommonModule } from '#module/common/CommonModule';
import { openRules } from '#module/common/openRules';
import { CommonBuyTimesPanel } from '#module/common/views';
import { NoticeType } from '#module/notice/NoticeType';
import { CommonRankAndRewardPanel } from '#module/rank/views';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { idleRates, perHour } from '../idleRates';
import { QualifyingStageItem } from '../items/QualifyingStageItem';
import { PromotionState, QualifyingStage } from '../QualifyingEnum';
import { QualifyingModule, QualifyingModuleEventType } from '../QualifyingModule';
import { QualifyingUtils } from '../QualifyingUtils';
import {
  QualifyHonourRankView,
  QualifyingHangUpDetailView,
  QualifyingMatchView,
  QualifyingRcordView,
  QualifyingStageRewardView,
} from '../views';

/** Seconds in which a star appears or disappears. */
const STAR_TIME = 0.4;
const marks = {
  [PromotionState.WaitBattle]: 'icon/crossed-swords',
  [PromotionState.Succ]: 'icon/trophy',
  [PromotionState.Fail]: 'icon/broken-heart',
};

/** Main screen of the ladder: the player's level, the way to the next league, earnings, and the start of matches. */
export class QualifyingMainView extends BaseView {
  override skinName = 'qualifying/prefabs/qualifyingMainView';
  override isOpaque = true;
  private readonly ui = this.parts({
    btn_close: GameButton,
    btn_help: GameButton,
    btn_rank: GameButton,
    btn_record: GameButton,
    btn_honour: GameButton,
    btn_prize: GameButton,
    btn_start: GameButton,
    btn_earnings: GameButton,
    earnings: GameButton,
    seasonTimePill: Node,
    seasonTime: TimerComponent,
    caption: Label,
    stage: QualifyingStageItem,
    way: Node,
    thisLeague: QualifyingStageItem,
    nextLeague: QualifyingStageItem,
    wayWords: Label,
    wayBar: ProgressBar,
    trials: Node,
    trial0: GameSprite,
    trial1: GameSprite,
    trialLeague: QualifyingStageItem,
    earningsIcon: GameSprite,
    earningsRate: Label,
    todayWords: Label,
    chest0: GameButton,
    chest1: GameButton,
    chest2: GameButton,
    hasBattles: Node,
    noBattles: Node,
    battlesWords: Label,
  });
  /** The level that is shown, and its season. */
  private shown: { level: number; season: number } | undefined;

  override updateView(): void {
    // Since the last visit, another player may have challenged this one, or a season may have ended.
    QualifyingModule.Ins.refresh();
    this.draw();
    this.timers.every(1, this.showClaim);
  }

  override addEvents(): void {
    const { ui } = this;
    const store = QualifyingModule.Ins;
    this.onTap(ui.btn_close, () => CommonModule.Ins.switchMainState(Feature.Campaign, true));
    this.onTap(ui.btn_help, () => openRules(Feature.Qualifying));
    this.onTap(ui.btn_rank, () =>
      UIMgr.Ins.open(CommonRankAndRewardPanel, UILayerType.View, { configName: 'QualifyingRank' }),
    );
    this.onTap(ui.btn_record, () => UIMgr.Ins.open(QualifyingRcordView, UILayerType.View));
    this.onTap(ui.btn_honour, () =>
      UIMgr.Ins.open(QualifyHonourRankView, UILayerType.FullScreen, { area: store.qualifyingArea }),
    );
    this.onTap(ui.btn_prize, () => UIMgr.Ins.open(QualifyingStageRewardView, UILayerType.View));
    this.onTap(ui.earnings, () => UIMgr.Ins.open(QualifyingHangUpDetailView, UILayerType.View));
    this.onTap(ui.btn_earnings, () => store.claimEarnings());
    this.onTap(ui.btn_start, this.onStart);
    this.chests.forEach((chest, i) => {
      this.onTap(chest, () => this.onChest(i));
    });
    this.hear(store, QualifyingModuleEventType.InfoUpdate, this.draw);
    // The server may know of fewer battles than this screen.
    this.hear(store, QualifyingModuleEventType.MatchFail, () => store.refresh());
    const dots = [
      [NoticeType.QualifyingRewardEntrance, ui.btn_prize.node],
      [NoticeType.QualifyingHangUpRewardReward, ui.btn_earnings.node],
      [NoticeType.QualifyingChallengeTimes, ui.hasBattles],
    ] as const;
    for (const [type, node] of dots) showDot(this, type, node, { showNum: false });
  }

  override onClose(): void {
    this.shown = undefined;
    this.ui.seasonTime.stopTimer();
  }

  /** After a match, draws the star that it has brought or cost. */
  override onVisibleChange(): void {
    if (this.visible) this.draw();
  }

  private get chests(): GameButton[] {
    const { chest0, chest1, chest2 } = this.ui;
    return [chest0, chest1, chest2];
  }

  private draw(): void {
    if (!this.visible) return;
    this.showSeason();
    this.showLevel();
    this.showWay();
    this.showEarnings();
    this.showToday();
    const { battlesLeft, info } = QualifyingModule.Ins;
    const { hasBattles, noBattles, battlesWords, btn_start } = this.ui;
    hasBattles.active = battlesLeft > 0;
    noBattles.active = !battlesLeft;
    battlesWords.string = i18n('${0}次', battlesLeft);
    UIUtils.setGrey(btn_start.node, !info);
  }

  private showSeason(): void {
    const { stage, leftEndTime, leftNextOpenTime } = QualifyingUtils.getQualifyingOpenInfo();
    const { seasonTimePill, seasonTime, caption } = this.ui;
    const left = leftEndTime || leftNextOpenTime;
    seasonTimePill.active = left > 0;
    caption.string = i18n(stage === QualifyingStage.WaitOpen ? '赛季开始：' : '赛季结束：');
    seasonTime.startTimer(left || -1, () => this.updateView(), undefined, TimerFormat.Rough);
  }

  /** Shows the level. A changed star is animated here; a changed league opens its own screen. */
  private showLevel(): void {
    const { info, level } = QualifyingModule.Ins;
    const { stage } = this.ui;
    const before = this.shown;
    stage.level = level;
    if (!info) return;
    this.shown = { level, season: info.season };
    if (!before || before.level === level || before.season !== info.season) return;
    if (QualifyingUtils.getStageByLevel(before.level) !== QualifyingUtils.getStageByLevel(level)) {
      QualifyingModule.Ins.showChange(before.level, level);
      return;
    }
    const isUp = level > before.level;
    const stars = QualifyingUtils.getLevelCfg(Math.max(level, before.level))?.stars ?? 1;
    const star = stage.stars[Math.min(stars, stage.stars.length) - 1];
    star.node.setScale(isUp ? 0 : 1.5);
    tween(star.node).to(STAR_TIME, { scale: 1 }, { easing: 'OutBack' }).start();
  }

  private showWay(): void {
    const { info, level } = QualifyingModule.Ins;
    const { ui } = this;
    const maxStars = QualifyingUtils.getMaxStarByLevel(level);
    const row = QualifyingUtils.getLevelCfg(level);
    const next = QualifyingUtils.getLevelCfg(level + 1 + maxStars - (row?.stars ?? 0));
    const isLast = !next || next.stage === row?.stage;
    const matches = [...(info?.promotionL ?? [])];
    ui.trials.active = matches.length > 0;
    ui.way.active = !matches.length;
    ui.thisLeague.level = level;
    ui.nextLeague.node.active = !isLast;
    ui.nextLeague.level = next?.code ?? 0;
    ui.trialLeague.level = next?.code ?? 0;
    ui.wayBar.node.active = !isLast;
    ui.wayBar.progress = (row?.stars ?? 0) / (maxStars || 1);
    ui.wayWords.string = isLast
      ? i18n('王者的星星没有上限')
      : i18n('再胜 ${0} 场，迎战${1}晋级赛', maxStars - (row?.stars ?? 0), next.strName);
    const nextTrial = matches.indexOf(PromotionState.WaitBattle);
    [ui.trial0, ui.trial1].forEach((disc, i) => {
      disc.source = i === nextTrial ? 'kit/round_gold' : 'kit/round';
      const mark = disc.node.find('trialMark')?.getComponent(GameSprite);
      if (mark) mark.source = marks[(matches[i] ?? PromotionState.WaitBattle) as PromotionState];
    });
  }

  // --- the league's earnings ---

  private showEarnings(): void {
    const [first] = idleRates(QualifyingModule.Ins.level);
    const { earningsIcon, earningsRate } = this.ui;
    earningsIcon.source = first?.loader.icon ?? '';
    earningsRate.string = perHour(first?.num ?? 0);
    this.showClaim();
  }

  private showClaim(): void {
    UIUtils.setGrey(this.ui.btn_earnings.node, !QualifyingModule.Ins.earnedSteps);
  }

  // --- the day's battles ---

  private get battleRewards(): QualifyingBattleTimesLO[] {
    return QualifyingBattleTimesLO.store.getValues();
  }

  private showToday(): void {
    const { info } = QualifyingModule.Ins;
    const fought = info?.dailyBattleTimes ?? 0;
    const rows = this.battleRewards;
    const most = rows.at(-1)?.times ?? 0;
    // Bought matches bring no further rewards.
    this.ui.todayWords.string = i18n('今日对战 ${0}', `${Math.min(fought, most)}/${most}`);
    for (const [i, { node }] of this.chests.entries()) {
      const row = rows[i];
      node.active = row !== undefined;
      if (!row) continue;
      const isTaken = QualifyingModule.Ins.isDailyChallengeRewardReceived(row.code);
      const picture = node.find('chestPicture');
      const sprite = picture?.getComponent(GameSprite);
      if (sprite) sprite.source = isTaken ? 'thing/chest_open' : 'thing/chest';
      if (picture) UIUtils.setGrey(picture, isTaken);
      const show = (name: string, on: boolean) => {
        const part = node.find(name);
        if (part) part.active = on;
      };
      show('tick', isTaken);
      show('glow', !isTaken && fought >= row.times);
      const times = node.find('times')?.getComponent(Label);
      if (times) times.string = i18n('${0}场', row.times);
    }
  }

  private onChest(i: number): void {
    const { info } = QualifyingModule.Ins;
    const row = this.battleRewards[i];
    if (!row || !info || QualifyingModule.Ins.isDailyChallengeRewardReceived(row.code)) return;
    if (info.dailyBattleTimes >= row.times) QualifyingModule.Ins.claimBattles(row.code);
    else PopMgr.Ins.show(i18n('今日再对战${0}场即可领取', row.times - info.dailyBattleTimes));
  }

  // --- the next match ---

  private onStart(): void {
    const store = QualifyingModule.Ins;
    if (store.isOutdated) store.refresh();
    else if (store.battlesLeft > 0) UIMgr.Ins.open(QualifyingMatchView, UILayerType.View);
    // The answer to the last purchase may bring some.
    else if (!store.mustWait()) {
      UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
        moduleId: Feature.Qualifying,
        get hasBuyNum() {
          return store.info?.buyBattleTimes ?? 0;
        },
        maxBuyNum: store.maxPurchases,
        target: { name: i18n('排位赛对战'), icon: 'icon/crossed-swords' },
        buyCB: (num) => store.buyBattles(num),
      });
    }
  }
}
