import { LogMgr } from '#runtime/LogMgr';

/** Seconds by which a sum of frame times may miss the requested time through rounding. */
const TIME_TOLERANCE = 1e-9;

interface Task {
  handler: () => void;
  left: number;
  /** Seconds between two calls; undefined for a single one. */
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
  while (!task.done && task.left <= TIME_TOLERANCE) {
    if (task.step === undefined) task.done = true;
    // An interval of 0 ends in the next frame, not within this loop.
    else task.left = task.step > 0 ? task.left + task.step : 2 * TIME_TOLERANCE;
    try {
      task.handler();
    } catch (error) {
      LogMgr.logError('A scheduled call failed', error);
    }
  }
}
