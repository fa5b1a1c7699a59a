import { frame } from '#engine/scene/frame';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Base of list cells: takes a record and redraws at most once per frame, however often it changes. */
export class BaseItemRender<T = unknown> extends BaseComponent {
  /** Index of its record in the list. */
  index = 0;
  private record!: T;
  private selected = false;
  private isStale = false;

  get data(): T {
    return this.record;
  }
  set data(value: T) {
    this.record = value;
    this.redraw();
  }

  get isSelect(): boolean {
    return this.selected;
  }
  set isSelect(value: boolean) {
    if (value === this.selected) return;
    this.selected = value;
    this.redraw();
  }

  /** Requests a redraw before the next frame. A hidden cell redraws when it shows. */
  redraw(): void {
    this.isStale = true;
    frame.contents.add(this);
  }

  refresh(): void {
    if (!this.isStale || !this.enabledInHierarchy) return;
    this.isStale = false;
    if (this.record !== undefined) this.dataChanged();
  }

  override onEnable(): void {
    super.onEnable();
    if (this.isStale) this.redraw();
  }

  /** Draws the record. */
  dataChanged(): void {}
}
