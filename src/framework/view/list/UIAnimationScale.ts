import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Part of its size from which a row grows. */
const SMALL = 0.5;

/** The entry of one row: it grows into its place. */
export class UIAnimationScale extends BaseComponent {
  static settings: readonly string[] = ['openDelay', 'openDuration'];

  /** Seconds. */
  openDelay = 0;
  openDuration = 0.2;
  private restX = 1;
  private restY = 1;
  private motion: Tween<Node> | undefined;
  private onDone: (() => void) | undefined;

  override onLoad(): void {
    super.onLoad();
    this.restX = this.node.scaleX;
    this.restY = this.node.scaleY;
  }

  override onDisable(): void {
    super.onDisable();
    this.finish();
  }

  /** `done` is called in any case, also when the row is hidden on the way. */
  play(delay = 0, done?: () => void): void {
    this.finish();
    const { node, restX, restY } = this;
    node.setScale(restX * SMALL, restY * SMALL);
    node.opacity = 0;
    this.onDone = done;
    this.motion = tween(node)
      .delay(this.openDelay + delay)
      .to(this.openDuration, { scaleX: restX, scaleY: restY, opacity: 255 }, { easing: 'OutBack' })
      .call(() => this.finish())
      .start();
  }

  private finish(): void {
    const { motion, onDone } = this;
    if (!motion) return;
    this.motion = undefined;
    this.onDone = undefined;
    motion.stop();
    this.node.setScale(this.restX, this.restY);
    this.node.opacity = 255;
    onDone?.();
  }
}
