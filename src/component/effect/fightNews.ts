import { UIMgr } from '#framework/view/UIMgr';
import { clock } from '#runtime/Clock';
import { Timers } from '#runtime/Timers';
import { CommonEffectUtils } from './CommonEffectUtils';

/** Seconds without a further change until all changes are shown as one. */
const SETTLE_TIME = 0.6;
/** Maximum milliseconds for which `hold` delays the banner, in case it is never switched off. */
const MAX_HOLD_TIME = 10_000;

/**
 * Shows changes of the player's fight capacity. Changes in quick succession share one banner, and it waits while a
 * screen celebrates something else.
 */
class FightNews {
  private change = 0;
  private readonly remarks: (() => void)[] = [];
  private total = 0;
  private readonly timers = new Timers(this);
  private heldUntil = 0;
  /** The main screen on which the capacity has changed. */
  private screen: string | undefined;

  readonly add = (change: number, total: number): void => {
    this.change += change;
    this.total = total;
    this.screen = UIMgr.Ins.place.mainScreen;
    this.wait();
  };

  /** Calls back when the banner shows, for messages about what has caused the change. */
  readonly explain = (show: () => void): void => {
    this.remarks.push(show);
    this.screen = UIMgr.Ins.place.mainScreen;
    this.wait();
  };

  /** Delays the banner while on. Call it as soon as a celebration is due, as its screen may still have to load. */
  hold(on: boolean): void {
    this.heldUntil = on ? clock.now() + MAX_HOLD_TIME : 0;
    // An effect that still plays would cover the celebration.
    if (on) UIMgr.Ins.close('CommonEffectView', false);
    if (this.change || this.remarks.length) this.wait();
  }

  private wait(): void {
    this.timers.after(Math.max(SETTLE_TIME, (this.heldUntil - clock.now()) / 1000), this.tell, clock);
  }

  private tell(): void {
    const { change } = this;
    if (!change && !this.remarks.length) return;
    const { front, mainScreen } = UIMgr.Ins.place;
    const hasLeft = mainScreen !== this.screen;
    // Another banner or a celebration is in its place. Both close by themselves.
    const isTaken = ['TaskPopMsgView', 'CommonEffectView'].some((view) => UIMgr.Ins.isOpen(view));
    if (!hasLeft && (isTaken || front?.view?.stays)) {
      this.wait();
      return;
    }
    this.change = 0;
    for (const show of this.remarks.splice(0)) show();
    // On another screen the banner would only puzzle the player, whose card shows the new total.
    if (hasLeft || !change) return;
    CommonEffectUtils.playFightUpEffect(change, this.total);
  }
}

export const fightNews = new FightNews();
