import { RUNNING, type Run, type Step } from './Step';

/** Runs a step several times, or for ever. */
export class Repeat implements Step {
  private round = 0;

  constructor(
    private readonly step: Step,
    private readonly times: number,
  ) {}

  begin(): void {
    this.round = 0;
    if (this.times > 0) this.step.begin();
  }

  advance(seconds: number, run: Run): number {
    let left = seconds;
    while (this.round < this.times) {
      const before = left;
      left = this.step.advance(left, run);
      if (left < 0 || !run.on) return RUNNING;
      this.round++;
      if (this.round < this.times) this.step.begin();
      // An endless repeat of steps that take no time would never leave this loop.
      if (left >= before && this.times === Number.POSITIVE_INFINITY) return RUNNING;
    }
    return left;
  }
}
