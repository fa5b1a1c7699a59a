import { ProgressBar } from '#engine/ui/ProgressBar';
import { BaseComponent } from '#extension/components/BaseComponent';

/** A bar over thresholds: each section is equally long, whatever its span. */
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

  /** Design units, to place labels by. */
  get totalLength(): number {
    return this.node.getComponent(ProgressBar)?.totalLength || this.node.width;
  }

  private draw(): void {
    const bar = this.node.getComponent(ProgressBar);
    if (bar) bar.progress = partOfSections(this.thresholds, this.value);
  }
}

/** How much of a line of equal sections a value has passed, 0 to 1. */
export function partOfSections(thresholds: readonly number[], value: number): number {
  let from = 0;
  for (const [index, to] of thresholds.entries()) {
    if (value < to)
      return (index + Math.max(0, value - from) / Math.max(to - from, 1e-9)) / thresholds.length;
    from = to;
  }
  return thresholds.length ? 1 : 0;
}
