import type { Point } from '#engine/math/geometry';
import { frame } from '#engine/scene/frame';
import { type Node, NodeEvent } from '#engine/scene/Node';
import { ScrollEvent, ScrollView } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';
import { CellFactory } from '#framework/view/list/CellFactory';
import { type DestinyStation, SummonerDestinyItem } from '../items/SummonerDestinyItem';
import { pathDepth, placeOnPath, STATIONS_PER_TURN, TURN_HEIGHT } from './destinyPath';

const [LIT_COLOR, DARK_COLOR] = ['#ffffff', '#aaaaaa'];
const DEGREES_PER_RADIAN = 180 / Math.PI;

/** A long winding path with a station at each bend. Only visible stations have nodes. */
export class SummonerDestinyList extends BaseComponent {
  static settings: readonly string[] = ['itemContent', 'item', 'pointContent', 'point'];

  /** Holds the stations; its origin is the top of the path. */
  itemContent!: Node;
  /** Makes the stations. */
  item = new CellFactory();
  /** Holds the lines between the stations. */
  pointContent!: Node;
  /** Makes the lines: bars that start at their anchor. */
  point = new CellFactory();
  private stations: DestinyStation[] = [];
  private readonly placed = new Map<number, Node>();
  /** Lines between neighbouring stations, by the index of the later one. */
  private readonly lines = new Map<number, Node>();
  private readonly idleItems: Node[] = [];
  private readonly idleLines: Node[] = [];

  get scrollView(): ScrollView {
    return this.node.getComponent(ScrollView) as ScrollView;
  }

  get dataProvider(): readonly DestinyStation[] {
    return this.stations;
  }
  set dataProvider(value: readonly DestinyStation[]) {
    this.stations = [...value];
    if (value.length) {
      this.scrollView.content.height = this.margin + pathDepth(value.length) + this.item.size[1] / 2;
    }
    for (const [index, node] of this.placed) this.fill(node, index);
    for (const [index, line] of this.lines) this.colour(line, index);
    this.redraw();
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, ScrollEvent.Scroll, this.redraw);
    this.hear(this.node, NodeEvent.SizeChanged, this.redraw);
    this.redraw();
  }

  /** Position of a station in `itemContent`; undefined for an invalid index. */
  getItemPos(index: number): Point | undefined {
    return this.stations[index] && placeOnPath(index);
  }

  /** Scrolls a station to the middle of the view, as far as the path's ends allow. With 0 seconds it jumps. */
  scrollToIndex(index: number, seconds = 0.3): void {
    const place = this.getItemPos(index);
    if (!place) return;
    this.scrollView.scrollToOffset(
      { x: 0, y: this.margin - place.y - this.scrollView.node.height / 2 },
      seconds,
    );
    this.redraw();
  }

  isItemShow(index: number): boolean {
    const place = this.getItemPos(index);
    if (!place) return false;
    const { top, height } = this.sight;
    const reach = this.item.size[1] / 2;
    return -place.y + reach > top && -place.y - reach < top + height;
  }

  updateItem(index: number, station: DestinyStation): void {
    if (!this.stations[index]) return;
    this.stations[index] = station;
    const node = this.placed.get(index);
    if (node) this.fill(node, index);
  }

  /** Places the visible nodes and removes the others; called at most once a frame. */
  refresh(): void {
    if (!this.enabledInHierarchy) return;
    const shown = new Set(this.inSight());
    for (const [index, node] of this.placed) if (!shown.has(index)) this.putAway(this.placed, index, node);
    for (const index of shown) if (!this.placed.has(index)) this.place(index);
    const drawn = new Set([...shown].flatMap((index) => [index, index + 1]));
    for (const [index, node] of this.lines) if (!drawn.has(index)) this.putAway(this.lines, index, node);
    for (const index of drawn) if (!this.lines.has(index)) this.draw(index);
  }

  private redraw(): void {
    frame.contents.add(this);
  }

  /** Height of the space above the path. */
  private get margin(): number {
    return -this.itemContent.y;
  }

  /** The visible part of the path, measured down from its top. */
  private get sight() {
    return { top: this.scrollView.contentPosition.y - this.margin, height: this.scrollView.node.height };
  }

  /** Indexes of the visible stations. Only turns of the path that reach into the view are checked. */
  private *inSight(): Generator<number> {
    const { top, height } = this.sight;
    const first = Math.max(0, Math.floor(top / TURN_HEIGHT) - 1) * STATIONS_PER_TURN;
    const last = Math.min(
      this.stations.length,
      Math.ceil((top + height) / TURN_HEIGHT + 1) * STATIONS_PER_TURN,
    );
    for (let index = first; index < last; index++) if (this.isItemShow(index)) yield index;
  }

  private place(index: number): void {
    const node = this.idleItems.pop() ?? this.item.make(this.itemContent);
    node.active = true;
    node.position = placeOnPath(index);
    this.placed.set(index, node);
    this.fill(node, index);
  }

  private fill(node: Node, index: number): void {
    const item = node.getComponent(SummonerDestinyItem);
    const station = this.stations[index];
    if (!item || !station) return;
    item.index = index;
    item.data = station;
  }

  private draw(index: number): void {
    if (index < 1 || !this.stations[index]) return;
    const line = this.idleLines.pop() ?? this.point.make(this.pointContent);
    line.active = true;
    const [from, to] = [placeOnPath(index), placeOnPath(index - 1)];
    line.position = from;
    line.width = Math.hypot(to.x - from.x, to.y - from.y);
    line.angle = Math.atan2(to.y - from.y, to.x - from.x) * DEGREES_PER_RADIAN;
    this.lines.set(index, line);
    this.colour(line, index);
  }

  /** The path is lit up to the next station. */
  private colour(line: Node, index: number): void {
    const station = this.stations[index];
    line.color = station?.actived || station?.selected ? LIT_COLOR : DARK_COLOR;
  }

  private putAway(nodes: Map<number, Node>, index: number, node: Node): void {
    nodes.delete(index);
    node.active = false;
    (nodes === this.placed ? this.idleItems : this.idleLines).push(node);
  }
}
