import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { type Tween, tween } from '#engine/motion/Tween';
import { Label } from '#engine/text/Label';
import { ProgressBar } from '#engine/ui/ProgressBar';
import { BaseComponent } from '#extension/components/BaseComponent';
import { Mathf } from '#runtime/Mathf';

/** A bar for a value and its maximum. A new value fills it in a short time. */
export class commonProgressBar extends BaseComponent {
  static settings: readonly string[] = ['fillTime', 'isShort'];

  /** Seconds in which a new value is reached. */
  fillTime = 0.3;
  /** Writes large numbers in short figures. */
  isShort = false;
  private most = 0;
  private value = 0;
  private part = 0;
  private motion: Tween<commonProgressBar> | undefined;

  /** Shows both at once. The value may exceed the maximum, and 0 of 0 is an empty bar. */
  init(value: number, maximum: number): void {
    this.motion?.stop();
    this.value = value;
    this.most = maximum;
    this.progress = this.target();
    this.write();
  }

  get maxValue(): number {
    return this.most;
  }
  set maxValue(value: number) {
    this.most = value;
    this.write();
    this.move();
  }

  get curValue(): number {
    return this.value;
  }
  set curValue(value: number) {
    this.value = value;
    this.write();
    this.move();
  }

  /** Empties the bar at once. */
  reset(): void {
    this.init(0, this.most);
  }

  /** 0 to 1, for tweens. */
  get progress(): number {
    return this.part;
  }
  set progress(value: number) {
    this.part = value;
    const bar = this.node.getComponent(ProgressBar);
    if (bar) bar.progress = value;
  }

  override onDestroy(): void {
    super.onDestroy();
    this.motion?.stop();
  }

  /** Either may be written first. */
  private move(): void {
    this.motion?.stop();
    const progress = this.target();
    if (progress === this.part) return;
    this.motion = tween<commonProgressBar>(this).to(this.fillTime, { progress }).start();
  }

  private target(): number {
    return this.most > 0 ? Mathf.clamp(this.value / this.most, 0, 1) : 0;
  }

  private write(): void {
    const label = this.node.find('barLabel')?.getComponent(Label);
    if (!label) return;
    const write = this.isShort ? NumberFormatUtils.formatNumStyle1 : String;
    label.string = `${write(this.value)}/${write(this.most)}`;
  }
}
