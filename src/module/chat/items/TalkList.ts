import { frame } from '#engine/scene/frame';
import { type Node, NodeEvent } from '#engine/scene/Node';
import { ScrollEvent, ScrollView } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';
import { CellFactory } from '#framework/view/list/CellFactory';
import { FormerRows, type RowPlace } from '#framework/view/list/FormerRows';
import type { ChatEntry } from '../ChatEntry';
import { talkSize } from '../talkSize';
import { GuildChatItemComp } from './GuildChatItemComp';

/** Space above the first message, for the hint about older ones. */
const TOP_MARGIN = 52;
/** Distance from the end within which the list counts as scrolled to the bottom. */
const BOTTOM_TOLERANCE = 4;
/** Rows are built this far outside the visible area. */
const OVERSCAN = 200;
const FOLLOW_TIME = 0.2;
/** Seconds until a list that a touch has stopped scrolls on, so that it rests during a tap. */
const RESUME_DELAY = 0.3;

/**
 * The messages of a channel, the newest at the bottom. Only rows near the visible area are built. When messages come
 * or go, those being read stay in place; a list at the bottom follows new messages.
 */
export class TalkList extends BaseComponent {
  static settings: readonly string[] = ['cells'];

  private factory = new CellFactory();
  private entries: readonly ChatEntry[] = [];
  /** Distance from the content's top to each message; the last entry is the content's height. */
  private tops: number[] = [TOP_MARGIN];
  private readonly rows = new Map<ChatEntry, Node>();
  private readonly spare: Node[] = [];
  private readonly former = new FormerRows(() => this.rowPlaces);
  private following = true;
  /** The list scrolls down by itself, so its position doesn't tell what the player wants to read. */
  private isAutoScrolling = false;

  get cells(): CellFactory {
    return this.factory;
  }
  set cells(value: CellFactory) {
    this.factory = value.copy();
  }

  /** Whether the list is at the bottom and follows new messages. */
  get isFollowing(): boolean {
    return this.following;
  }

  get view(): ScrollView {
    return this.node.getComponent(ScrollView) as ScrollView;
  }

  /** Shows another channel, starting at its newest message. */
  open(entries: ArrayLike<ChatEntry>): void {
    this.show([]);
    this.show(entries);
    this.goToBottom();
    this.former.forget();
  }

  /** Replaces the messages, sorted by time. What is being read stays in place. */
  show(entries: ArrayLike<ChatEntry>): void {
    this.former.remember();
    const firstVisible = this.findFirstVisible();
    this.entries = Array.from(entries);
    const tops = [TOP_MARGIN];
    for (const entry of this.entries) tops.push(tops[tops.length - 1] + talkSize(entry).height);
    this.tops = tops;
    const place = firstVisible ? this.entries.indexOf(firstVisible.entry) : -1;
    const shift = firstVisible && place >= 0 ? tops[place] - firstVisible.top : 0;
    // The view can't scroll beyond its content, which therefore has to be long enough at each step.
    if (shift < 0) this.view.keepPlace(shift);
    this.view.content.setSize(this.node.width, tops[tops.length - 1]);
    if (shift > 0) this.view.keepPlace(shift);
    for (const [entry, row] of this.rows) this.put(entry, row);
    if (this.following) this.goToBottom(firstVisible ? FOLLOW_TIME : 0);
    this.scheduleRefresh();
  }

  /** Scrolls to the newest message; 0 seconds jumps. */
  goToBottom(seconds = 0): void {
    this.isAutoScrolling = true;
    this.view.scrollToBottom(seconds);
    this.isAutoScrolling = this.view.isMoving;
    this.following = true;
  }

  override onLoad(): void {
    super.onLoad();
    this.view.keyOf = (target) =>
      [...this.rows].find(([, row]) => row === target || row.isAncestorOf(target))?.[0];
    this.node.aimRule = (at) => this.former.aim(at);
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, ScrollEvent.Start, () => {
      this.isAutoScrolling = false;
    });
    this.hear(this.node, ScrollEvent.Scroll, this.onScroll);
    this.hear(this.node, ScrollEvent.End, this.onScrollEnd);
    this.hear(this.node, NodeEvent.SizeChanged, this.onResize);
    this.scheduleRefresh();
  }

  override onDestroy(): void {
    super.onDestroy();
    this.factory.destroy();
    for (const row of this.spare) row.destroy();
  }

  /** Builds the rows that have come into view, and reuses those that have left it. */
  refresh(): void {
    if (!this.enabledInHierarchy) return;
    const { y } = this.view.getScrollOffset();
    const [top, bottom] = [y - OVERSCAN, y + this.node.height + OVERSCAN];
    const first = this.placeAt(top);
    const wanted: ChatEntry[] = [];
    for (let i = first; i < this.entries.length && this.tops[i] < bottom; i++) wanted.push(this.entries[i]);
    const isWanted = new Set(wanted);
    for (const [entry, row] of this.rows) {
      if (isWanted.has(entry)) continue;
      this.rows.delete(entry);
      row.active = false;
      this.spare.push(row);
    }
    for (const [i, entry] of wanted.entries()) {
      if (!this.rows.has(entry)) this.build(entry, first + i);
    }
  }

  private build(entry: ChatEntry, place: number): void {
    const row = this.spare.pop() ?? this.factory.make(this.view.content);
    this.rows.set(entry, row);
    row.active = true;
    row.y = -this.tops[place];
    const cell = row.getComponent(GuildChatItemComp);
    if (cell) cell.data = { chatData: entry };
  }

  private put(entry: ChatEntry, row: Node): void {
    const place = this.entries.indexOf(entry);
    if (place >= 0) row.y = -this.tops[place];
  }

  /** The places of the built rows on the screen. */
  private get rowPlaces(): RowPlace[] {
    return [...this.rows].map(([entry, row]) => {
      const { height } = talkSize(entry);
      return { key: entry, center: row.toWorld({ x: 0, y: -height / 2 }), width: row.width, height };
    });
  }

  /** The first visible message, and its distance from the content's top. */
  private findFirstVisible(): { entry: ChatEntry; top: number } | undefined {
    const place = this.placeAt(this.view.getScrollOffset().y);
    const entry = this.entries[Math.min(place, this.entries.length - 1)];
    return entry && { entry, top: this.tops[Math.min(place, this.entries.length - 1)] };
  }

  /** Index of the first message that ends below `height`, measured from the content's top. */
  private placeAt(height: number): number {
    let [low, high] = [0, this.entries.length];
    while (low < high) {
      const middle = (low + high) >> 1;
      if (this.tops[middle + 1] > height) high = middle;
      else low = middle + 1;
    }
    return low;
  }

  private onScroll(): void {
    if (this.view.isDragging) this.following = this.isAtBottom;
    this.scheduleRefresh();
  }

  private onScrollEnd(): void {
    if (!this.isAutoScrolling) this.following = this.isAtBottom;
    else if (!this.view.isMoving) {
      this.isAutoScrolling = false;
      // A touch may have stopped the list on its way to the newest message.
      this.timers.after(RESUME_DELAY, this.follow);
    }
  }

  private get isAtBottom(): boolean {
    return this.view.getScrollOffset().y >= this.view.getMaxScrollOffset().y - BOTTOM_TOLERANCE;
  }

  private follow(): void {
    if (!this.following || this.isAtBottom || this.view.isMoving) return;
    this.former.remember();
    this.goToBottom(FOLLOW_TIME);
  }

  /** The on-screen keyboard may make the list smaller. */
  private onResize(): void {
    if (this.following) this.goToBottom();
    this.scheduleRefresh();
  }

  private scheduleRefresh(): void {
    frame.contents.add(this);
  }
}
