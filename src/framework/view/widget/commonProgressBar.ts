import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { type Tween, tween } from '#engine/motion/Tween';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { BaseComponent } from '#extension/components/BaseComponent';
import { Mathf } from '#runtime/Mathf';

/** A progress bar for a value and its maximum. Changes are animated. */
export class commonProgressBar extends BaseComponent {
  static settings: readonly string[] = ['fillTime', 'isShort'];

  /** Seconds of the animation to a new value. */
  fillTime = 0.3;
  /** Whether large numbers are abbreviated. */
  isShort = false;
  private maximum = 0;
  private value = 0;
  private shownProgress = 0;
  private motion: Tween<commonProgressBar> | undefined;

  /** Sets both without an animation. The value may exceed the maximum, and 0 of 0 is an empty bar. */
  init(value: number, maximum: number): void {
    this.motion?.stop();
    this.value = value;
    this.maximum = maximum;
    this.progress = this.targetProgress();
    this.write();
  }

  get maxValue(): number {
    return this.maximum;
  }
  set maxValue(value: number) {
    this.maximum = value;
    this.write();
    this.animate();
  }

  get curValue(): number {
    return this.value;
  }
  set curValue(value: number) {
    this.value = value;
    this.write();
    this.animate();
  }

  /** Empties the bar at once. */
  reset(): void {
    this.init(0, this.maximum);
  }

  /** 0 to 1, for tweens. */
  get progress(): number {
    return this.shownProgress;
  }
  set progress(value: number) {
    this.shownProgress = value;
    const bar = this.node.getComponent(ProgressBar);
    if (bar) bar.progress = value;
  }

  override onDestroy(): void {
    super.onDestroy();
    this.motion?.stop();
  }

  /** Animates the bar to its new progress. Value and maximum may change in any order. */
  private animate(): void {
    this.motion?.stop();
    const progress = this.targetProgress();
    if (progress === this.shownProgress) return;
    this.motion = tween<commonProgressBar>(this).to(this.fillTime, { progress }).start();
  }

  private targetProgress(): number {
    return this.maximum > 0 ? Mathf.clamp(this.value / this.maximum, 0, 1) : 0;
  }

  private write(): void {
    const label = this.node.find('barLabel')?.getComponent(Label);
    if (!label) return;
    const write = this.isShort ? NumberFormatUtils.formatNumStyle1 : String;
    label.string = `${write(this.value)}/${write(this.maximum)}`;
  }
}
