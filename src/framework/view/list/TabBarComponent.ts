import type { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';
import type { Cell } from './Cell';
import { CellFactory } from './CellFactory';

/** Data of a tab. Callers may add fields of their own. */
export interface TabEntry {
  /** Id that the callback receives: any number, not the position in the bar. */
  index: number;
  isSelected?: boolean;
  text?: string;
}

/** The cell of a tab: draws its entry and calls the bar back when it is tapped. */
export interface TabCell extends Cell<TabEntry> {
  onClickCallbackFromTabBar: ((index: number) => void) | undefined;
}

/** Clones one tab for each entry and keeps one of them selected. */
export class TabBarComponent<E extends TabEntry = TabEntry> extends BaseComponent {
  /** `currentIndex` while no tab is selected. */
  static readonly NONE = -999;
  static settings: readonly string[] = ['cells', 'canDisselect', 'defaultSelectNone'];

  /** Whether a tap on the selected tab clears the selection. */
  canDisselect = false;
  /** Whether the bar starts without a selection. */
  defaultSelectNone = false;
  /** Called after a tap and by `setIndex`, even if the tab was selected before. */
  onItemSelectCallback: ((index: number, entry: E | undefined) => void) | undefined;
  private factory = new CellFactory();
  private entries: E[] = [];
  private readonly tabs: { node: Node; cell: (Component & TabCell) | undefined }[] = [];
  private selected: number | undefined;

  /** Creates the tabs. The setter stores a copy. */
  get cells(): CellFactory {
    return this.factory;
  }
  set cells(value: CellFactory) {
    this.factory = value.copy();
  }

  /** `index` of the selected entry. May be set before the entries; the setter doesn't run the callback. */
  get currentIndex(): number {
    return this.selected ?? TabBarComponent.NONE;
  }
  set currentIndex(value: number) {
    this.selected = value;
    this.draw();
  }

  setData(entries: Iterable<E>): void {
    this.entries = [...entries];
    const known = this.entries.some((entry) => entry.index === this.selected);
    if (this.selected === undefined || (!known && this.selected !== TabBarComponent.NONE)) {
      const first = this.entries.find((entry) => entry.isSelected) ?? this.entries[0];
      this.selected = this.defaultSelectNone || !first ? TabBarComponent.NONE : first.index;
    }
    this.draw();
  }

  /** Selects the entry with this `index` and runs the callback. */
  setIndex(index: number, _force?: boolean): void {
    this.selected = index;
    this.draw();
    this.onItemSelectCallback?.(
      index,
      this.entries.find((entry) => entry.index === index),
    );
  }

  override onDestroy(): void {
    super.onDestroy();
    this.factory.destroy();
  }

  private draw(): void {
    this.factory.begin(this.node);
    this.entries.forEach((entry, place) => {
      this.tabs[place] ??= this.makeTab();
      const { node, cell } = this.tabs[place];
      node.active = true;
      entry.isSelected = entry.index === this.selected;
      if (!cell) return;
      cell.onClickCallbackFromTabBar = (index) => this.handleTap(index);
      cell.data = entry;
    });
    for (const { node } of this.tabs.slice(this.entries.length)) node.active = false;
  }

  private makeTab() {
    const node = this.factory.make(this.node);
    return { node, cell: this.factory.cell(node) as (Component & TabCell) | undefined };
  }

  private handleTap(index: number): void {
    if (!this.enabled) return;
    this.setIndex(this.canDisselect && index === this.selected ? TabBarComponent.NONE : index);
  }
}
