import { LogMgr } from '#runtime/LogMgr';
import { ResourceLoadPriority } from './ResourceLoadPriority';

export class LoadTask {
  priority = ResourceLoadPriority.NORMAL;
  run: () => void = () => {};
  /** From another site, which may be slow or gone. */
  isOutside = false;
  /** A picture or a model: its screen shows also without it. */
  isArt = false;

  constructor(
    /** Never 0. */
    readonly id: number,
  ) {}
}

/** Runs load tasks, so many at a time, the urgent ones first. */
export class ResourceLoader {
  maxRequestCountSimultaneously = 16;
  /** So many of them for what comes from outside: the others are kept for screens. */
  mostOutside = 6;
  /** So many places are never taken by art, however long that hangs. */
  keptFromArt = 4;
  private readonly waiting: LoadTask[] = [];
  /** Tasks that hold a place on the line, and whether for something from outside. */
  private readonly running = new Map<number, boolean>();
  /** Tasks that somebody still wants to end. */
  private readonly valid = new Set<number>();
  private lastId = 0;
  private isWoken = false;

  fetchLoadTask(): LoadTask {
    const task = new LoadTask(++this.lastId);
    this.valid.add(task.id);
    return task;
  }

  /** Queues a task. It starts when the caller has returned, who then knows its id. */
  scheduleNextTask(task: LoadTask): void {
    const place = this.waiting.findIndex((other) => other.priority < task.priority);
    this.waiting.splice(place < 0 ? this.waiting.length : place, 0, task);
    this.wake();
  }

  isTaskValid(id: number): boolean {
    return this.valid.has(id);
  }

  isTaskLoading(id: number): boolean {
    return this.isTaskValid(id);
  }

  stopLoadTask(id: number): void {
    if (!this.valid.delete(id)) return;
    // Its request may hang for long; nobody should wait for it.
    if (this.running.delete(id)) this.wake();
    const place = this.waiting.findIndex((task) => task.id === id);
    if (place >= 0) this.waiting.splice(place, 1);
  }

  onLoadTaskDone(id: number): void {
    this.valid.delete(id);
    if (this.running.delete(id)) this.wake();
  }

  private wake(): void {
    if (this.isWoken) return;
    this.isWoken = true;
    queueMicrotask(() => {
      this.isWoken = false;
      for (let next = this.findNext(); next >= 0; next = this.findNext()) {
        this.start(this.waiting.splice(next, 1)[0]);
      }
    });
  }

  /** The place of the next task that may start, or -1. */
  private findNext(): number {
    const free = this.maxRequestCountSimultaneously - this.running.size;
    if (free <= 0) return -1;
    const isFreeForArt = free > this.keptFromArt || !this.running.size;
    let outside = 0;
    for (const isOutside of this.running.values()) if (isOutside) outside++;
    return this.waiting.findIndex(
      ({ isArt, isOutside }) => (!isArt || isFreeForArt) && (!isOutside || outside < this.mostOutside),
    );
  }

  private start(task: LoadTask): void {
    this.running.set(task.id, task.isOutside);
    try {
      task.run();
    } catch (error) {
      LogMgr.logError('A load task failed', error);
      this.onLoadTaskDone(task.id);
    }
  }
}
