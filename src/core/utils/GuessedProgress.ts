import { EaseType } from '#runtime/EaseType';
import { EaseUtils } from '#runtime/EaseUtils';

const speedUp = EaseUtils.GetEaseFun(EaseType.InCirc);

/** Progress of work that nobody can measure: creeps towards a level, and runs to the end when the work is done. */
export class GuessedProgress {
  static readonly FakerSpeed = 0.35;
  /** The level that it approaches and never passes by itself. */
  static readonly FixRate = 0.85;
  static readonly ToEndTime = 0.25;

  /** 0 to 1. */
  value = 0;
  private isDone = false;
  private endTime = 0;
  private endShare = 0;
  private hold = 0;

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
    this.hold = this.holdTime;
  }

  /** The work is done. Each frame adds up to so much of the whole. */
  finish(share = 1 - this.value): void {
    this.isDone = true;
    this.endTime = 0;
    this.endShare = share;
  }

  /** Moves on by so many seconds; answers whether the full bar has stayed long enough. */
  step(dt: number): boolean {
    if (!this.isDone) {
      const left = Math.max(GuessedProgress.FixRate - this.value, 0);
      this.value += Math.min(1, dt * GuessedProgress.FakerSpeed * left);
    } else if (this.value < 1) {
      this.endTime += dt;
      const part = speedUp(Math.min(1, this.endTime / GuessedProgress.ToEndTime));
      this.value = Math.min(1, this.value + part * this.endShare);
    } else {
      this.hold -= dt;
      return this.hold < 0;
    }
    return false;
  }
}
