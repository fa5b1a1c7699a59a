import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { AgentConfig } from '#core/agent/AgentConfig';
import { PerformType } from '#core/constant/ClientEnum';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { TouchType } from '#engine/input/EventTouch';
import { Layout } from '#engine/layout/Layout';
import { Motions } from '#engine/motion/Motions';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameButton } from '#extension/game/GameButton';
import { JumpMgr } from '#framework/service/JumpMgr';
import { UnlockMgr } from '#framework/service/unlock/UnlockMgr';
import { BaseView } from '#framework/view/base/BaseView';
import { ListView } from '#framework/view/list/ListView';
import { UIAnimationScale } from '#framework/view/list/UIAnimationScale';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { BattleType } from '#proxy/proto/BattleProto';
import type { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';
import { TimeMgr } from '#runtime/TimeMgr';
import { BattleModule, BattleModuleEventType } from '../BattleModule';
import { BattleMgr } from '../driver/BattleMgr';
import { resultNotes } from '../resultNotes';
import { BattleStatisticsView } from '../views';
import type { BattleVo } from '../vos/BattleVo';
import { BattleVerdict } from './BattleVerdict';
import { gainsOf } from './gains';
import { damageDealt, endOf, hasNoOpponent, lifeLeft, WatcherEnd } from './outcome';
import { strongWays } from './strongWays';

export interface BattleResultData {
  readonly uuid: string;
}

/** Battles between two players. */
const DUELS: readonly number[] = [
  BattleType.EBattleTypeSeasonArena,
  BattleType.EBattleTypeServerArena,
  BattleType.EBattleTypeQualifying,
];
/** Battles that are rated by the damage. */
const BOSSES: readonly number[] = [
  BattleType.EBattleTypeGuildTranscript,
  BattleType.EBattleTypeTrialBoss,
  BattleType.EBattleTypeServerBoss,
];
/** Opacity of the veil over the battle's field, and over any other screen, whose texts would be distracting. */
const [VEIL_OPACITY, DARK_VEIL_OPACITY] = [184, 236];
/** Maximum percentage of the enemies' lives at which a defeat counts as a near one. */
const NEAR_DEFEAT_PERCENT = 25;
const [GAIN_COLOR, LOSS_COLOR] = ['#40E843', '#F94B4B'];
/** Seconds until the content below the verdict appears. */
const CONTENT_DELAY = 0.5;
/** Seconds for which taps on the background are ignored: they were meant for the battle, which has just ended. */
const TAP_GUARD_TIME = 0.3;
/** Margin between the parts, and height at the screen's bottom that is kept free for the buttons. */
const PART_GAP = 24;
const BUTTONS_HEIGHT = 192;

/** Shows the result of a battle. Closing it ends the battle. */
export class BattleResultView extends BaseView<BattleResultData> {
  override skinName = 'battle/prefabs/view/battle_result_view';
  /** Closes after these seconds, as the battle waits for this screen and the player may be away. */
  override stays = 20;
  override ignoreWidgetTopAdjust = true;
  override ignoreWidgetBottomAdjust = true;
  private readonly ui = this.parts({
    black_bg_node: GameButton,
    stage: Node,
    result: Node,
    verdict: BattleVerdict,
    content: Layout,
    player_head_gp: Node,
    playerHead_l: PlayerHeadDataComponent,
    playerHead_r: PlayerHeadDataComponent,
    name_lb_l: Label,
    name_lb_r: Label,
    season_arena_grade_gp: Node,
    grade_lb_l: Label,
    grade_lb_r: Label,
    qualifyingLevelGp: Node,
    leftQualifyingLevel: Label,
    rightQualifyingLevel: Label,
    all_damage_gp: Node,
    all_damage_lb: Label,
    gp_reward: Node,
    ScrollView_reward: ListView,
    gp_extra: Node,
    extraRewards: ListView,
    gp_star: Node,
    gp_near: Node,
    near_lb: Label,
    gp_strong: Node,
    ScrollView_up: ListView,
    btn_statistics: GameButton,
    btn_replay: GameButton,
    btn_again: GameButton,
    closeTips: Node,
    lb_print: Node,
    gp_test: Node,
    lb_test: Label,
  });
  private uuid = '';
  private end = WatcherEnd.Drawn;
  /** Time at which the result appeared. */
  private shownAt = 0;
  private readonly motions = new Motions();

  private get battle(): BattleVo | undefined {
    return BattleModule.Ins.getBattleByUUID(this.uuid);
  }

  override init(): void {
    this.ui.lb_print.active = SDKMgr.Ins.getPerformConfig(PerformType.OpenGM, 0) === 1;
  }

  override initRunData({ uuid }: BattleResultData): void {
    this.stopMotions();
    this.uuid = uuid;
    this.ui.ScrollView_reward.setData([]);
    this.ui.verdict.clear();
  }

  override updateView(): void {
    const { battle, ui } = this;
    // Closes at once, as nothing else would end the battle.
    if (!battle) {
      this.leave(false);
      return;
    }
    this.shownAt = TimeMgr.Ins.timestamp;
    this.end = endOf(battle);
    const isWon = this.end === WatcherEnd.Won;
    AudioMgr.Ins.playSound(isWon ? AudioConfig.Battle_Win : AudioConfig.Battle_Fail);
    this.showPlayers(battle);
    this.showRewards(battle);
    this.showPoints(battle);
    this.showLevels(battle);
    ui.gp_star.active = battle.star > 0;
    for (const [i, star] of ui.gp_star.children.entries()) star.active = i < battle.star;
    ui.all_damage_gp.active = BOSSES.includes(battle.battleType);
    ui.all_damage_lb.string = i18n(
      '本次累积输出伤害：${0}',
      NumberFormatUtils.formatNumStyle1(battle.hurt || damageDealt(battle)),
    );
    const isLost = this.end === WatcherEnd.Lost;
    ui.gp_near.active = isLost && hasNoOpponent(battle) && !BOSSES.includes(battle.battleType);
    const left = Math.max(1, Math.round(100 * lifeLeft(battle)));
    ui.near_lb.string = i18n(
      left <= NEAR_DEFEAT_PERCENT ? '差一点！敌人只剩${0}%的生命' : '敌人还剩${0}%的生命',
      left,
    );
    ui.btn_again.node.active = isLost && this.again !== undefined;
    ui.gp_strong.active = isLost;
    const ways = strongWays((feature) => this.goTo(feature));
    ui.ScrollView_up.setData(ways.filter(({ module }) => UnlockMgr.Ins.checkPass(module).allow));
    ui.gp_test.active = AgentConfig.Ins.AGENT_CODE === 'test';
    // Only for developers, as players are on the test channel, too.
    ui.lb_test.node.active = ui.lb_print.active;
    ui.lb_test.string = `${battle.battleType} ${battle.uuid}`;
    for (const node of this.delayedNodes) node.opacity = 0;
    this.fade(ui.black_bg_node.node, battle.isStarted ? VEIL_OPACITY : DARK_VEIL_OPACITY, 0, 0.2);
    this.timers.after(0, () => {
      ui.content.updateLayout();
      this.timers.after(0, this.place);
    });
  }

  override addEvents(): void {
    const { black_bg_node, btn_statistics, btn_replay, btn_again, lb_print } = this.ui;
    this.onTap(black_bg_node, () => {
      if (TimeMgr.Ins.timestamp - this.shownAt >= TAP_GUARD_TIME) this.leave();
    });
    this.hear(BattleModule.Ins, BattleModuleEventType.ForceCloseBattleResultView, () => this.leave());
    this.onTap(btn_statistics, () => {
      const { battle: battleVo } = this;
      if (battleVo) UIMgr.Ins.open(BattleStatisticsView, UILayerType.View, { battleVo });
    });
    this.onTap(btn_again, () => {
      const { again } = this;
      this.leave();
      again?.();
    });
    this.onTap(btn_replay, () => {
      const { uuid } = this;
      if (!this.battle) {
        this.leave();
        return;
      }
      this.close();
      BattleMgr.Ins.replayBattle(uuid);
    });
    this.hear(lb_print, TouchType.TOUCH_END, () => BattleMgr.Ins.debugPrint(this.uuid));
  }

  override onTimeOver(): void {
    this.leave();
  }

  override onClose(): void {
    this.stopMotions();
    this.ui.verdict.stop();
  }

  /** Fades everything out together, including the veil. */
  override animateClosing(done: () => void): void {
    this.stopMotions();
    this.motions.run(tween(this.root).to(0.2, { opacity: 0 }).call(done));
  }

  override stopAnimation(): void {
    this.stopMotions();
    this.root.opacity = 255;
  }

  /** Nodes that appear after the verdict. */
  private get delayedNodes(): readonly Node[] {
    const { content, gp_strong, btn_statistics, btn_replay, btn_again, closeTips } = this.ui;
    return [content.node, gp_strong, btn_statistics.node, btn_replay.node, btn_again.node, closeTips];
  }

  /** Begins the same fight again; undefined if the mode or the player can't. */
  private get again(): (() => void) | undefined {
    return BattleModule.Ins.getConfig(this.battle?.battleType ?? 0)?.again?.();
  }

  private leave(isSeen = true): void {
    const { battle, uuid } = this;
    if (battle) BattleModule.Ins.closeBattle(battle);
    this.close(isSeen);
    BattleMgr.Ins.endBattle(uuid);
  }

  private goTo(feature: Feature): void {
    this.leave();
    UIMgr.Ins.closeByLayerType(UILayerType.View);
    JumpMgr.Ins.jumpTo(feature);
  }

  private showPlayers({ battleType, teams }: BattleVo): void {
    const { player_head_gp, playerHead_l, playerHead_r, name_lb_l, name_lb_r } = this.ui;
    player_head_gp.active = DUELS.includes(battleType) && teams.length > 0;
    if (!player_head_gp.active) return;
    const sides = [
      [playerHead_l, name_lb_l],
      [playerHead_r, name_lb_r],
    ] as const;
    for (const [i, [head, name]] of sides.entries()) {
      const baseInfo = teams[i]?.baseInfo;
      head.blockArrest = battleType === BattleType.EBattleTypeQualifying;
      head.blockArrestTips = i18n(head.blockArrest ? '排位赛内无法抓捕宠物' : '无法抓捕宠物');
      head.data = { baseInfo };
      name.string = baseInfo?.name ?? '';
    }
  }

  private showRewards(battle: BattleVo): void {
    const { gp_reward, ScrollView_reward, gp_extra, extraRewards } = this.ui;
    const { usual, extra } = gainsOf(battle);
    ScrollView_reward.setData(usual);
    gp_reward.active = usual.length > 0;
    extraRewards.setData(extra);
    gp_extra.active = extra.length > 0;
  }

  private showPoints({ battleType }: BattleVo): void {
    const { season_arena_grade_gp, grade_lb_l, grade_lb_r } = this.ui;
    const points = resultNotes.points[battleType]?.();
    season_arena_grade_gp.active = points !== undefined;
    if (!points) return;
    const write = (label: Label, change: number) => {
      label.string = i18n('积分：${0}', change >= 0 ? `+${change}` : change);
      label.node.color = change > 0 ? GAIN_COLOR : LOSS_COLOR;
    };
    write(grade_lb_l, points.grade);
    write(grade_lb_r, points.tGrade);
  }

  private showLevels({ battleType }: BattleVo): void {
    const { qualifyingLevelGp, leftQualifyingLevel, rightQualifyingLevel } = this.ui;
    const levels = battleType === BattleType.EBattleTypeQualifying ? resultNotes.levels() : undefined;
    qualifyingLevelGp.active = levels !== undefined;
    [leftQualifyingLevel.string, rightQualifyingLevel.string] = levels ?? ['', ''];
  }

  /** Places and shows everything, once the sizes are known. */
  private place(): void {
    const { content, gp_strong, stage, result, verdict, btn_statistics, btn_replay, btn_again, closeTips } =
      this.ui;
    const isWon = this.end === WatcherEnd.Won;
    const rewards = this.ui.ScrollView_reward.node.children.filter(({ active }) => active);
    const { node } = content;
    // The last result may have been closed while the content was still rising.
    node.y = 0;
    const half = node.height / 2;
    node.active = node.children.some(({ active }) => active);
    gp_strong.y = node.active ? -half - PART_GAP - gp_strong.height / 2 : 0;
    if (node.active) verdict.play(isWon, half, half + 160);
    else if (gp_strong.active) verdict.play(isWon, gp_strong.height / 2, gp_strong.height / 2 + 220);
    else verdict.play(isWon, -120, 120);
    // Long content is moved up, to keep the buttons free.
    const bottom = gp_strong.active ? gp_strong.y - gp_strong.height / 2 - PART_GAP : -half;
    result.y = Math.max(0, BUTTONS_HEIGHT - this.root.height / 2 - stage.y - bottom);
    for (const part of [node, gp_strong]) this.fadeInRising(part);
    for (const [i, cell] of rewards.entries())
      cell.getComponent(UIAnimationScale)?.play(CONTENT_DELAY + i * 0.08);
    this.fade(btn_statistics.node, 255, 0.2, 0.3);
    this.fade(btn_replay.node, 255, 0.2, 0.3);
    this.fade(btn_again.node, 255, 0.2, 0.3);
    this.fade(closeTips, 255, CONTENT_DELAY * 2, 0.25);
  }

  private fadeInRising(node: Node): void {
    const { y } = node;
    node.y = y - 40;
    this.fade(node, 255, CONTENT_DELAY, 0.25);
    this.motions.run(tween(node).delay(CONTENT_DELAY).to(0.25, { y }, { easing: 'OutQuad' }));
  }

  private fade(node: Node, opacity: number, delay: number, seconds: number): void {
    node.opacity = 0;
    this.motions.run(tween(node).delay(delay).to(seconds, { opacity }));
  }

  private stopMotions(): void {
    this.timers.end();
    this.motions.stop();
  }
}
