import { LogMgr } from '#framework/runtime/LogMgr';
import { ResourceLoadPriority } from './ResourceLoadPriority';

export class LoadTask {
  priority = ResourceLoadPriority.NORMAL;
  run: () => void = () => {};

  constructor(
    /** Never 0. */
    readonly id: number,
  ) {}
}

/** Runs load tasks, so many at a time, the urgent ones first. */
export class ResourceLoader {
  maxRequestCountSimultaneously = 16;
  private readonly waiting: LoadTask[] = [];
  /** Tasks that run, stopped ones included: their requests are still on the line. */
  private readonly running = new Set<number>();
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
      while (this.waiting.length && this.running.size < this.maxRequestCountSimultaneously) {
        this.start(this.waiting.shift() as LoadTask);
      }
    });
  }

  private start(task: LoadTask): void {
    this.running.add(task.id);
    try {
      task.run();
    } catch (error) {
      LogMgr.logError('A load task failed', error);
      this.onLoadTaskDone(task.id);
    }
  }
}
