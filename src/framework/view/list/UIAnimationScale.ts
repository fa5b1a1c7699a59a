import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';

/** The entry of one row: it grows into its place. */
export class UIAnimationScale extends BaseComponent {
  static settings: readonly string[] = ['openDelay', 'openDuration'];

  /** Seconds. */
  openDelay = 0;
  openDuration = 0.2;
  private motion: Tween<Node> | undefined;

  play(delay = 0, done?: () => void): void {
    this.motion?.stop();
    const { node } = this;
    node.setScale(0.5);
    node.opacity = 0;
    this.motion = tween(node)
      .delay(this.openDelay + delay)
      .to(this.openDuration, { scale: 1, opacity: 255 }, { easing: 'OutBack' })
      .call(() => done?.())
      .start();
  }

  override onDisable(): void {
    super.onDisable();
    if (!this.motion) return;
    this.motion.stop();
    this.motion = undefined;
    this.node.setScale(1);
    this.node.opacity = 255;
  }
}
