import { frame } from '#engine/scene/frame';
import { type Node, NodeEvent } from '#engine/scene/Node';
import { ScrollEvent, ScrollView } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';
import { CellFactory } from '#framework/view/list/CellFactory';
import type { ChatEntry } from '../ChatEntry';
import { talkSize } from '../talkSize';
import { GuildChatItemComp } from './GuildChatItemComp';

/** Free above the first message; the words about older ones stand there. */
const HEAD_ROOM = 52;
/** Nearer to the foot than this is at the foot. */
const SLACK = 4;
/** Rows are built so far beyond what shows. */
const AHEAD = 200;
const FOLLOW_TIME = 0.2;

/**
 * The messages of a channel, the newest at the foot. However many there are, only those in sight are built. Whatever
 * comes or goes above and below, what is being read stays where it is; who stands at the foot follows.
 */
export class TalkList extends BaseComponent {
  static settings: readonly string[] = ['cells'];

  private factory = new CellFactory();
  private entries: readonly ChatEntry[] = [];
  /** How far each message lies below the first one's upper edge; the last number is where all end. */
  private tops: number[] = [HEAD_ROOM];
  private readonly rows = new Map<ChatEntry, Node>();
  private readonly spare: Node[] = [];
  private following = true;
  /** A movement to the foot is under way: it tells nothing of what the reader wants. */
  private isLed = false;

  get cells(): CellFactory {
    return this.factory;
  }
  set cells(value: CellFactory) {
    this.factory = value.copy();
  }

  /** Whether the reader stands at the foot and goes on with what comes. */
  get isFollowing(): boolean {
    return this.following;
  }

  get view(): ScrollView {
    return this.node.getComponent(ScrollView) as ScrollView;
  }

  /** Another channel, from its newest message on. */
  open(entries: ArrayLike<ChatEntry>): void {
    this.show([]);
    this.show(entries);
    this.goToFoot();
  }

  /** The messages as they are now, in their order. */
  show(entries: ArrayLike<ChatEntry>): void {
    const before = this.inSight();
    this.entries = Array.from(entries);
    const tops = [HEAD_ROOM];
    for (const entry of this.entries) tops.push(tops[tops.length - 1] + talkSize(entry).height);
    this.tops = tops;
    const place = before ? this.entries.indexOf(before.entry) : -1;
    const grown = before && place >= 0 ? tops[place] - before.top : 0;
    // The view never looks beyond its content, so that has to be long enough at each moment.
    if (grown < 0) this.view.keepPlace(grown);
    this.view.content.setSize(this.node.width, tops[tops.length - 1]);
    if (grown > 0) this.view.keepPlace(grown);
    for (const [entry, row] of this.rows) this.put(entry, row);
    if (this.following) this.goToFoot(before ? FOLLOW_TIME : 0);
    this.touch();
  }

  /** The newest message; 0 seconds jumps. */
  goToFoot(seconds = 0): void {
    this.isLed = true;
    this.view.scrollToBottom(seconds);
    this.isLed = this.view.isMoving;
    this.following = true;
  }

  override onEnable(): void {
    super.onEnable();
    this.hear(this.node, ScrollEvent.Start, () => {
      this.isLed = false;
    });
    this.hear(this.node, ScrollEvent.Scroll, this.onScroll);
    this.hear(this.node, ScrollEvent.End, this.onScrollEnd);
    this.hear(this.node, NodeEvent.SizeChanged, this.onResize);
    this.touch();
  }

  override onDestroy(): void {
    super.onDestroy();
    this.factory.destroy();
    for (const row of this.spare) row.destroy();
  }

  /** Builds what has come into sight. */
  refresh(): void {
    if (!this.enabledInHierarchy) return;
    const { y } = this.view.getScrollOffset();
    const [top, foot] = [y - AHEAD, y + this.node.height + AHEAD];
    const first = this.placeAt(top);
    const wanted: ChatEntry[] = [];
    for (let i = first; i < this.entries.length && this.tops[i] < foot; i++) wanted.push(this.entries[i]);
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

  /** The first message that reaches below the upper edge, and how far it lies from the start. */
  private inSight(): { entry: ChatEntry; top: number } | undefined {
    const place = this.placeAt(this.view.getScrollOffset().y);
    const entry = this.entries[Math.min(place, this.entries.length - 1)];
    return entry && { entry, top: this.tops[Math.min(place, this.entries.length - 1)] };
  }

  /** The place of the first message that ends below a height. */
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
    if (this.view.isDragging) this.following = this.isAtFoot;
    this.touch();
  }

  private onScrollEnd(): void {
    if (!this.isLed) this.following = this.isAtFoot;
    else if (!this.view.isMoving) this.isLed = false;
  }

  private get isAtFoot(): boolean {
    return this.view.getScrollOffset().y >= this.view.getMaxScrollOffset().y - SLACK;
  }

  /** The keyboard may take a part of the room. */
  private onResize(): void {
    if (this.following) this.goToFoot();
    this.touch();
  }

  private touch(): void {
    frame.contents.add(this);
  }
}
