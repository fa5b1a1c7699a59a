import { constNumber } from '#config/constants';

/** Detects when the earnings have grown, which they do in intervals of some seconds. */
export class EarningTicks {
  private counted: number | undefined;

  reset(): void {
    this.counted = undefined;
  }

  /** `passed`: seconds since the last claim. */
  hasGrown(passed: number): boolean {
    const interval = constNumber('HangUpSystemCD');
    const intervals = interval > 0 ? Math.floor(Math.max(0, passed) / interval) : 0;
    const hasGrown = this.counted !== undefined && intervals > this.counted;
    this.counted = intervals;
    return hasGrown;
  }
}
