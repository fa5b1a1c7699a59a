import { type Tween, tween } from '#engine/motion/Tween';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Scale at which the animation starts, relative to the final one. */
const START_SCALE = 0.5;

/** Entry animation of a list row: it grows to its full size. */
export class UIAnimationScale extends BaseComponent {
  static settings: readonly string[] = ['openDelay', 'openDuration'];

  /** Seconds until the animation starts, in addition to the delay passed to `play`. */
  openDelay = 0;
  /** Seconds of the animation. */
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

  /** Plays the animation. `done` is called in any case, even if the row is hidden before the end. */
  play(delay = 0, done?: () => void): void {
    this.finish();
    const { node, restX, restY } = this;
    node.setScale(restX * START_SCALE, restY * START_SCALE);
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
