import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { MsgUtils } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { roundsOf } from '#rules/growth/adventure';
import { i18n } from '#runtime/i18n';
import { HangUpModule } from '../../HangUpModule';
import { HangUpModuleEventType } from '../../HangUpModuleEventType';
import { HangupRewardPreviewView } from '../../views';
import { HomePart } from './HomePart';
import { RoundStrip } from './RoundStrip';

/** Shows the player's section and round, the neighbouring rounds, and the next reward. */
export class WayAhead extends HomePart {
  private readonly ui = this.parts({
    lb_wave_name: Label,
    lb_wave: Label,
    icons: Node,
    node_reward: GameButton,
    lb_reward: Label,
    lb_reward_level: Label,
    img_cup: Node,
    img_cup_gray: Node,
    img_cup_red: Node,
    cupGlow: Node,
  });
  private strip!: RoundStrip;

  override init(node: Node): void {
    super.init(node);
    this.strip = new RoundStrip(this.ui.icons);
  }

  override addEvents(): void {
    this.hear(HangUpModule.Ins, HangUpModuleEventType.ChallengeInfoUpdate, this.draw);
    this.onTap(this.ui.node_reward, this.getSectionReward);
    this.strip.reset();
    this.draw();
  }

  override removeEvents(): void {
    this.strip.stop();
  }

  private draw(): void {
    const { challengeInfo } = HangUpModule.Ins;
    if (!challengeInfo) return;
    const { sectionId, round, record } = challengeInfo;
    const { ui } = this;
    ui.lb_wave_name.string = i18n('第${0}关', sectionId);
    ui.lb_wave.string = `${round}/${roundsOf(sectionId) || round}`;
    this.strip.show(sectionId, round);
    const next = HangUpModule.Ins.getNextRewardSectionID();
    const isReached = next > 0 && next <= record;
    ui.lb_reward_level.string = next ? String(next) : '';
    ui.lb_reward.string = next ? i18n(isReached ? '可领取' : '未解锁') : '';
    for (const part of [ui.img_cup, ui.img_cup_red, ui.cupGlow]) part.active = isReached;
    ui.img_cup_gray.active = next > 0 && !isReached;
  }

  private getSectionReward(): void {
    const next = HangUpModule.Ins.getNextRewardSectionID();
    if (!next) return;
    if (next <= (HangUpModule.Ins.challengeInfo?.record ?? 0)) {
      HangUpModule.Ins.claimSectionReward(next);
      return;
    }
    MsgUtils.addMidMsg(i18n('${0}关可领取', next));
    UIMgr.Ins.open(HangupRewardPreviewView, UILayerType.View, { sectionID: next });
  }
}
