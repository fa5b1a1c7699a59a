import { ConfigMgr } from '#framework/service/ConfigMgr';

/** The pot fills in steps of some seconds. Tells when another one is over. */
export class EarningTicks {
  private counted: number | undefined;

  reset(): void {
    this.counted = undefined;
  }

  /** `passed`: seconds since the pot began to fill; a claim begins anew. */
  hasGrown(passed: number): boolean {
    const length = ConfigMgr.Ins.getConstValue('HangUpSystemCD');
    const whole = length > 0 ? Math.floor(Math.max(0, passed) / length) : 0;
    const hasGrown = this.counted !== undefined && whole > this.counted;
    this.counted = whole;
    return hasGrown;
  }
}
