import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { applyBag, type ItemBag } from './itemBag';

/**
 * Marks a child of a data-bound cell: `attachData` is the name of the cell's method that returns what the child shows.
 */
export class ListItemRenderComponentHandler extends BaseComponent {
  static settings: readonly string[] = ['attachData'];
  attachData = '';
}

/**
 * Base of data-bound cells. Setting `data` calls the method that each marked child names, and applies the returned
 * values to that child. If a method returns nothing, its child stays as it is.
 */
export class ListItemRenderComponent<T = unknown> extends BaseComponent {
  index = 0;
  isSelect = false;
  private record!: T;
  private bound: ListItemRenderComponentHandler[] | undefined;

  get data(): T {
    return this.record;
  }
  set data(value: T) {
    this.record = value;
    this.dataChanged();
  }

  dataChanged(): void {
    this.bound ??= this.node
      .getComponentsInChildren(ListItemRenderComponentHandler)
      .filter((handler) => cellAbove(handler.node) === this);
    const methods = this as unknown as Record<string, (() => ItemBag | undefined) | undefined>;
    for (const handler of this.bound) {
      const method = methods[handler.attachData];
      if (typeof method !== 'function') {
        this.logWarning(
          `${this.constructor.name} has no method "${handler.attachData}" for "${handler.node.name}"`,
        );
        continue;
      }
      const bag = method.call(this);
      if (bag) applyBag(handler.node, bag);
    }
  }

  /** Called after the list has set the record. */
  onUpdateComponentDone(): void {}
}

/** The cell that fills a node: its nearest ancestor, so that a nested cell is filled as a whole by the outer one. */
function cellAbove(node: Node): ListItemRenderComponent | undefined {
  for (let above = node.parent; above; above = above.parent) {
    const cell = above.getComponent(ListItemRenderComponent);
    if (cell) return cell;
  }
  return node.getComponent(ListItemRenderComponent);
}
