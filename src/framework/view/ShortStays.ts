import { TimeMgr } from '#runtime/TimeMgr';
import { callHook } from './callHook';
import type { OpenView, OpenViews } from './OpenViews';

/** Seconds between two looks. */
const STEP = 0.1;

/** Closes the views that stay only for a while. What lies over one stops its time. */
export class ShortStays {
  private timer = 0;

  constructor(private readonly opened: OpenViews) {}

  /** A view has come to rest, perhaps with new data. */
  begin(entry: OpenView): void {
    entry.seen = 0;
    if (entry.view?.stays) this.timer ||= TimeMgr.callInterval(STEP, this.count, this);
  }

  private count(): void {
    if (!this.opened.all.some(({ view }) => view?.stays)) {
      TimeMgr.remove(this.timer);
      this.timer = 0;
      return;
    }
    const { front } = this.opened;
    if (!front?.view?.stays) return;
    front.seen += STEP;
    if (front.seen < front.view.stays) return;
    front.seen = 0;
    callHook(front.view, front.view.onTimeOver);
  }
}
