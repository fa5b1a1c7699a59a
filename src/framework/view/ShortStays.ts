import { Timers } from '#runtime/Timers';
import { callHook } from './callHook';
import type { OpenView, OpenViews } from './OpenViews';

/** Seconds between two checks. */
const CHECK_INTERVAL = 0.1;

/** Closes views that show only for some seconds. The time stops while another view covers them. */
export class ShortStays {
  private readonly timers = new Timers(this);

  constructor(private readonly opened: OpenViews) {}

  /** Starts the time for a view that has finished opening or got new data. */
  begin(entry: OpenView): void {
    entry.frontTime = 0;
    if (entry.view?.stays && !this.timers.has(this.count)) this.timers.every(CHECK_INTERVAL, this.count);
  }

  private count(): void {
    if (!this.opened.all.some(({ view }) => view?.stays)) {
      this.timers.end();
      return;
    }
    const { front } = this.opened;
    if (!front?.view?.stays) return;
    front.frontTime += CHECK_INTERVAL;
    if (front.frontTime < front.view.stays) return;
    front.frontTime = 0;
    callHook(front.view, front.view.onTimeOver);
  }
}
