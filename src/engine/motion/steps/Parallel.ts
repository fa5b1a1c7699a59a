import { RUNNING, type Run, type Step } from './Step';

/** Steps that run at the same time. It ends with the last of them. */
export class Parallel implements Step {
  private readonly done: boolean[] = [];

  constructor(private readonly steps: readonly Step[]) {}

  begin(): void {
    for (let i = 0; i < this.steps.length; i++) {
      this.done[i] = false;
      this.steps[i].begin();
    }
  }

  advance(seconds: number, run: Run): number {
    let left = seconds;
    let running = false;
    for (let i = 0; i < this.steps.length; i++) {
      if (this.done[i]) continue;
      const rest = this.steps[i].advance(seconds, run);
      if (!run.on) return RUNNING;
      if (rest < 0) running = true;
      else {
        this.done[i] = true;
        left = Math.min(left, rest);
      }
    }
    return running ? RUNNING : left;
  }
}
