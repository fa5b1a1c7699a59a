import { clock } from './Clock';
import { single } from './single';
import { TimerQueue } from './TimerQueue';

/** Seconds by which a sum of frame times may miss the requested time through rounding. */
const TIME_TOLERANCE = 1e-6;
/** Interval in seconds for calls in each frame. It is shorter than any frame. */
const EACH_FRAME = 1e-3;

type Handler = () => void;

/**
 * Timers in seconds of frame time, which stops while frames are paused. Objects whose timers may have to end use
 * `Timers`. Handles are above 0, so that 0 can stand for "none".
 */
export class TimeMgr {
  static get Ins(): TimeMgr {
    return single(TimeMgr);
  }

  private readonly timers = new TimerQueue();
  /** Seconds of frames since the start. */
  private frameTime = 0;
  /** Value of `timestamp` in milliseconds, as of its last reading. */
  private runningTime = 1000;
  /** Wall time at the last reading of `timestamp`. */
  private countedTo = clock.now();

  static callLater(seconds: number, handler: Handler, owner?: unknown): number {
    return TimeMgr.Ins.callLater(seconds, handler, owner);
  }

  static callInterval(seconds: number, handler: Handler, owner?: unknown): number {
    return TimeMgr.Ins.callInterval(seconds, handler, owner);
  }

  static callFew(handler: Handler, owner?: unknown): number {
    return TimeMgr.Ins.callFew(handler, owner);
  }

  static remove(handle: number | null | undefined): void {
    TimeMgr.Ins.remove(handle);
  }

  static get timestamp(): number {
    return TimeMgr.Ins.timestamp;
  }

  /** Calls once, in the first frame that ends at least this many seconds from now. */
  callLater(seconds: number, handler: Handler, owner?: unknown): number {
    return this.add(seconds, 0, handler, owner);
  }

  /** Calls at an interval in seconds until it is removed, but never twice in a frame. */
  callInterval(seconds: number, handler: Handler, owner?: unknown): number {
    const period = Math.max(seconds, EACH_FRAME) || EACH_FRAME;
    return this.add(period, period, handler, owner);
  }

  /** Calls once, in the next frame. */
  callFew(handler: Handler, owner?: unknown): number {
    return this.add(0, 0, handler, owner);
  }

  /** Ignores handles of finished timers and all values that stand for "none". */
  remove(handle: number | null | undefined): void {
    if (handle) this.timers.cancel(handle);
  }

  /**
   * Seconds of a clock that starts above 0. It runs on in the background and while the device sleeps, and never goes
   * back, even if the device's time is changed.
   */
  get timestamp(): number {
    const now = clock.now();
    this.runningTime += Math.max(now - this.countedTo, 0);
    this.countedTo = now;
    return this.runningTime / 1000;
  }

  /** To be called in each frame. */
  onUpdate(dt: number): void {
    this.frameTime += dt;
    this.timers.runDue(this.frameTime + TIME_TOLERANCE);
  }

  private add(seconds: number, period: number, handler: Handler, owner: unknown): number {
    // Some callers pass a number in place of the owner, which has no meaning.
    const self = Object(owner) === owner ? owner : undefined;
    return this.timers.add(this.frameTime + (Math.max(seconds, 0) || 0), handler, self, period);
  }
}
