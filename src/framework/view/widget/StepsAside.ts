import { type Tween, tween } from '#engine/motion/Tween';
import { Component } from '#engine/scene/Component';

/** Fades its node out while a moment shows above the screen, so that it doesn't disturb, and in again after it. */
export class StepsAside extends Component {
  private isAway = false;
  private fading: Tween<StepsAside> | undefined;

  /** Fades the node out or in within `seconds`, after `delay` seconds. */
  stepAside(isAway: boolean, seconds = 0, delay = 0): void {
    if (isAway === this.isAway) return;
    this.isAway = isAway;
    this.fading?.stop();
    const presence = isAway ? 0 : 1;
    if (seconds) this.fading = tween<StepsAside>(this).delay(delay).to(seconds, { presence }).start();
    else this.presence = presence;
  }

  /** Tweened here instead of on the node, so that ending the node's tweens doesn't end this one. */
  get presence(): number {
    return this.node.presence;
  }
  set presence(value: number) {
    this.node.presence = value;
  }

  /** Makes the node visible again at once, for the next time that the screen opens. */
  override onDisable(): void {
    this.stepAside(false);
  }
}
