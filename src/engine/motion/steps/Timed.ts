import type { EaseFunction } from '#runtime/EaseUtils';
import { RUNNING, type Run, type Step, TIME_TOLERANCE } from './Step';

/** A step that takes a given time; by itself it only waits. */
export class Timed implements Step {
  private time = 0;

  constructor(
    private readonly seconds: number,
    private readonly ease?: EaseFunction,
    private readonly onStep?: (progress: number) => void,
  ) {}

  begin(): void {
    this.time = 0;
  }

  advance(seconds: number, run: Run): number {
    this.time += seconds;
    const left = this.time - this.seconds;
    const ended = left >= -TIME_TOLERANCE;
    const progress = ended ? 1 : this.time / this.seconds;
    this.show(this.ease ? this.ease(progress) : progress, run);
    if (run.on) this.onStep?.(progress);
    if (!ended) return RUNNING;
    return left > 0 ? Math.min(left, seconds) : 0;
  }

  /** Sets the target to a share of the way to its goals. Some easings go beyond 0 and 1. */
  protected show(_part: number, _run: Run): void {}
}
