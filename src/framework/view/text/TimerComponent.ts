import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { TimeMgr } from '#runtime/TimeMgr';

/** Format of the remaining time. Prefabs and screens store the numbers. */
export enum TimerFormat {
  /** "01:02:05", and from a day on "1天5时" */
  Clock = 2,
  /** "1天5时" */
  Rough = 3,
  /** "29:12:33", with hours beyond 24 */
  Hours = 4,
}

const DAY = 86400;
const rough = (seconds: number) => TimerManager.getFormatBySecond3(seconds);
const formats: Record<TimerFormat, (seconds: number) => string> = {
  [TimerFormat.Clock]: (seconds) =>
    seconds < DAY ? TimerManager.getFormatBySecond1(seconds) : rough(seconds),
  [TimerFormat.Rough]: rough,
  [TimerFormat.Hours]: (seconds) => TimerManager.getFormatBySecond1(seconds),
};
/** Tolerance in seconds for timers that run slightly early. */
const TOLERANCE = 0.002;

/** Counts down on a label and calls back at the end. Time passes also while the game is in the background. */
export class TimerComponent extends BaseComponent {
  static settings: readonly string[] = ['label'];

  /** By default the label on the same node. */
  label: Label | undefined;
  private end = 0;
  private timer = 0;
  private format = TimerFormat.Clock;
  private onEnd: (() => void) | undefined;

  /** Starts a countdown; -1 seconds stop it and hide the label. */
  startTimer(seconds: number, handler?: () => void, owner?: unknown, format = TimerFormat.Clock): void {
    this.stopTimer();
    this.label ??= this.getComponent(Label);
    if (this.label) this.label.node.active = seconds >= 0;
    if (seconds < 0) return;
    this.format = format;
    this.end = TimeMgr.timestamp + seconds;
    this.onEnd = handler && (() => handler.call(owner));
    this.waitFor(seconds);
  }

  stopTimer(): void {
    TimeMgr.remove(this.timer);
    this.timer = 0;
    this.onEnd = undefined;
  }

  /** Unlike `onDestroy`, also called if the node was never shown, such as a button in a closed drawer. */
  override retire(): void {
    super.retire();
    this.stopTimer();
  }

  private tick(): void {
    const left = this.end - TimeMgr.timestamp;
    if (left > TOLERANCE) {
      this.waitFor(left);
      return;
    }
    const { onEnd } = this;
    this.show(0);
    this.stopTimer();
    onEnd?.();
  }

  /** Shows the remaining time and schedules the next update for when it is a whole second less. */
  private waitFor(left: number): void {
    const seconds = Math.ceil(left - TOLERANCE);
    this.show(seconds);
    this.timer = TimeMgr.callLater(left - Math.max(seconds - 1, 0), this.tick, this);
  }

  private show(seconds: number): void {
    if (this.label) this.label.string = formats[this.format](seconds);
  }
}
