import { tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { BattleRewardAnimationWidget } from './BattleRewardAnimationWidget';

/** Coins that fly to the number of the canyon's wave, which pulses when they arrive. */
export class CanyonBattleRewardAnimationWidget extends BattleRewardAnimationWidget {
  static override settings: readonly string[] = ['layer', 'counter'];

  counter!: Node;

  override onBattleEnd(): void {
    const { x, y } = this.layer.toLocal(this.counter.toWorld({ x: 0, y: 0 }));
    this.goal = { x, y };
    super.onBattleEnd();
  }

  protected override onLanded(): void {
    tween(this.counter).to(0.08, { scale: 1.3 }).to(0.16, { scale: 1 }, { easing: 'OutBack' }).start();
  }

  protected override onNoneLying(): void {}
}
