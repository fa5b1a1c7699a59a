import { ProgressBar } from '#engine/ui/ProgressBar';
import { BaseComponent } from '#extension/components/BaseComponent';

/** A progress bar with thresholds. Its sections have the same length, although their values differ. */
export class UnequalProgressBar extends BaseComponent {
  private thresholds: readonly number[] = [];
  private value = 0;
  maxValue = 0;

  get sections(): readonly number[] {
    return this.thresholds;
  }
  set sections(value: ArrayLike<number>) {
    this.thresholds = Array.from(value);
    this.maxValue = this.thresholds.at(-1) ?? 0;
    this.draw();
  }

  get curValue(): number {
    return this.value;
  }
  set curValue(value: number) {
    this.value = value;
    this.draw();
  }

  /** Length of the bar in design units, for placing labels. */
  get totalLength(): number {
    return this.node.getComponent(ProgressBar)?.totalLength || this.node.width;
  }

  private draw(): void {
    const bar = this.node.getComponent(ProgressBar);
    if (bar) bar.progress = partOfSections(this.thresholds, this.value);
  }
}

/** Progress of a value on a bar with equally long sections, 0 to 1. */
export function partOfSections(thresholds: readonly number[], value: number): number {
  let from = 0;
  for (const [index, to] of thresholds.entries()) {
    if (value < to)
      return (index + Math.max(0, value - from) / Math.max(to - from, 1e-9)) / thresholds.length;
    from = to;
  }
  return thresholds.length ? 1 : 0;
}
