import { ReportType } from '#core/sdk/ReportType';
import { SDKMgr } from '#core/sdk/SDKMgr';
import { TimeMgr } from '#runtime/TimeMgr';
import { Timers } from '#runtime/Timers';

/** Seconds without a tap after which the player counts as idle. */
const IDLE_TIME = 2;
/** Seconds between two checks whether a beginner is idle. */
const CHECK_INTERVAL = 3;

/** Counts the player's taps on the battlefield, and reports when a beginner stops tapping. */
export class TapCounter {
  private count = 0;
  private lastTap = -IDLE_TIME;
  /** Time of the last tap before the latest report, as each pause is reported once. */
  private reportedTap = 0;
  private readonly timers = new Timers(this);
  private isFirstTapRecorded = false;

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
    if (!this.timers.has(this.checkIdle) && this.isBeginner())
      this.timers.every(CHECK_INTERVAL, this.checkIdle);
    if (this.isFirstTapRecorded) return;
    this.isFirstTapRecorded = true;
    SDKMgr.Ins.nodeRecord(ReportType.ClickAttackFirst);
  }

  /** Returns the number of taps since the last call. */
  take(): number {
    const { count } = this;
    this.count = 0;
    return count;
  }

  clear(): void {
    this.timers.end();
    Object.assign(this, { count: 0, lastTap: -IDLE_TIME, reportedTap: 0 });
  }

  private checkIdle(): void {
    if (!this.isIdle || this.reportedTap === this.lastTap) return;
    this.reportedTap = this.lastTap;
    this.onIdle();
  }
}
