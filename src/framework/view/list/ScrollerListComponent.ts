import { TouchType } from '#engine/input/EventTouch';
import type { Point } from '#engine/math/geometry';
import type { Component } from '#engine/scene/Component';
import { frame } from '#engine/scene/frame';
import { type Node, NodeEvent } from '#engine/scene/Node';
import { ScrollEvent, ScrollView } from '#engine/ui/ScrollView';
import { GameButton } from '#extension/game/GameButton';
import type { EventHandler } from '#runtime/Listener';
import { Mathf } from '#runtime/Mathf';
import { type Cell, type CellClass, fillCell, ListEvent } from './Cell';
import { CellFactory } from './CellFactory';
import { FormerRows, type RowPlace } from './FormerRows';
import { GridPlaces } from './gridPlaces';
import { UIAnimationScale } from './UIAnimationScale';

type Rows = ArrayLike<unknown>;

interface Shown {
  node: Node;
  cell: (Component & Cell) | undefined;
  index: number;
  record: unknown;
}

declare module '#extension/components/BtnEventType' {
  interface BtnEvents {
    [ListEvent.ItemTapped]: [index: number, record: unknown, node: Node];
  }
}

/** A list or grid of equally large cells. It builds only the visible ones and reuses them while scrolling. */
export class ScrollerListComponent extends GameButton {
  static override settings: readonly string[] = [
    'cells',
    'vertical',
    'spacingX',
    'spacingY',
    'paddingTop',
    'paddingBottom',
    'paddingLeft',
    'paddingRight',
    'lines',
    'tallest',
    'emptyNode',
    'animationInterval',
    'delayFrame',
  ];

  vertical = true;
  spacingX = 0;
  spacingY = 0;
  paddingTop = 0;
  paddingBottom = 0;
  paddingLeft = 0;
  paddingRight = 0;
  /** Number of lines that should fill the view: cells grow for it, up to the height `tallest`. 0 keeps their height. */
  lines = 0;
  tallest = 0;
  /** Shown while there are no rows. */
  emptyNode: Node | undefined;
  /** Seconds between the entry animations of two cells. */
  animationInterval = 0.03;
  /** Number of frames over which the visible cells are built; 0 builds them at once. */
  delayFrame = 0;
  /** Whether the entry animation has been played; set to false, it plays again with the next rows. */
  hasPlayAnimation = false;
  /** Index of the first visible row, or -1. */
  beginShowIndex = -1;
  /** One past the last completely visible row, or -1. */
  endShowIndex = -1;

  private factory = new CellFactory();
  private rows: Rows = [];
  private places: GridPlaces | undefined;
  private shown = new Map<number, Shown>();
  private spare: Shown[] = [];
  private selection = new Set<number>();
  private readonly former = new FormerRows(() => this.rowPlaces);
  /** Whether more visible cells are built in the next frame. */
  private isBuilding = false;
  /** Whether the event for drawn cells is about to be sent. */
  private isDrawing = false;
  /** Whether rows have changed since the visible cells were last built. */
  private isStale = true;
  /** Number of cells whose entry animation is running. */
  private entering = 0;
  /** Number of the current set of rows. Entry animations of earlier ones are ignored when they end. */
  private rowSet = 0;
  private onEntered: ((index: number, allDone: boolean) => void) | undefined;

  constructor() {
    super();
    // Only its cells react to touches: the list itself neither shrinks nor plays a sound.
    this.Scale = 1;
    this.PressSound = '';
    this.shakeEnable = false;
  }

  /** Creates the cells. The setter stores a copy. */
  get cells(): CellFactory {
    return this.factory;
  }
  set cells(value: CellFactory) {
    this.factory = value.copy();
  }

  setItemComponent(type: CellClass | undefined): void {
    this.factory.type = type;
    for (const entry of this.shown.values()) entry.node.destroy();
    for (const entry of this.spare) entry.node.destroy();
    this.shown.clear();
    this.spare = [];
    this.requestRebuild();
  }

  get scrollerView(): ScrollView {
    return this.node.getComponent(ScrollView) as ScrollView;
  }

  /**
   * Shows these rows from the first one on, with none selected and with the entry animation. With `keepPlace` it stays
   * where the player has scrolled to, and a row whose key was there before keeps its cell. With `isLoading`, for the rows
   * that are known until the answer comes, `emptyNode` stays hidden, as the list may turn out not to be empty.
   */
  setData(rows: Rows = [], { keepPlace = false, isLoading = false } = {}): void {
    if (keepPlace) this.exchangeRows(rows);
    else this.startWith(rows);
    if (isLoading && this.emptyNode) this.emptyNode.active = false;
  }

  /** The rows. Setting it is the same as `setData` without `keepPlace`. */
  get dataProvider(): Rows {
    return this.rows;
  }
  set dataProvider(value: Rows | undefined) {
    this.setData(value);
  }

  /** Only another name for `setData` with `keepPlace`. */
  replaceAll(rows: Rows): void {
    this.setData(rows, { keepPlace: true });
  }

  /** Removes the rows until new ones are loaded. */
  clearForLoading(): void {
    this.setData([], { isLoading: true });
  }

  /** Redraws one row. */
  updateItem(index: number, record: unknown): void {
    (this.rows as unknown[])[index] = record;
    const entry = this.shown.get(index);
    if (entry) this.fill(entry);
  }

  /** Only another name for `updateItem`. */
  updateOneItem(index: number, record: unknown): void {
    this.updateItem(index, record);
  }

  /** A row was tapped; the handler gets (list, [index, record, node]). */
  addItemTouchEvent(handler: EventHandler, owner?: unknown): void {
    this.addListener(ListEvent.ItemTapped, handler, owner);
  }

  removeItemTouchEvent(handler: EventHandler, owner?: unknown): void {
    this.removeListener(ListEvent.ItemTapped, handler, owner);
  }

  setItemSelect(index: number, on: boolean): void {
    if (on) this.selection.add(index);
    else this.selection.delete(index);
    const cell = this.shown.get(index)?.cell;
    if (cell) cell.isSelect = on;
  }

  /** Selects one row and deselects all others; -1 selects none. */
  selectOnly(index: number): void {
    for (const other of [...this.selection]) if (other !== index) this.setItemSelect(other, false);
    if (index >= 0) this.setItemSelect(index, true);
  }

  /** Scrolls until a row is first in view, or to the end of the list. With 0 seconds it jumps there. */
  scrollToIndex(index: number, seconds = 0): void {
    if (!this.places) this.arrange();
    const { x, y } = this.places?.corner(Mathf.clamp(index, 0, this.rows.length - 1)) ?? {
      x: 0,
      y: 0,
    };
    this.scrollerView.scrollToOffset(
      this.vertical ? { x: 0, y: y - this.paddingTop } : { x: x - this.paddingLeft, y: 0 },
      seconds,
    );
    this.requestBuild();
  }

  /** The node of a row; undefined if it isn't built. */
  getItemByIndex(index: number): Node | undefined {
    return this.shown.get(index)?.node;
  }

  /** Position of a row in the content, even if it isn't built. */
  getItemPosition(index: number): Point {
    if (!this.places) this.arrange();
    const { cellWidth, cellHeight } = this.places?.shape ?? { cellWidth: 0, cellHeight: 0 };
    const { x, y } = this.places?.corner(index) ?? { x: 0, y: 0 };
    const { width, height, anchorX, anchorY } = this.scrollerView.content;
    return { x: x + cellWidth / 2 - width * anchorX, y: height * (1 - anchorY) - y - cellHeight / 2 };
  }

  /** The nodes of the built cells, in order. */
  get itemNodes(): Node[] {
    return [...this.shown.values()].sort((a, b) => a.index - b.index).map((entry) => entry.node);
  }

  /** The callback's second argument is true when the entry animation of the whole list has ended. */
  setItemOpenAniCompleteCallback(callback: ((index: number, allDone: boolean) => void) | undefined): void {
    this.onEntered = callback;
  }

  override onLoad(): void {
    super.onLoad();
    const view = this.scrollerView;
    if (!view) return;
    const keyOfTarget = (target: Node) => {
      const entry = [...this.shown.values()].find(({ node }) => node === target || node.isAncestorOf(target));
      return keyOf(entry?.record);
    };
    Object.assign(view, { vertical: this.vertical, horizontal: !this.vertical, keyOf: keyOfTarget });
    // After a tap that removes a row, the next tap at its place is meant for the row that has moved there.
    this.node.aimRule = (at) => this.former.aim(at, view.tappedKey);
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, ScrollEvent.Scroll, this.requestBuild);
    this.hear(this.node, NodeEvent.SizeChanged, this.onResize);
    this.arrange();
    this.requestRebuild();
  }

  override onDestroy(): void {
    super.onDestroy();
    this.factory.destroy();
    for (const entry of this.spare) entry.node.destroy();
    this.spare = [];
  }

  /** Builds the visible cells at once, for callers that can't wait for the next frame. */
  refresh(): void {
    if (this.enabledInHierarchy) this.build();
  }

  private startWith(rows: Rows): void {
    this.rows = rows;
    this.former.forget();
    this.selection.clear();
    this.hasPlayAnimation = false;
    this.beginEntry();
    this.prepare();
    if (this.scrollerView) this.scrollerView.contentPosition = { x: 0, y: 0 };
    this.requestRebuild();
  }

  private exchangeRows(rows: Rows): void {
    if (!this.hasPlayAnimation) this.beginEntry();
    const keys = new Map<unknown, number>();
    for (let i = 0; i < rows.length; i++) {
      const key = keyOf(rows[i]);
      if (key !== undefined) keys.set(key, i);
    }
    const old = [...this.shown.values()];
    this.former.remember();
    this.rows = rows;
    this.prepare();
    this.shown.clear();
    for (const entry of old) {
      const key = keyOf(entry.record);
      const index = key === undefined ? entry.index : (keys.get(key) ?? -1);
      if (index < 0 || index >= rows.length || this.shown.has(index)) this.putAway(entry);
      else {
        entry.index = index;
        this.shown.set(index, entry);
        this.fill(entry);
        this.put(entry);
      }
    }
    this.requestRebuild();
  }

  /** The places of the built rows on the screen. */
  private get rowPlaces(): RowPlace[] {
    const { cellWidth: width = 0, cellHeight: height = 0 } = this.places?.shape ?? {};
    return [...this.shown.values()].map(({ record, index }) => {
      const center = this.scrollerView.content.toWorld(this.getItemPosition(index));
      return { key: keyOf(record), center, width, height };
    });
  }

  private onResize(): void {
    this.arrange();
    for (const entry of this.shown.values()) this.put(entry);
    this.requestRebuild();
  }

  /** Requests that the visible cells are built before the next frame. */
  private requestBuild(): void {
    frame.contents.add(this);
  }

  private requestRebuild(): void {
    this.isStale = true;
    this.requestBuild();
  }

  private prepare(): void {
    const content = this.scrollerView?.content;
    if (content) this.factory.begin(content);
    this.arrange();
    if (this.emptyNode) this.emptyNode.active = !this.rows.length;
  }

  private arrange(): void {
    const view = this.scrollerView;
    if (!view?.content) return;
    const { node } = this;
    const [cellWidth, minHeight] = this.factory.size;
    const cellHeight = this.lines ? this.grownHeight(minHeight) : minHeight;
    this.places = new GridPlaces(
      {
        vertical: this.vertical,
        viewWidth: node.width,
        viewHeight: node.height,
        cellWidth,
        cellHeight,
        gapX: this.spacingX,
        gapY: this.spacingY,
        top: this.paddingTop,
        bottom: this.paddingBottom,
        left: this.paddingLeft,
        right: this.paddingRight,
      },
      this.rows.length,
    );
    if (this.vertical) view.content.setSize(node.width, this.places.length);
    else view.content.setSize(this.places.length, node.height);
  }

  /** Height of a cell if `lines` of them fill the view, within its limits. */
  private grownHeight(minHeight: number): number {
    const room = this.node.height - this.paddingTop - this.paddingBottom + this.spacingY;
    return Mathf.clamp(room / this.lines - this.spacingY, minHeight, this.tallest);
  }

  private build(): void {
    const { places, shown } = this;
    if (!places) return;
    const offset = this.scrollerView.getScrollOffset();
    const scrolled = this.vertical ? offset.y : -offset.x;
    const [first, end] = places.range(scrolled);
    const begin = first < end ? first : -1;
    this.endShowIndex = begin < 0 ? -1 : Math.max(first, places.endInView(scrolled));
    if (!this.isStale && begin === this.beginShowIndex && shown.size === end - first) return;
    this.beginShowIndex = begin;
    this.isStale = false;
    for (const entry of [...shown.values()]) {
      if (entry.index < first || entry.index >= end) this.putAway(entry);
    }
    const maxNew = this.delayFrame > 0 ? Math.ceil((end - first) / this.delayFrame) : end - first;
    const made: Shown[] = [];
    for (let index = first; index < end && made.length < maxNew; index++) {
      if (!shown.has(index)) made.push(this.showRow(index));
    }
    this.isBuilding = shown.size < end - first;
    if (this.isBuilding) this.scheduleOnce(() => this.requestRebuild());
    else this.announceDrawn();
    if (!this.hasPlayAnimation) this.enter(made, first);
    if (made.length && !this.isBuilding) this.hasPlayAnimation = true;
  }

  private showRow(index: number): Shown {
    const entry = this.takeSpare(index) ?? this.makeEntry();
    entry.index = index;
    this.shown.set(index, entry);
    this.put(entry);
    entry.node.active = true;
    this.fill(entry);
    return entry;
  }

  /**
   * Prefers the cell that has shown the row last: a finger may rest on it while the same rows are drawn anew. Rows without
   * a key are the same if their index is.
   */
  private takeSpare(index: number): Shown | undefined {
    const { spare, rows } = this;
    const key = keyOf(rows[index]);
    const last = spare.findIndex(
      (entry) => keyOf(entry.record) === key && (key !== undefined || entry.index === index),
    );
    return last < 0 ? spare.pop() : spare.splice(last, 1)[0];
  }

  /** Sends the event for drawn cells later, because cells draw at the end of this frame or in the next one. */
  private announceDrawn(): void {
    if (this.isDrawing) return;
    this.isDrawing = true;
    this.scheduleOnce(() => {
      this.isDrawing = false;
      this.node.emit(ListEvent.ShowNodeUpdateFinish, this);
    });
  }

  /** Removes all cells, so that the entry animation plays for each of them. */
  private beginEntry(): void {
    this.rowSet++;
    this.entering = 0;
    for (const entry of [...this.shown.values()]) this.putAway(entry);
  }

  /** Plays the entry animations of new cells, one after another. */
  private enter(made: readonly Shown[], first: number): void {
    const { rowSet } = this;
    this.entering += made.length;
    for (const { node, index } of made) {
      if (rowSet !== this.rowSet) return;
      const done = () => {
        if (rowSet !== this.rowSet) return;
        this.entering--;
        this.onEntered?.(index, !this.entering && !this.isBuilding);
      };
      const motion = node.getComponent(UIAnimationScale);
      if (motion) motion.play((index - first) * this.animationInterval, done);
      else done();
    }
  }

  private makeEntry(): Shown {
    const node = this.factory.make(this.scrollerView.content);
    const entry: Shown = { node, cell: this.factory.cell(node), index: -1, record: undefined };
    node.on(TouchType.TOUCH_END, () =>
      this.dispatchEvent(ListEvent.ItemTapped, entry.index, entry.record, node),
    );
    node.on(ListEvent.ListItemTouched, (index: number, selected: boolean) =>
      this.node.emit(ListEvent.ListItemTouched, index, selected),
    );
    return entry;
  }

  private fill(entry: Shown): void {
    entry.record = this.rows[entry.index];
    if (entry.cell) entry.cell.isSelect = this.selection.has(entry.index);
    fillCell(entry.cell, entry.index, entry.record);
  }

  private put(entry: Shown): void {
    const { node } = entry;
    const center = this.getItemPosition(entry.index);
    const { cellWidth: width, cellHeight: height } = (this.places as GridPlaces).shape;
    if (this.lines) node.height = height;
    node.setPosition(center.x + (node.anchorX - 0.5) * width, center.y + (node.anchorY - 0.5) * height);
  }

  private putAway(entry: Shown): void {
    if (this.shown.get(entry.index) === entry) this.shown.delete(entry.index);
    entry.node.active = false;
    this.spare.push(entry);
  }
}

/**
 * A record may have a key that identifies its row when records are replaced. Lists whose rows move after a tap need
 * one, so that quick taps reach the rows that the player means.
 */
function keyOf(record: unknown): unknown {
  return (record as { alterOptiId?: unknown } | undefined)?.alterOptiId ?? messageKeys.get(record as object);
}

/** Keys of the messages of `addKeys`. */
const messageKeys = new WeakMap<object, unknown>();

/**
 * Gives each message the key of its row, for lists whose records are messages from the server. These stay as they are, since
 * stores hold them, too.
 */
export function addKeys<M extends object>(messages: Iterable<M>, rowKey: (message: M) => unknown): M[] {
  return Array.from(messages, (message) => {
    messageKeys.set(message, rowKey(message));
    return message;
  });
}
