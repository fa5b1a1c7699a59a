import { HangUpLO } from '#config/table/hangUp';
import { TouchType } from '#engine/input/EventTouch';
import { Layout } from '#engine/layout/Layout';
import { tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { BattleVerdict } from '#module/battle/view/BattleVerdict';
import type { BattleVo } from '#module/battle/vos/BattleVo';
import { BattleOutcome } from '#proxy/proto/BattleProto';
import { i18n } from '#runtime/i18n';

export interface StageWon {
  /** The section that was fought. */
  readonly sectionID: number;
  readonly round: number;
  readonly uuid: string;
  readonly battleVo: BattleVo | undefined;
}

/** Seconds until the rewards appear after the word of victory. */
const REWARD_DELAY = 0.5;

/** Celebrates the victory over a stage's boss. Closes by itself or with a tap. */
export class HangupBattleResultView extends BasePanel<StageWon> {
  override skinName = 'hangup/prefabs/view/hangup_battle_result_view';
  override darkAlpha = 0.72;
  override useDefaultAnimation = false;
  override stays = 3;
  private readonly ui = this.parts({
    verdict: BattleVerdict,
    gp_reward: Node,
    ScrollView_reward: ListView,
    lb_cd: Label,
  });
  private secondsToClose = 0;

  override initRunData({ sectionID, battleVo }: StageWon): void {
    const { verdict, gp_reward, ScrollView_reward } = this.ui;
    const isWon = battleVo?.result === BattleOutcome.EBattleResultWin;
    const rewards = isWon ? (HangUpLO.get(sectionID)?.passRewards?.entites ?? []) : [];
    ScrollView_reward.setData([...rewards]);
    gp_reward.active = rewards.length > 0;
    verdict.clear();
    this.secondsToClose = this.stays;
    this.countDown();
    this.timers.every(1, this.countDown);
    if (!isWon) return;
    // The word of victory stands above the rewards, so their height must be up to date.
    ScrollView_reward.layout?.updateLayout();
    gp_reward.getComponent(Layout)?.updateLayout();
    const halfHeight = rewards.length ? gp_reward.height / 2 : 0;
    verdict.play(true, halfHeight, halfHeight + 160);
    gp_reward.opacity = 0;
    tween(gp_reward).delay(REWARD_DELAY).to(0.25, { opacity: 255 }).start();
    AudioMgr.Ins.playSound(AudioConfig.Battle_Win);
  }

  override addEvents(): void {
    this.hear(this.root, TouchType.TOUCH_END, () => this.close());
  }

  override onClose(): void {
    this.ui.verdict.stop();
  }

  private countDown(): void {
    this.secondsToClose = Math.max(0, this.secondsToClose - 1);
    this.ui.lb_cd.string = i18n('${0}秒后自动关闭', this.secondsToClose);
  }
}
