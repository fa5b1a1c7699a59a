import { FrameList } from './FrameList';
import { FramePace } from './FramePace';
import { settlePromises } from './settlePromises';
import { TimerQueue } from './TimerQueue';

/** The longest wait that hosts can take, in milliseconds. */
const LONGEST_WAIT = 2 ** 31 - 1;
/** Sums of frame lengths miss whole milliseconds by less than this. */
const ROUNDING = 1e-3;

interface FrameHandler {
  run(dtSeconds: number): void;
}

/**
 * The one clock of the program: frames, host timers and the wall time. Host timers run on while frames are paused.
 * After `takeOver` nothing moves but by `advance`, so that a test can let hours pass in a moment.
 */
export class Clock {
  /** Frames a second, at most. */
  frameRate = 60;
  private readonly timers = new TimerQueue();
  private readonly frames = new FrameList<FrameHandler>((handler, dt) => handler.run(dt));
  private readonly pace = new FramePace();
  private started = false;
  private paused = false;
  /** The host timer that wakes us for the next timer, and when it does. */
  private hostTimer: ReturnType<typeof setTimeout> | undefined;
  private wakeTime = Number.POSITIVE_INFINITY;
  private stopFrames: (() => void) | undefined;
  /** The time while it is turned by hand. */
  private turned: number | undefined;
  private wallAhead = 0;
  private lastFrame = 0;

  /** Wall time in whole milliseconds. */
  now(): number {
    return this.turned === undefined ? Date.now() : Math.floor(this.turned + this.wallAhead);
  }

  /** Calls once after so many milliseconds; answers an id above 0. */
  after(ms: number, handler: () => void): number {
    return this.addTimer(ms, handler, 0);
  }

  /** Calls every so many milliseconds until it is cancelled. After a long gap it calls once, not for each beat. */
  every(ms: number, handler: () => void): number {
    const period = Math.max(ms, 1) || 1;
    return this.addTimer(period, handler, period);
  }

  /** An id that is spent, unknown or missing does nothing. */
  cancel(id: number | undefined): void {
    if (id) this.timers.cancel(id);
    this.wait();
  }

  /** Calls as soon as the current handler has returned. */
  defer(handler: () => void): void {
    this.addTimer(0, handler, 0);
  }

  /** Calls in each frame with the seconds since the last one; answers what ends that. */
  onFrame(handler: (dtSeconds: number) => void): () => void {
    const entry: FrameHandler = { run: handler };
    this.frames.add(entry);
    return () => this.frames.remove(entry);
  }

  /** Stops the frames while the app is hidden. The time until they go on doesn't count for them. */
  pauseFrames(on: boolean): void {
    this.paused = on;
    this.runFrames();
  }

  /** Starts the frames: with the display where there is one, else with a host timer. */
  start(): void {
    this.started = true;
    this.runFrames();
  }

  /** From now on the time stands still until `advance` moves it. The wall time can be set along with that. */
  takeOver(wallTime = this.now()): void {
    this.turned ??= Math.ceil(performance.now());
    this.wallAhead = wallTime - this.turned;
    this.lastFrame = this.turned;
    this.wait();
    this.runFrames();
  }

  /**
   * Lets so much time pass: host timers and frames run when they are due, and the promises that each settles
   * are followed before the next. While frames are paused, or nobody wants them, only timers cost anything.
   */
  async advance(ms: number): Promise<void> {
    if (this.turned === undefined) throw new Error('The clock runs by itself; take it over first');
    const end = this.turned + ms;
    await settlePromises();
    for (;;) {
      const timer = this.timers.nextDue;
      const frame = this.nextFrame();
      const due = Math.min(timer, frame);
      if (due > end + ROUNDING) break;
      this.turned = Math.max(this.turned, Math.min(due, end));
      if (timer <= frame) this.timers.runNext();
      else {
        this.lastFrame = this.turned;
        this.frames.run(1 / this.frameRate);
      }
      await settlePromises();
    }
    this.turned = Math.max(this.turned, end);
  }

  /** A time that only moves forward, whatever the device's owner does to the wall clock. */
  private get time(): number {
    return this.turned ?? performance.now();
  }

  private addTimer(ms: number, handler: () => void, period: number): number {
    const id = this.timers.add(this.time + (Math.max(ms, 0) || 0), handler, undefined, period);
    this.wait();
    return id;
  }

  /** Asks the host to wake us when the next timer is due. */
  private wait(): void {
    const due = this.turned === undefined ? this.timers.nextDue : Number.POSITIVE_INFINITY;
    if (due === this.wakeTime) return;
    clearTimeout(this.hostTimer);
    this.wakeTime = due;
    if (due === Number.POSITIVE_INFINITY) return;
    const ms = Math.ceil(Math.max(due - this.time, 0));
    this.hostTimer = setTimeout(() => this.wake(), Math.min(ms, LONGEST_WAIT));
  }

  private wake(): void {
    this.wakeTime = Number.POSITIVE_INFINITY;
    this.timers.runDue(this.time);
    this.wait();
  }

  /** Keeps the host's frames coming as long as they are wanted. */
  private runFrames(): void {
    const wanted = this.started && !this.paused && this.turned === undefined;
    if (wanted === (this.stopFrames !== undefined)) return;
    this.stopFrames?.();
    this.stopFrames = undefined;
    if (!wanted) return;
    this.pace.reset();
    this.stopFrames = eachBeat(
      (now) => {
        const dt = this.pace.beat(now, this.frameRate);
        if (dt > 0) this.frames.run(dt);
      },
      () => 1000 / this.frameRate,
    );
  }

  /** When the next frame is due while the time is turned by hand. */
  private nextFrame(): number {
    if (this.paused || !this.frames.size) return Number.POSITIVE_INFINITY;
    const length = 1000 / this.frameRate;
    // Frames that nobody wanted are not made up for.
    if (this.lastFrame + length < this.time - ROUNDING) this.lastFrame = this.time;
    return this.lastFrame + length;
  }
}

/** From frames of this length on, in milliseconds, the display needn't wake us: nobody sees when within a beat they come. */
const RARE = 35;

/** Calls at each beat of the display, or for each frame where they are rare; answers what ends that. */
function eachBeat(handler: (now: number) => void, length: () => number): () => void {
  const byDisplay = typeof requestAnimationFrame === 'function';
  let frame = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const next = () => {
    const ms = length();
    if (byDisplay && ms < RARE) frame = requestAnimationFrame(beat);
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
