import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';
import { CommonEffectUtils } from './CommonEffectUtils';

/** Milliseconds without a further change after which the player hears of all together. */
const QUIET = 600;
/** So many at most, so that a moment which never comes to its end takes no news away. */
const LONGEST_HOLD = 10_000;

/**
 * Tells of a new fight capacity. Whoever raises his heroes tap by tap sees one banner, not a queue of them, and a moment
 * that celebrates something else comes first.
 */
class FightNews {
  private change = 0;
  private total = 0;
  private timer = 0;
  private heldUntil = 0;
  /** The main screen on which the capacity has changed. */
  private screen: string | undefined;

  readonly add = (change: number, total: number): void => {
    this.change += change;
    this.total = total;
    this.screen = UIMgr.Ins.place.mainScreen;
    this.wait();
  };

  /** While on, nothing is told. To be switched on as soon as the moment is due: its screen may have to load. */
  hold(on: boolean): void {
    this.heldUntil = on ? clock.now() + LONGEST_HOLD : 0;
    // What still plays would cover it.
    if (on) UIMgr.Ins.close('CommonEffectView', false);
    if (this.change) this.wait();
  }

  private wait(): void {
    clock.cancel(this.timer);
    this.timer = clock.after(Math.max(QUIET, this.heldUntil - clock.now()), () => this.tell());
  }

  private tell(): void {
    const { change } = this;
    if (!change) return;
    const { front, mainScreen } = UIMgr.Ins.place;
    const hasLeft = mainScreen !== this.screen;
    // Another banner has its place, or something greater is being celebrated. Both go by themselves.
    const isTaken = ['TaskPopMsgView', 'CommonEffectView'].some((view) => UIMgr.Ins.isOpen(view));
    if (!hasLeft && (isTaken || front?.view?.stays)) {
      this.wait();
      return;
    }
    this.change = 0;
    // News of another screen would only puzzle the player. The total stands on his card.
    if (hasLeft) return;
    CommonEffectUtils.playFightUpEffect(change, this.total);
  }
}

export const fightNews = new FightNews();
