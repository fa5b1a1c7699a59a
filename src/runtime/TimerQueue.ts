import { LogMgr } from './LogMgr';

interface Timer {
  readonly id: number;
  readonly handler: () => void;
  readonly owner: unknown;
  /** Time between two calls; 0 calls once. */
  readonly period: number;
  due: number;
  /** Place in the heap, -1 outside it. */
  place: number;
}

const isSooner = (a: Timer, b: Timer) => a.due < b.due || (a.due === b.due && a.id < b.id);

/**
 * Timers on a time scale that the queue's owner advances. They run in the order of their due times, equal ones in the
 * order in which they were added. Adding and cancelling stay fast with thousands of them.
 */
export class TimerQueue {
  /** A binary heap, the next timer on top. */
  private readonly heap: Timer[] = [];
  private readonly timers = new Map<number, Timer>();
  /** Timers that have come due and wait for their turn in a running pass. */
  private readonly ready: Timer[] = [];
  private lastId = 0;

  /** When the next timer is due, `Infinity` without one. */
  get nextDue(): number {
    return this.heap.length ? this.heap[0].due : Number.POSITIVE_INFINITY;
  }

  /** Returns an id above 0. */
  add(due: number, handler: () => void, owner?: unknown, period = 0): number {
    const timer = { id: ++this.lastId, handler, owner, period, due, place: this.heap.length };
    this.timers.set(timer.id, timer);
    this.heap.push(timer);
    this.sift(timer);
    return timer.id;
  }

  /** May be called from within a timer. Ignores unknown ids and those of finished timers. */
  cancel(id: number): void {
    const timer = this.timers.get(id);
    if (!timer) return;
    this.timers.delete(id);
    if (timer.place >= 0) this.removeFromHeap(timer);
  }

  /** Runs all timers that are due by `now`, each once. Timers that are added meanwhile wait for the next pass. */
  runDue(now: number): void {
    const { heap, ready } = this;
    // A handler may start a pass within this one, which puts its timers after these in `ready`.
    const start = ready.length;
    while (heap.length && heap[0].due <= now) {
      ready.push(heap[0]);
      this.removeFromHeap(heap[0]);
    }
    for (let i = start, end = ready.length; i < end; i++) this.run(ready[i], now);
    ready.length = start;
  }

  /** Runs the next timer alone, whenever it is due. */
  runNext(): void {
    const timer = this.heap[0];
    if (!timer) return;
    this.removeFromHeap(timer);
    this.run(timer, timer.due);
  }

  private run(timer: Timer, now: number): void {
    if (!this.timers.has(timer.id)) return;
    if (timer.period > 0) {
      // A late timer keeps its rhythm, and skips the calls that it has missed.
      const next = timer.due + timer.period;
      timer.due = next > now ? next : now + timer.period;
      timer.place = this.heap.length;
      this.heap.push(timer);
      this.sift(timer);
    } else this.timers.delete(timer.id);
    try {
      timer.handler.call(timer.owner);
    } catch (error) {
      LogMgr.logError('A timer failed', error);
    }
  }

  private removeFromHeap(timer: Timer): void {
    const last = this.heap.pop()!;
    if (last !== timer) {
      last.place = timer.place;
      this.sift(last);
    }
    timer.place = -1;
  }

  /** Moves a timer from its place up or down to where it belongs. */
  private sift(timer: Timer): void {
    const { heap } = this;
    let place = timer.place;
    while (place > 0) {
      const parent = heap[(place - 1) >> 1];
      if (!isSooner(timer, parent)) break;
      place = this.put(parent, place);
    }
    for (;;) {
      let child = heap[2 * place + 1];
      if (!child) break;
      const other = heap[2 * place + 2];
      if (other && isSooner(other, child)) child = other;
      if (!isSooner(child, timer)) break;
      place = this.put(child, place);
    }
    this.put(timer, place);
  }

  /** Puts a timer at a place in the heap. Returns its former place, which is now free. */
  private put(timer: Timer, place: number): number {
    const free = timer.place;
    this.heap[place] = timer;
    timer.place = place;
    return free;
  }
}
