import { beckon } from '#component/effect/motions';
import { type Tween, tween } from '#engine/motion/Tween';
import { Node } from '#engine/scene/Node';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSpine } from '#extension/game/GameSpine';
import { WalletModule } from '#framework/service/WalletModule';
import { SubView } from '#framework/view/base/SubView';
import { PopMgr } from '#framework/view/PopMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { Currency } from '#proxy/proto/PropertyProto';
import { i18n } from '#runtime/i18n';
import { CrystalTowerModule, CrystalTowerModuleEventType } from '../CrystalTowerModule';
import { crystalRequests } from '../crystalRequests';

const SCORE = Currency.EPropertyTypeCrystalTower;
const SPARKLE = 'ui_tujian_01';

/** The score of opened crystals, and the next reward for it. */
export class ScoreBar extends SubView {
  private readonly ui = this.parts({
    bonus_points_pro_bar: commonProgressBar,
    difference_count_lb: GameRichText,
    exchange_btn: CommonButtonComponent,
    exchange_face: Node,
    bouns_red_point: Node,
    dirft_obj: Node,
    collectEffect: GameSpine,
  });
  private shown = 0;
  /** Keeps the bar as it is, while icons with new score are still on their way. */
  isHeld = false;
  private shaking: Tween<Node> | undefined;
  private pulse: Tween<Node> | undefined;

  /** Node that the icons with new score fly to. */
  get iconTarget(): Node {
    return this.ui.dirft_obj;
  }

  override init(node: Node): void {
    super.init(node);
    const { exchange_face, dirft_obj } = this.ui;
    this.shaking = beckon(exchange_face);
    this.pulse = tween(dirft_obj)
      .to(0.05, { scale: 1.2 }, { easing: 'OutCirc' })
      .to(0.06, { scale: 1 }, { easing: 'InCirc' });
  }

  override addEvents(): void {
    this.onTap(this.ui.exchange_btn, this.onClaim);
    this.hear(CrystalTowerModule.Ins, CrystalTowerModuleEventType.InfoUpdate, () => this.updateView());
    // Delayed, as the score of opened crystals arrives shortly before `isHeld` is set.
    this.hear(WalletModule.Ins, SCORE, () => this.timers.after(0, this.updateView));
  }

  override removeEvents(): void {
    this.shaking?.stop();
    this.pulse?.stop();
  }

  override updateView(): void {
    if (this.isHeld) return;
    const { ui } = this;
    this.shown = WalletModule.Ins.getCurrency(SCORE);
    const target = CrystalTowerModule.Ins.nextTarget;
    const needed = target?.costs.entites[0]?.num ?? 0;
    const reward = target?.reward.entites[0];
    const isReached = target !== undefined && this.shown >= needed;
    ui.bonus_points_pro_bar.init(this.shown, needed);
    // The bar moves up to make room for the text below it.
    ui.bonus_points_pro_bar.node.y = isReached ? 0 : 22;
    ui.difference_count_lb.node.active = !isReached && reward !== undefined;
    ui.difference_count_lb.string = i18n(
      '<color=#d7c997>还差<color=#5cfb4a>${0}积分<color=#d7c997>领取${1}</color>',
      needed - this.shown,
      reward?.name,
    );
    ui.exchange_btn.setIcon(reward?.icon ?? '');
    ui.exchange_btn.isGrey = !isReached;
    ui.bouns_red_point.active = isReached;
    if (isReached) this.shaking?.start();
    else this.shaking?.stop();
    if (!isReached) ui.exchange_face.angle = 0;
  }

  /** Score that each of `count` icons adds. */
  shareOf(count: number): number {
    return Math.floor((WalletModule.Ins.getCurrency(SCORE) - this.shown) / count);
  }

  /** Adds the score of an icon that has arrived, with an effect. */
  add(share: number): void {
    const { bonus_points_pro_bar, collectEffect } = this.ui;
    AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
    bonus_points_pro_bar.curValue += share;
    this.pulse?.start();
    collectEffect.node.active = true;
    collectEffect.play(SPARKLE, false, true);
  }

  private onClaim(): void {
    const target = CrystalTowerModule.Ins.nextTarget;
    const need = target?.costs.entites[0]?.num ?? Number.POSITIVE_INFINITY;
    if (WalletModule.Ins.getCurrency(SCORE) < need) {
      PopMgr.Ins.show(i18n('暂未激活'));
      return;
    }
    crystalRequests.claimTarget();
  }
}
