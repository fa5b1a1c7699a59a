import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';

const speedUp = EaseUtils.GetEaseFun(EaseType.InCirc);

/** Progress bar for work that can't be measured: slowly approaches `FixRate`, and fills up when the work is done. */
export class GuessedProgress {
  static readonly FakerSpeed = 0.35;
  /** The value that isn't exceeded until the work is done. */
  static readonly FixRate = 0.85;
  static readonly ToEndTime = 0.25;

  /** 0 to 1. */
  value = 0;
  private isDone = false;
  private endTime = 0;
  private endShare = 0;
  private holdLeft = 0;

  /** `holdTime`: the seconds that the full bar stays. */
  constructor(private readonly holdTime: number) {}

  /** "(07.05%)" */
  get text(): string {
    const percent = Math.floor(10_000 * this.value) / 100;
    return `(${percent.toFixed(2).padStart(5, '0')}%)`;
  }

  start(): void {
    this.value = 0;
    this.isDone = false;
    this.endTime = 0;
    this.holdLeft = this.holdTime;
  }

  /** Reports that the work is done. From then on each frame adds up to `share` to the value. */
  finish(share = 1 - this.value): void {
    this.isDone = true;
    this.endTime = 0;
    this.endShare = share;
  }

  /** Advances by `dt` seconds. Returns whether the bar was full for `holdTime`. */
  step(dt: number): boolean {
    if (!this.isDone) {
      const left = Math.max(GuessedProgress.FixRate - this.value, 0);
      this.value += Math.min(1, dt * GuessedProgress.FakerSpeed * left);
    } else if (this.value < 1) {
      this.endTime += dt;
      const part = speedUp(Math.min(1, this.endTime / GuessedProgress.ToEndTime));
      this.value = Math.min(1, this.value + part * this.endShare);
    } else {
      this.holdLeft -= dt;
      return this.holdLeft < 0;
    }
    return false;
  }
}
