import { frame } from '#engine/scene/frame';
import { BaseComponent } from '#extension/components/BaseComponent';

/** The plain base of cells: takes a record and draws once before the next picture, however often it changes. */
export class BaseItemRender<T = unknown> extends BaseComponent {
  /** Its place in the list. */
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

  /** Asks for one drawing. A cell that is hidden draws when it shows. */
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
