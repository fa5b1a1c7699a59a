import { type Tween, tween } from '#engine/motion/Tween';
import { frame } from '#engine/scene/frame';
import { GameLabel } from '#extension/game/GameLabel';
import { EaseType } from '#runtime/EaseType';

/** Seconds in which a new value is reached. */
const COUNT_TIME = 0.4;

/** A number with texts around it. A new value is counted to, from the one that shows. */
export class MathLabel extends GameLabel {
  static override settings: readonly string[] = ['prefix', 'suffix'];

  private before = '';
  private after = '';
  /** The number to show in the end; nothing while a whole text shows. */
  private goal: number | undefined;
  private readonly counter = { shown: 0 };
  private counting: Tween | undefined;
  private startFrame = 0;

  get value(): number {
    return this.goal ?? 0;
  }
  set value(value: number) {
    if (value === this.goal) return;
    // With nothing to count from, it stands there at once.
    if (this.goal === undefined) this.setValue(value);
    else this.countTo(value, COUNT_TIME, EaseType.OutQuad);
  }

  get prefix(): string {
    return this.before;
  }
  set prefix(value: string) {
    this.before = value;
    this.showNumber();
  }

  /** Often a unit. With another one the numbers between would be wrong, so the count ends. */
  get suffix(): string {
    return this.after;
  }
  set suffix(value: string) {
    if (value === this.after) return;
    this.after = value;
    this.stop();
    this.showNumber();
  }

  /** The whole text. Writing it ends the number. */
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
    // A number written in this same frame is where to start, though nobody has seen it yet.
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

  /** Ends the count: the number it was on the way to shows. */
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
    super.string = this.before + number + this.after;
  }
}

function decimalsOf(number: number): number {
  const [, decimals = ''] = String(number).split('.');
  return Math.min(decimals.length, 4);
}
