import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimeMgr } from '#runtime/TimeMgr';

/** Seconds after which a finger has stopped, and between two looks at it. */
const IDLE_TIME = 2;
const LOOK_TIME = 3;

/** Counts the player's taps on the field, and notices when a beginner has stopped. */
export class TapCounter {
  private count = 0;
  private lastTap = -IDLE_TIME;
  /** The tap after which it was last told. */
  private told = 0;
  private timer = 0;
  private isReported = false;

  constructor(
    private readonly isBeginner: () => boolean,
    private readonly onIdle: () => void,
  ) {}

  get isIdle(): boolean {
    return this.lastTap + IDLE_TIME < TimeMgr.timestamp;
  }

  add(): void {
    this.count++;
    this.lastTap = TimeMgr.timestamp;
    if (!this.timer && this.isBeginner()) this.timer = TimeMgr.callInterval(LOOK_TIME, this.look, this);
    if (this.isReported) return;
    this.isReported = true;
    SDKMgr.Ins.nodeRecord(ReportType.ClickAttackFirst);
  }

  /** The taps since the last time. */
  take(): number {
    const { count } = this;
    this.count = 0;
    return count;
  }

  clear(): void {
    TimeMgr.remove(this.timer);
    Object.assign(this, { count: 0, lastTap: -IDLE_TIME, told: 0, timer: 0 });
  }

  /** Once for each pause. */
  private look(): void {
    if (!this.isIdle || this.told === this.lastTap) return;
    this.told = this.lastTap;
    this.onIdle();
  }
}
