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
import { GridPlaces } from './gridPlaces';
import { UIAnimationScale } from './UIAnimationScale';

type Rows = ArrayLike<unknown>;

interface Shown {
  node: Node;
  cell: (Component & Cell) | undefined;
  index: number;
  record: unknown;
}

declare module '#extension/game/GameButton' {
  interface BtnEvents {
    [ListEvent.ItemTapped]: [index: number, record: unknown, node: Node];
  }
}

/** A list or grid of equal cells that builds only those in sight and reuses them while it scrolls. */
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
  /** Cells grow up to `tallest`, so that this many lines of them fill the view. */
  lines = 0;
  tallest = 0;
  /** Shown while there are no rows. */
  emptyNode: Node | undefined;
  /** Seconds between the entries of two cells. */
  animationInterval = 0.03;
  /** Frames over which the cells in sight are built; 0 builds them at once. */
  delayFrame = 0;
  /** Whether the entry animation has been played; set to false, it plays again with the next rows. */
  hasPlayAnimation = false;
  /** The visible range, -1 when there is none. The end reaches the number of rows with the last one in view. */
  beginShowIndex = -1;
  endShowIndex = -1;

  private factory = new CellFactory();
  private rows: Rows = [];
  private places: GridPlaces | undefined;
  private shown = new Map<number, Shown>();
  private spare: Shown[] = [];
  private selection = new Set<number>();
  /** Whether more of the cells in sight come in the next frame. */
  private isBuilding = false;
  /** Whether listeners wait to hear that the cells are drawn. */
  private isDrawing = false;
  /** Whether rows have changed since the last look at what is in sight. */
  private isStale = true;
  /** Cells that grow into their places, and the set of rows that they belong to. */
  private entering = 0;
  private rowSet = 0;
  private onEntered: ((index: number, allDone: boolean) => void) | undefined;

  constructor() {
    super();
    // It is pressed through its cells; the list itself neither shrinks nor clicks.
    this.Scale = 1;
    this.PressSound = '';
    this.shakeEnable = false;
  }

  /** The template of the cells. */
  get item(): Node | undefined {
    return this.factory.item;
  }
  set item(value: Node | undefined) {
    this.factory.item = value;
  }

  /** How the cells are made. Written, it is copied. */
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
    this.touchRows();
  }

  get scrollerView(): ScrollView {
    return this.node.getComponent(ScrollView) as ScrollView;
  }

  /** Laid out afresh, at the top, with the entry animation. */
  get dataProvider(): Rows {
    return this.rows;
  }
  set dataProvider(value: Rows | undefined) {
    this.rows = value ?? [];
    this.selection.clear();
    this.hasPlayAnimation = false;
    this.beginEntry();
    this.prepare();
    if (this.scrollerView) this.scrollerView.contentPosition = { x: 0, y: 0 };
    this.touchRows();
  }

  /** New rows in place; the scroll position stays. A row that keeps its key keeps its cell. */
  replaceAll(rows: Rows): void {
    if (!this.hasPlayAnimation) this.beginEntry();
    const keys = new Map<unknown, number>();
    for (let i = 0; i < rows.length; i++) {
      const key = keyOf(rows[i]);
      if (key !== undefined) keys.set(key, i);
    }
    const old = [...this.shown.values()];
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
    this.touchRows();
  }

  /** Redraws one row. */
  updateItem(index: number, record: unknown): void {
    (this.rows as unknown[])[index] = record;
    const entry = this.shown.get(index);
    if (entry) this.fill(entry);
  }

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

  /** Marks one row as the chosen one, and no other; -1 marks none. */
  selectOnly(index: number): void {
    for (const other of [...this.selection]) if (other !== index) this.setItemSelect(other, false);
    if (index >= 0) this.setItemSelect(index, true);
  }

  /** 0 seconds jumps. The last rows come to rest at the end of the list. */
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
    this.touch();
  }

  /** Nothing when the row is not built. */
  getItemByIndex(index: number): Node | undefined {
    return this.shown.get(index)?.node;
  }

  /** The place of a row in the content, also of one that is not built. */
  getItemPosition(index: number): Point {
    if (!this.places) this.arrange();
    const { cellWidth, cellHeight } = this.places?.shape ?? { cellWidth: 0, cellHeight: 0 };
    const { x, y } = this.places?.corner(index) ?? { x: 0, y: 0 };
    const { width, height, anchorX, anchorY } = this.scrollerView.content;
    return { x: x + cellWidth / 2 - width * anchorX, y: height * (1 - anchorY) - y - cellHeight / 2 };
  }

  /** The cells now on screen, in order. */
  get itemNodes(): Node[] {
    return [...this.shown.values()].sort((a, b) => a.index - b.index).map((entry) => entry.node);
  }

  /** The second argument is true when the entry animation of the whole list is over. */
  setItemOpenAniCompleteCallback(callback: ((index: number, allDone: boolean) => void) | undefined): void {
    this.onEntered = callback;
  }

  override onLoad(): void {
    super.onLoad();
    const view = this.scrollerView;
    if (view) Object.assign(view, { vertical: this.vertical, horizontal: !this.vertical });
  }

  override onEnable(): void {
    super.onEnable();
    this.node.on(ScrollEvent.Scroll, this.touch, this);
    this.node.on(NodeEvent.SizeChanged, this.onResize, this);
    this.arrange();
    this.touchRows();
  }

  override onDisable(): void {
    super.onDisable();
    this.node.off(ScrollEvent.Scroll, this.touch, this);
    this.node.off(NodeEvent.SizeChanged, this.onResize, this);
  }

  override onDestroy(): void {
    super.onDestroy();
    this.factory.destroy();
    for (const entry of this.spare) entry.node.destroy();
    this.spare = [];
  }

  /** Builds what is in sight now, for callers that can't wait for the next picture. */
  refresh(): void {
    if (this.enabledInHierarchy) this.build();
  }

  private onResize(): void {
    this.arrange();
    for (const entry of this.shown.values()) this.put(entry);
    this.touchRows();
  }

  /** Asks for a look at what is in sight, once before the next picture. */
  private touch(): void {
    frame.contents.add(this);
  }

  private touchRows(): void {
    this.isStale = true;
    this.touch();
  }

  private prepare(): void {
    const content = this.scrollerView?.content;
    if (content) this.factory.begin(content);
    this.arrange();
  }

  private arrange(): void {
    const view = this.scrollerView;
    if (!view?.content) return;
    const { node } = this;
    const [cellWidth, least] = this.factory.size;
    const cellHeight = this.lines ? this.grown(least) : least;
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
    if (this.emptyNode) this.emptyNode.active = !this.rows.length;
  }

  /** How high a cell may become in this view. */
  private grown(least: number): number {
    const room = this.node.height - this.paddingTop - this.paddingBottom + this.spacingY;
    return Mathf.clamp(room / this.lines - this.spacingY, least, this.tallest);
  }

  private build(): void {
    const { places, shown } = this;
    if (!places) return;
    const offset = this.scrollerView.getScrollOffset();
    const moved = this.vertical ? offset.y : -offset.x;
    const [first, end] = places.range(moved);
    const begin = first < end ? first : -1;
    this.endShowIndex = begin < 0 ? -1 : Math.max(first, places.endInView(moved));
    if (!this.isStale && begin === this.beginShowIndex && shown.size === end - first) return;
    this.beginShowIndex = begin;
    this.isStale = false;
    for (const entry of [...shown.values()]) {
      if (entry.index < first || entry.index >= end) this.putAway(entry);
    }
    const most = this.delayFrame > 0 ? Math.ceil((end - first) / this.delayFrame) : end - first;
    const made: Shown[] = [];
    for (let index = first; index < end && made.length < most; index++) {
      if (!shown.has(index)) made.push(this.showRow(index));
    }
    this.isBuilding = shown.size < end - first;
    if (this.isBuilding) this.scheduleOnce(() => this.touchRows());
    else this.announceDrawn();
    if (!this.hasPlayAnimation) this.enter(made, first);
    if (made.length && !this.isBuilding) this.hasPlayAnimation = true;
  }

  private showRow(index: number): Shown {
    const entry = this.spare.pop() ?? this.makeEntry();
    entry.index = index;
    this.shown.set(index, entry);
    this.put(entry);
    entry.node.active = true;
    this.fill(entry);
    return entry;
  }

  /** Cells draw at the end of this frame or in the next one: after that they all stand there. */
  private announceDrawn(): void {
    if (this.isDrawing) return;
    this.isDrawing = true;
    this.scheduleOnce(() => {
      this.isDrawing = false;
      this.node.emit(ListEvent.ShowNodeUpdateFinish, this);
    });
  }

  /** Puts all cells away, so that each of them enters anew. */
  private beginEntry(): void {
    this.rowSet++;
    this.entering = 0;
    for (const entry of [...this.shown.values()]) this.putAway(entry);
  }

  /** Lets new cells grow into their places, one after another. */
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

/** A record may carry a stable key of its row. */
function keyOf(record: unknown): unknown {
  return (record as { alterOptiId?: unknown } | undefined)?.alterOptiId;
}
