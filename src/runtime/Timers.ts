import { TimeMgr } from './TimeMgr';

type Method = () => void;

/** What counts a timer's seconds. */
interface TimeScale {
  after(seconds: number, handler: Method): number;
  every(seconds: number, handler: Method): number;
  cancel(id: number): void;
}

const frameTime: TimeScale = {
  after: (seconds, handler) => TimeMgr.callLater(seconds, handler),
  every: (seconds, handler) => TimeMgr.callInterval(seconds, handler),
  cancel: (id) => TimeMgr.remove(id),
};

/**
 * The timers of one object. Those of screens, cells and stores end with them; others call `end`. They count in seconds
 * of frame time, which rests while the game is in the background. What must go on there, or happen at a certain hour,
 * passes `clock` as its time. Each method has one timer at most: a new one replaces it.
 */
export class Timers {
  private readonly cancels = new Map<Method, () => void>();

  constructor(private readonly owner: object) {}

  /** Calls a method of the owner once; after 0 seconds in the next frame. */
  after(seconds: number, method: Method, time = frameTime): void {
    this.stop(method);
    const id = time.after(seconds, () => {
      this.cancels.delete(method);
      method.call(this.owner);
    });
    this.cancels.set(method, () => time.cancel(id));
  }

  /** Calls a method of the owner at an interval. */
  every(seconds: number, method: Method, time = frameTime): void {
    this.stop(method);
    const id = time.every(seconds, () => method.call(this.owner));
    this.cancels.set(method, () => time.cancel(id));
  }

  /** Whether the method has a timer. During the call of `after` it has none any more. */
  has(method: Method): boolean {
    return this.cancels.has(method);
  }

  stop(method: Method): void {
    this.cancels.get(method)?.();
    this.cancels.delete(method);
  }

  end(): void {
    for (const cancel of this.cancels.values()) cancel();
    this.cancels.clear();
  }
}
