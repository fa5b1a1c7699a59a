import { clock } from '#framework/runtime/Clock';
import { CommonEffectUtils } from './CommonEffectUtils';

/** Milliseconds without a further change after which the player hears of all together. */
const QUIET = 600;

/**
 * Tells of a new fight capacity. Whoever raises his heroes tap by tap sees one banner, not a queue of them, and a moment
 * that celebrates something else comes first.
 */
class FightNews {
  private change = 0;
  private total = 0;
  private timer = 0;
  private isHeld = false;

  readonly add = (change: number, total: number): void => {
    this.change += change;
    this.total = total;
    this.wait();
  };

  /** While on, nothing is told. */
  hold(on: boolean): void {
    if (this.isHeld === on) return;
    this.isHeld = on;
    if (!on && this.change) this.wait();
  }

  private wait(): void {
    clock.cancel(this.timer);
    this.timer = clock.after(QUIET, () => this.tell());
  }

  private tell(): void {
    const { change, isHeld } = this;
    if (!change || isHeld) return;
    this.change = 0;
    CommonEffectUtils.playFightUpEffect(change, this.total);
  }
}

export const fightNews = new FightNews();
