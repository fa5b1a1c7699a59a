import { clock } from '#runtime/Clock';
import { PoolMgr } from '#runtime/PoolMgr';

/** Called with the scaled milliseconds since the last run. */
type TimerMethod = (elapsed: number) => void;

type TimerArgs = [
  delay: number,
  repeatCount: number,
  method: TimerMethod,
  target?: unknown,
  completeMethod?: () => void,
  completeTarget?: unknown,
];

class PooledTimer {
  useFrames = false;
  forever = false;
  repeatCount = 0;
  delay = 0;
  nextRun = 0;
  lastRun = 0;
  method: TimerMethod | undefined;
  target: unknown;
  completeMethod: (() => void) | undefined;
  completeTarget: unknown;

  impl(): void {
    this.recover();
  }

  recover(): void {
    this.delay = this.repeatCount = this.nextRun = this.lastRun = 0;
    this.method = this.target = this.completeMethod = this.completeTarget = undefined;
  }
}

/**
 * Timers by milliseconds or frames, for callers of `TimerManager` that run them by `onEnterFrame`. The game itself uses
 * `Timers`. A method has at most one timer for each target.
 */
export class TimerList {
  private readonly timers: PooledTimer[] = [];
  /** Copy of the timers for the current frame, as their methods may add and remove timers. */
  private readonly pass: PooledTimer[] = [];
  private frame = 0;
  private timeScale = 1;
  private timeScaleExtra = 1;

  get count(): number {
    return this.timers.length;
  }

  /** `delay` in milliseconds; a repeat count of 0 repeats for ever. */
  doTimer(...timer: TimerArgs): void {
    this.add(false, timer);
  }

  /** `delay` in frames. */
  doFrame(...timer: TimerArgs): void {
    this.add(true, timer);
  }

  remove(method: TimerMethod, target?: unknown): void {
    const index = this.indexOf(method, target);
    if (index >= 0) PoolMgr.recover(this.timers.splice(index, 1)[0]);
  }

  removeAll(target: unknown): void {
    for (let i = this.timers.length - 1; i >= 0; i--) {
      if (this.timers[i].target === target) PoolMgr.recover(this.timers.splice(i, 1)[0]);
    }
  }

  isExists(method: TimerMethod, target?: unknown): boolean {
    return this.indexOf(method, target) >= 0;
  }

  setTimeScale(scale: number): void {
    this.timeScale = scale;
  }

  setTimeScaleExtra(scale: number): void {
    this.timeScaleExtra = scale;
  }

  getTimeScale(): number {
    return this.timeScale * this.timeScaleExtra;
  }

  onEnterFrame(): void {
    this.frame++;
    const now = clock.now();
    this.pass.length = 0;
    for (const timer of this.timers) this.pass.push(timer);
    for (const timer of this.pass) {
      if (timer.method && timer.nextRun <= (timer.useFrames ? this.frame : now)) this.run(timer, now);
    }
  }

  private run(timer: PooledTimer, now: number): void {
    const { method, target, completeMethod, completeTarget } = timer;
    const elapsed = (now - timer.lastRun) * this.getTimeScale();
    // Updated before the call, as the method may replace its own timer.
    const isLast = !timer.forever && timer.repeatCount <= 1;
    if (isLast) this.remove(method!, target);
    else {
      timer.lastRun = now;
      timer.nextRun = timer.delay + (timer.useFrames ? this.frame : now);
      timer.repeatCount--;
    }
    method!.call(target, elapsed);
    if (isLast) completeMethod?.call(completeTarget);
  }

  private add(useFrames: boolean, args: TimerArgs): void {
    const [delay, repeatCount, method, target, completeMethod, completeTarget] = args;
    if (delay < 0 || repeatCount < 0 || !method) return;
    this.remove(method, target);
    const timer = PoolMgr.impl(PooledTimer);
    const now = clock.now();
    Object.assign(timer, { useFrames, delay, repeatCount, method, target, completeMethod, completeTarget });
    timer.forever = repeatCount === 0;
    timer.lastRun = now;
    timer.nextRun = delay + (useFrames ? this.frame : now);
    this.timers.push(timer);
  }

  private indexOf(method: TimerMethod, target: unknown): number {
    return this.timers.findIndex((timer) => timer.method === method && timer.target === target);
  }
}
