import { type Tween, tween } from '#engine/motion/Tween';
import { frame } from '#engine/scene/frame';
import { GameLabel } from '#extension/game/GameLabel';
import { EaseType } from '#runtime/EaseType';

/** Seconds in which the label counts to a new value. */
const COUNT_TIME = 0.4;

/** A number with a prefix and a suffix. It counts from the shown value to a new one. */
export class MathLabel extends GameLabel {
  static override settings: readonly string[] = ['prefix', 'suffix'];

  private prefixText = '';
  private suffixText = '';
  /** The final number; undefined while the label shows a plain text. */
  private goal: number | undefined;
  private readonly counter = { shown: 0 };
  private counting: Tween | undefined;
  private startFrame = 0;

  get value(): number {
    return this.goal ?? 0;
  }
  set value(value: number) {
    if (value === this.goal) return;
    // Shows the first number at once, as there is nothing to count from.
    if (this.goal === undefined) this.setValue(value);
    else this.countTo(value, COUNT_TIME, EaseType.OutQuad);
  }

  get prefix(): string {
    return this.prefixText;
  }
  set prefix(value: string) {
    this.prefixText = value;
    this.showNumber();
  }

  /** Often a unit. Changing it ends a running count, whose numbers would be wrong with another unit. */
  get suffix(): string {
    return this.suffixText;
  }
  set suffix(value: string) {
    if (value === this.suffixText) return;
    this.suffixText = value;
    this.stop();
    this.showNumber();
  }

  /** The whole text. Setting it replaces the number by a plain text. */
  override get string(): string {
    return super.string;
  }
  override set string(value: string) {
    this.stop();
    this.goal = undefined;
    super.string = value;
  }

  /** Shows a number without counting. */
  setValue(value: number): void {
    this.stop();
    this.goal = value;
    this.counter.shown = value;
    this.showNumber();
  }

  countTo(value: number, seconds: number, ease = EaseType.Linear): void {
    // Starts from a number that was set in this same frame, although it hasn't been drawn yet.
    if (this.startFrame === frame.count) this.stop();
    this.counting?.stop();
    this.goal = value;
    this.startFrame = frame.count;
    const onStep = () => this.showNumber();
    this.counting = tween(this.counter)
      .to(seconds, { shown: value }, { easing: ease, onStep })
      .call(() => this.stop())
      .start();
  }

  /** Ends a running count and shows its final number. */
  stop(): void {
    if (!this.counting) return;
    this.counting.stop();
    this.counting = undefined;
    this.counter.shown = this.value;
    this.showNumber();
  }

  override onDestroy(): void {
    this.stop();
    super.onDestroy();
  }

  protected override translate(): void {
    if (this.goal === undefined) super.translate();
  }

  private showNumber(): void {
    const { goal, counting } = this;
    if (goal === undefined) return;
    const number = counting ? this.counter.shown.toFixed(decimalsOf(goal)) : String(goal);
    super.string = this.prefixText + number + this.suffixText;
  }
}

function decimalsOf(number: number): number {
  const [, decimals = ''] = String(number).split('.');
  return Math.min(decimals.length, 4);
}
