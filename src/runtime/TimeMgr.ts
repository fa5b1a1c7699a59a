import { clock } from './Clock';
import { single } from './single';
import { TimerQueue } from './TimerQueue';

/** Sums of frame lengths miss the seconds that were asked for by less than this. */
const ROUNDING = 1e-6;
/** Shorter than any frame. */
const EACH_FRAME = 1e-3;

type Handler = () => void;

/**
 * Timers that run with the frames, in seconds, and rest while these are paused. Handles are above 0, so that 0 can
 * stand for "none".
 */
export class TimeMgr {
  static get Ins(): TimeMgr {
    return single(TimeMgr);
  }

  private readonly timers = new TimerQueue();
  /** Seconds of frames since the start. */
  private frameTime = 0;
  /** The running clock in milliseconds, and the wall time up to which it has counted. */
  private runningTime = 1000;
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

  /** Calls once, in the first frame that ends so many seconds from now or later. */
  callLater(seconds: number, handler: Handler, owner?: unknown): number {
    return this.add(seconds, 0, handler, owner);
  }

  /** Calls every so many seconds until it is removed, but never twice in a frame. */
  callInterval(seconds: number, handler: Handler, owner?: unknown): number {
    const period = Math.max(seconds, EACH_FRAME) || EACH_FRAME;
    return this.add(period, period, handler, owner);
  }

  /** Calls once, in the next frame. */
  callFew(handler: Handler, owner?: unknown): number {
    return this.add(0, 0, handler, owner);
  }

  /** Nothing happens for a spent handle, or for any value that stands for "none". */
  remove(handle: number | null | undefined): void {
    if (handle) this.timers.cancel(handle);
  }

  /**
   * Seconds of a running clock, above 0 from the start. It goes on in the background, and also while the device
   * sleeps, but never back when somebody changes the time of the device.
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
    this.timers.runDue(this.frameTime + ROUNDING);
  }

  private add(seconds: number, period: number, handler: Handler, owner: unknown): number {
    // Some callers pass a number after the handler, which means nothing.
    const self = Object(owner) === owner ? owner : undefined;
    return this.timers.add(this.frameTime + (Math.max(seconds, 0) || 0), handler, self, period);
  }
}
