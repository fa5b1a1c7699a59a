import { type Tween, tween } from '#engine/motion/Tween';
import { Component } from '#engine/scene/Component';

const FADE_TIME = 0.2;

/** A part that nobody may read through a moment: it fades while one shows above its screen, and comes back after it. */
export class StepsAside extends Component {
  static settings: readonly string[] = ['returnTime'];

  /** Seconds in which it comes back. */
  returnTime = FADE_TIME;
  private away = false;
  private fading: Tween<StepsAside> | undefined;

  get isAway(): boolean {
    return this.away;
  }
  set isAway(value: boolean) {
    if (value === this.away) return;
    this.away = value;
    this.fading?.stop();
    const seconds = value ? FADE_TIME : this.returnTime;
    this.fading = tween<StepsAside>(this)
      .to(seconds, { presence: value ? 0 : 1 })
      .start();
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
    this.fading?.stop();
    this.away = false;
    this.presence = 1;
  }
}
