import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import { applyBag, type ItemBag } from './itemBag';

/**
 * Stands on a child of a data-bound cell: `attachData` names the method of the cell that tells what the child
 * shows.
 */
export class ListItemRenderComponentHandler extends BaseComponent {
  static settings: readonly string[] = ['attachData'];
  attachData = '';
}

/**
 * Base of data-bound cells. Writing `data` asks each method that a child names and puts the returned record on
 * that child; nothing returned leaves the child as it is.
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

  /** After the list has bound the record. */
  onUpdateComponentDone(): void {}
}

/** A cell may stand in another one, which then tells it as a whole what to show. */
function cellAbove(node: Node): ListItemRenderComponent | undefined {
  for (let above = node.parent; above; above = above.parent) {
    const cell = above.getComponent(ListItemRenderComponent);
    if (cell) return cell;
  }
  return node.getComponent(ListItemRenderComponent);
}
