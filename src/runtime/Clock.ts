import { FrameList } from './FrameList';
import { FramePace } from './FramePace';
import { settlePromises } from './settlePromises';
import { TimerQueue } from './TimerQueue';

/** Maximum delay of `setTimeout` in milliseconds. */
const MAX_TIMEOUT = 2 ** 31 - 1;
/** Milliseconds by which a sum of frame times may miss a whole number through rounding. */
const TIME_TOLERANCE = 1e-3;

interface FrameHandler {
  run(dtSeconds: number): void;
}

/**
 * The program's only clock: frames, host timers and the wall time. Host timers run on while frames are paused. They
 * count in seconds, while points in time are milliseconds, as in `Date`. After `takeOver`, time passes only through
 * `advance`, so that a test can let hours pass in a moment.
 */
export class Clock {
  /** Maximum number of frames per second. */
  frameRate = 60;
  private readonly timers = new TimerQueue();
  private readonly frames = new FrameList<FrameHandler>((handler, dt) => handler.run(dt));
  private readonly pace = new FramePace();
  private started = false;
  private paused = false;
  /** The host's timer for the next timer that is due. */
  private hostTimer: ReturnType<typeof setTimeout> | undefined;
  /** Time for which `hostTimer` is set. */
  private wakeTime = Number.POSITIVE_INFINITY;
  private stopFrames: (() => void) | undefined;
  /** The time after `takeOver`, in milliseconds; undefined while the clock runs by itself. */
  private manualTime: number | undefined;
  /** Difference from `manualTime` to the wall time. */
  private wallOffset = 0;
  private lastFrame = 0;

  /** Wall time in whole milliseconds. */
  now(): number {
    return this.manualTime === undefined ? Date.now() : Math.floor(this.manualTime + this.wallOffset);
  }

  /** Calls once after some seconds; after 0 as soon as the current handler has returned. Returns an id above 0. */
  after(seconds: number, handler: () => void): number {
    return this.addTimer(seconds * 1000, handler, 0);
  }

  /** Calls at an interval in seconds until it is cancelled. After a long gap it calls only once. */
  every(seconds: number, handler: () => void): number {
    const period = Math.max(seconds * 1000, 1) || 1;
    return this.addTimer(period, handler, period);
  }

  /** Ignores ids of finished timers, unknown ids and undefined. */
  cancel(id: number | undefined): void {
    if (id) this.timers.cancel(id);
    this.setHostTimer();
  }

  /** Calls in each frame with the seconds since the last one. Returns a function that ends it. */
  onFrame(handler: (dtSeconds: number) => void): () => void {
    const entry: FrameHandler = { run: handler };
    this.frames.add(entry);
    return () => this.frames.remove(entry);
  }

  /** Stops or resumes the frames, as when the app is hidden. The first frame afterwards doesn't count the pause. */
  pauseFrames(on: boolean): void {
    this.paused = on;
    this.runFrames();
  }

  /** Starts the frames: with the display where there is one, else with a host timer. */
  start(): void {
    this.started = true;
    this.runFrames();
  }

  /** Stops the time, which from now on only moves through `advance`. Can also set the wall time. */
  takeOver(wallTime = this.now()): void {
    this.manualTime ??= Math.ceil(performance.now());
    this.wallOffset = wallTime - this.manualTime;
    this.lastFrame = this.manualTime;
    this.setHostTimer();
    this.runFrames();
  }

  /**
   * Lets a number of milliseconds pass. Timers and frames run when they are due; after each, all promises that it has
   * settled run on. Frames are skipped while they are paused or have no handlers.
   */
  async advance(ms: number): Promise<void> {
    if (this.manualTime === undefined) throw new Error('The clock runs by itself; call takeOver first');
    const end = this.manualTime + ms;
    await settlePromises();
    for (;;) {
      const timer = this.timers.nextDue;
      const frame = this.nextFrame();
      const due = Math.min(timer, frame);
      if (due > end + TIME_TOLERANCE) break;
      this.manualTime = Math.max(this.manualTime, Math.min(due, end));
      if (timer <= frame) this.timers.runNext();
      else {
        this.lastFrame = this.manualTime;
        this.frames.run(1 / this.frameRate);
      }
      await settlePromises();
    }
    this.manualTime = Math.max(this.manualTime, end);
  }

  /** A time in milliseconds that only moves forward, even if the device's clock is changed. */
  private get time(): number {
    return this.manualTime ?? performance.now();
  }

  private addTimer(ms: number, handler: () => void, period: number): number {
    const id = this.timers.add(this.time + (Math.max(ms, 0) || 0), handler, undefined, period);
    this.setHostTimer();
    return id;
  }

  /** Sets the host's timer for the next timer that is due. */
  private setHostTimer(): void {
    const due = this.manualTime === undefined ? this.timers.nextDue : Number.POSITIVE_INFINITY;
    if (due === this.wakeTime) return;
    clearTimeout(this.hostTimer);
    this.wakeTime = due;
    if (due === Number.POSITIVE_INFINITY) return;
    const ms = Math.ceil(Math.max(due - this.time, 0));
    this.hostTimer = setTimeout(() => this.wake(), Math.min(ms, MAX_TIMEOUT));
  }

  private wake(): void {
    this.wakeTime = Number.POSITIVE_INFINITY;
    this.timers.runDue(this.time);
    this.setHostTimer();
  }

  /** Starts or stops the host's frames, whichever is needed now. */
  private runFrames(): void {
    const isNeeded = this.started && !this.paused && this.manualTime === undefined;
    if (isNeeded === (this.stopFrames !== undefined)) return;
    this.stopFrames?.();
    this.stopFrames = undefined;
    if (!isNeeded) return;
    this.pace.reset();
    this.stopFrames = eachBeat(
      (now) => {
        const dt = this.pace.beat(now, this.frameRate);
        if (dt > 0) this.frames.run(dt);
      },
      () => 1000 / this.frameRate,
    );
  }

  /** Time of the next frame after `takeOver`. */
  private nextFrame(): number {
    if (this.paused || !this.frames.size) return Number.POSITIVE_INFINITY;
    const length = 1000 / this.frameRate;
    // Frames are not made up for if they had no handler when they were due.
    if (this.lastFrame + length < this.time - TIME_TOLERANCE) this.lastFrame = this.time;
    return this.lastFrame + length;
  }
}

/** Frame length in milliseconds from which a timer is exact enough to start frames, in place of the display. */
const TIMER_FRAME_LENGTH = 35;

/** Calls at each refresh of the display, or by a timer for long frames. Returns a function that ends it. */
function eachBeat(handler: (now: number) => void, length: () => number): () => void {
  const byDisplay = typeof requestAnimationFrame === 'function';
  let frame = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const next = () => {
    const ms = length();
    if (byDisplay && ms < TIMER_FRAME_LENGTH) frame = requestAnimationFrame(beat);
    else timer = setTimeout(() => beat(performance.now()), byDisplay ? ms : 1000 / 60);
  };
  const beat = (now: number) => {
    next();
    handler(now);
  };
  next();
  return () => {
    clearTimeout(timer);
    if (byDisplay) cancelAnimationFrame(frame);
  };
}

export const clock = new Clock();
