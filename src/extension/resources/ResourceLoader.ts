import { LogMgr } from '#runtime/LogMgr';
import { ResourceLoadPriority } from './ResourceLoadPriority';

export class LoadTask {
  priority = ResourceLoadPriority.NORMAL;
  run: () => void = () => {};
  /** Loads from another site, which may be slow or offline. */
  isOutside = false;
  /** Loads a picture or a model, which its screen can show without. */
  isArt = false;

  constructor(
    /** Never 0. */
    readonly id: number,
  ) {}
}

/** Runs a limited number of load tasks at a time, those of the highest priority first. */
export class ResourceLoader {
  maxRequestCountSimultaneously = 16;
  /** Maximum number of simultaneous tasks that load from other sites. */
  maxOutside = 6;
  /** Number of slots that pictures and models never take, so that screens load even if art requests hang. */
  slotsWithoutArt = 4;
  private readonly waiting: LoadTask[] = [];
  /** Running tasks by id; the value is `isOutside`. */
  private readonly running = new Map<number, boolean>();
  /** Ids of the tasks that were neither finished nor stopped. */
  private readonly valid = new Set<number>();
  private lastId = 0;
  private isWoken = false;

  fetchLoadTask(): LoadTask {
    const task = new LoadTask(++this.lastId);
    this.valid.add(task.id);
    return task;
  }

  /** Queues a task. It starts only after the caller has returned, so that the caller knows its id first. */
  scheduleNextTask(task: LoadTask): void {
    const index = this.waiting.findIndex((other) => other.priority < task.priority);
    this.waiting.splice(index < 0 ? this.waiting.length : index, 0, task);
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
    // The request may hang, so its slot becomes free at once.
    if (this.running.delete(id)) this.wake();
    const index = this.waiting.findIndex((task) => task.id === id);
    if (index >= 0) this.waiting.splice(index, 1);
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

  /** Index of the next waiting task that may start, or -1. */
  private findNext(): number {
    const free = this.maxRequestCountSimultaneously - this.running.size;
    if (free <= 0) return -1;
    const isFreeForArt = free > this.slotsWithoutArt || !this.running.size;
    let outside = 0;
    for (const isOutside of this.running.values()) if (isOutside) outside++;
    return this.waiting.findIndex(
      ({ isArt, isOutside }) => (!isArt || isFreeForArt) && (!isOutside || outside < this.maxOutside),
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
