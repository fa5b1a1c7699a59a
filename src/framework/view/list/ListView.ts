import { TouchType } from '#engine/input/EventTouch';
import { Layout } from '#engine/layout/Layout';
import type { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import { ScrollView } from '#engine/ui/ScrollView';
import { ComponentListener } from '#extension/components/ComponentListener';
import { type Cell, type CellClass, fillCell, ListEvent } from './Cell';
import { CellFactory } from './CellFactory';

interface Row {
  node: Node;
  cell: (Component & Cell) | undefined;
}

/** Creates a cell for each record, so it suits short lists. The layout of its content places the cells. */
export class ListView extends ComponentListener<{
  [ListEvent.ListItemTouched]: [index: number, record: unknown, node: Node];
}> {
  static settings: readonly string[] = ['cells', 'content', 'emptyNode', 'maxCountPerProcess'];

  /** Parent of the cells, with their layout; by default the list's own node. */
  content: Node | undefined;
  emptyNode: Node | undefined;
  /** Maximum number of cells created in one frame; 0 creates all at once. */
  maxCountPerProcess = 0;
  private factory = new CellFactory();
  private records: ArrayLike<unknown> = [];
  private readonly rows: Row[] = [];
  private readonly selection = new Set<number>();
  private cancelNextBatch: (() => void) | undefined;

  /** The template node. */
  get item(): Node | undefined {
    return this.factory.item;
  }
  set item(value: Node | undefined) {
    this.factory.item = value;
  }

  /** Creates the cells. The setter stores a copy. */
  get cells(): CellFactory {
    return this.factory;
  }
  set cells(value: CellFactory) {
    this.factory = value.copy();
  }

  get layout(): Layout | undefined {
    return this.holder.getComponent(Layout);
  }

  get scrollView(): ScrollView | undefined {
    return this.node.getComponent(ScrollView);
  }

  setItemComponent(type: CellClass | undefined): void {
    this.factory.type = type;
    for (const { node } of this.rows.splice(0)) node.destroy();
    this.draw(0);
  }

  /** Shows these records, with none selected. */
  setData(records: ArrayLike<unknown> = []): void {
    this.selection.clear();
    this.records = records;
    this.draw(0);
  }

  /** The records. Setting it is the same as `setData`. */
  get dataProvider(): ArrayLike<unknown> {
    return this.records;
  }
  set dataProvider(value: ArrayLike<unknown> | undefined) {
    this.setData(value);
  }

  /** Replaces the records and keeps the selection. */
  replaceAll(records: ArrayLike<unknown>): void {
    this.records = records;
    this.draw(0);
  }

  updateItem(index: number, record: unknown): void {
    (this.records as unknown[])[index] = record;
    const row = this.rows[index];
    if (row) fillCell(row.cell, index, record);
  }

  /** Only another name for `updateItem`. */
  updateOneItem(index: number, record: unknown): void {
    this.updateItem(index, record);
  }

  setItemSelect(index: number, on: boolean): void {
    if (on) this.selection.add(index);
    else this.selection.delete(index);
    const cell = this.rows[index]?.cell;
    if (cell) cell.isSelect = on;
  }

  /** Selects one row and deselects all others; -1 selects none. */
  selectOnly(index: number): void {
    for (const other of [...this.selection]) if (other !== index) this.setItemSelect(other, false);
    if (index >= 0) this.setItemSelect(index, true);
  }

  /** The selected records in list order. */
  getSelectedData(): unknown[] {
    const chosen = [...this.selection].filter((index) => index < this.records.length);
    return chosen.sort((a, b) => a - b).map((index) => this.records[index]);
  }

  getItemByIndex(index: number): Node | undefined {
    return index < this.records.length ? this.rows[index]?.node : undefined;
  }

  override onDestroy(): void {
    super.onDestroy();
    this.factory.destroy();
  }

  private get holder(): Node {
    return this.content ?? this.node;
  }

  private draw(from: number): void {
    this.cancelNextBatch?.();
    this.cancelNextBatch = undefined;
    this.factory.begin(this.holder);
    const { records, rows } = this;
    const end = this.maxCountPerProcess
      ? Math.min(records.length, from + this.maxCountPerProcess)
      : records.length;
    for (let index = from; index < end; index++) {
      const row = rows[index] ?? this.makeRow(index);
      row.node.active = true;
      if (row.cell) row.cell.isSelect = this.selection.has(index);
      fillCell(row.cell, index, records[index]);
    }
    if (from === 0) for (let index = end; index < rows.length; index++) rows[index].node.active = false;
    if (end < records.length) this.cancelNextBatch = this.scheduleOnce(() => this.draw(end));
    if (this.emptyNode) this.emptyNode.active = !records.length;
  }

  private makeRow(index: number): Row {
    const node = this.factory.make(this.holder);
    const row = { node, cell: this.factory.cell(node) };
    this.rows[index] = row;
    node.on(TouchType.TOUCH_END, () => {
      this.dispatchEvent(ListEvent.ListItemTouched, index, this.records[index], node);
    });
    node.on(ListEvent.ListItemTouched, (chosen: number, selected: boolean) => {
      this.node.emit(ListEvent.ListItemTouched, chosen, selected);
    });
    return row;
  }
}
