import { type Tween, tween } from '#engine/motion/Tween';
import { Component } from '#engine/scene/Component';

/** A part that nobody may read through a moment: it fades while one shows above its screen, and comes back after it. */
export class StepsAside extends Component {
  private isAway = false;
  private fading: Tween<StepsAside> | undefined;

  /** Goes or comes back in so many seconds, after some more. */
  stepAside(isAway: boolean, seconds = 0, delay = 0): void {
    if (isAway === this.isAway) return;
    this.isAway = isAway;
    this.fading?.stop();
    const presence = isAway ? 0 : 1;
    if (seconds) this.fading = tween<StepsAside>(this).delay(delay).to(seconds, { presence }).start();
    else this.presence = presence;
  }

  /** Other motions of the node end without this one. */
  get presence(): number {
    return this.node.presence;
  }
  set presence(value: number) {
    this.node.presence = value;
  }

  /** A screen that has closed meanwhile comes again as if nothing had been. */
  override onDisable(): void {
    this.stepAside(false);
  }
}
