import { LogMgr } from '#runtime/LogMgr';

/** Sums of frame lengths miss the seconds that were asked for by less than this. */
const ROUNDING = 1e-9;

interface Task {
  handler: () => void;
  left: number;
  /** Seconds between two calls; nothing for a single one. */
  step: number | undefined;
  done: boolean;
}

/** Timers of one component, in seconds of engine frames. */
export class Scheduler {
  private tasks: Task[] = [];

  add(handler: () => void, seconds: number, repeat: boolean): () => void {
    const task: Task = { handler, left: seconds, step: repeat ? seconds : undefined, done: false };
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
    for (let i = 0, end = tasks.length; i < end; i++) run(tasks[i], dt);
    if (tasks.some((task) => task.done)) this.tasks = this.tasks.filter((task) => !task.done);
  }
}

function run(task: Task, dt: number): void {
  task.left -= dt;
  while (!task.done && task.left <= ROUNDING) {
    if (task.step === undefined) task.done = true;
    // A step of nothing is over in the next frame, not before.
    else task.left = task.step > 0 ? task.left + task.step : 2 * ROUNDING;
    try {
      task.handler();
    } catch (error) {
      LogMgr.logError('A scheduled call failed', error);
    }
  }
}
