import { RUNNING, type Run, type Step } from './Step';

/** Steps that run one after another. Frame time left over at the end of one goes to the next. */
export class Sequence implements Step {
  private index = 0;

  constructor(private readonly steps: readonly Step[]) {}

  begin(): void {
    this.index = 0;
    this.steps[0]?.begin();
  }

  advance(seconds: number, run: Run): number {
    const { steps } = this;
    let left = seconds;
    while (this.index < steps.length) {
      left = steps[this.index].advance(left, run);
      if (left < 0 || !run.on) return RUNNING;
      this.index++;
      steps[this.index]?.begin();
    }
    return left;
  }
}
