import { LogMgr } from '#framework/runtime/LogMgr';

interface Task {
  handler: () => void;
  left: number;
  step: number;
  repeat: boolean;
  done: boolean;
}

/** Timers of one component, in seconds of engine frames. */
export class Scheduler {
  private tasks: Task[] = [];

  add(handler: () => void, seconds: number, repeat: boolean): () => void {
    const task = { handler, left: seconds, step: Math.max(seconds, 1e-3), repeat, done: false };
    this.tasks.push(task);
    return () => {
      task.done = true;
    };
  }

  clear(): void {
    for (const task of this.tasks) task.done = true;
    this.tasks = [];
  }

  update(dt: number): void {
    if (!this.tasks.length) return;
    const tasks = this.tasks;
    for (let i = 0, end = tasks.length; i < end; i++) {
      const task = tasks[i];
      task.left -= dt;
      while (!task.done && task.left <= 1e-9) {
        if (task.repeat) task.left += task.step;
        else task.done = true;
        try {
          task.handler();
        } catch (error) {
          LogMgr.logError('A scheduled call failed', error);
        }
      }
    }
    if (tasks.some((task) => task.done)) this.tasks = this.tasks.filter((task) => !task.done);
  }
}
