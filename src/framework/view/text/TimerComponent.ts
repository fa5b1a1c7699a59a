import { TimerManager } from '#core/utils/time/TimerManager';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { TimeMgr } from '#runtime/TimeMgr';

/** How the time left is written. Prefabs and screens hold the number. */
export enum TimerFormat {
  /** "01:02:05", and from a day on "1天5时" */
  Clock = 2,
  /** "1天5时" */
  Rough = 3,
  /** "29:12:33": the hours go on counting. */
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
/** The clock and the frames differ by less than this. */
const ROUNDING = 0.002;

/** Counts down on a label and tells when the time is up. What passes in the background counts too. */
export class TimerComponent extends BaseComponent {
  static settings: readonly string[] = ['label'];

  /** By default the one on the same node. */
  label: Label | undefined;
  private end = 0;
  private timer = 0;
  private format = TimerFormat.Clock;
  private onEnd: (() => void) | undefined;

  /** -1 seconds stop it and hide the label. */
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

  override onDestroy(): void {
    this.stopTimer();
  }

  private tick(): void {
    const left = this.end - TimeMgr.timestamp;
    if (left > ROUNDING) {
      this.waitFor(left);
      return;
    }
    const { onEnd } = this;
    this.show(0);
    this.stopTimer();
    onEnd?.();
  }

  /** Shows the time left until it is a whole second less. */
  private waitFor(left: number): void {
    const seconds = Math.ceil(left - ROUNDING);
    this.show(seconds);
    this.timer = TimeMgr.callLater(left - Math.max(seconds - 1, 0), this.tick, this);
  }

  private show(seconds: number): void {
    if (this.label) this.label.string = formats[this.format](seconds);
  }
}
