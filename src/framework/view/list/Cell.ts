import type { Component, ComponentClass } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import { ClassUtils } from '#runtime/ClassUtils';

/** Events on the node of a list or of a cell. */
export enum ListEvent {
  /** (index, selected): a cell was chosen. The list emits it again on its own node. */
  ListItemTouched = 'list-item-touched',
  /** [index, record, node]: a row of a scrolling list was tapped. Sent by the list component. */
  ItemTapped = 'item-touched',
  /** Every visible cell has been drawn. */
  ShowNodeUpdateFinish = 'list-show-finish',
}

declare module '#engine/scene/NodeEvents' {
  interface NodeEventMap {
    [ListEvent.ListItemTouched]: [index: number, selected: boolean];
    [ListEvent.ShowNodeUpdateFinish]: [];
  }
}

/** Members that a list sets or calls on the component of a cell, if they exist. */
export interface Cell<T = unknown> {
  data: T;
  index?: number;
  isSelect?: boolean;
  onUpdateComponentDone?(): void;
}

/** The class of the cells, or the name that it is registered under. */
export type CellClass = (abstract new () => Component & { data: unknown }) | string;

/** Finds the component that takes the record: of the class wanted, else the first that has `data`. */
export function cellOf(node: Node, type?: CellClass): (Component & Cell) | undefined {
  const wanted = typeof type === 'string' ? ClassUtils.getClassByName(type) : type;
  if (wanted) {
    const kind = wanted as ComponentClass;
    return (node.getComponent(kind) ?? node.addComponent(kind)) as Component & Cell;
  }
  return node.components.find((component) => 'data' in component) as (Component & Cell) | undefined;
}

/** Passes a record to a cell. */
export function fillCell(cell: Cell | undefined, index: number, record: unknown): void {
  if (!cell) return;
  cell.index = index;
  cell.data = record;
  cell.onUpdateComponentDone?.();
}
