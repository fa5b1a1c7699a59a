import { constNumber } from '#config/constants';
import { copyNode } from '#engine/prefab/copyNode';
import { type Node, NodeEvent } from '#engine/scene/Node';
import type { ScrollView } from '#engine/ui/ScrollView';
import { isMe } from '#module/player/isMe';
import { ChatChannel } from '#proxy/proto/ChatProto';
import { Timers } from '#runtime/Timers';
import type { ChatEntry } from '../ChatEntry';
import { ChatDataComponent } from './ChatDataComponent';
import { ChatItemType } from './ChatItemType';

/** Distance from the end of the list within which it follows new messages. */
const BOTTOM_TOLERANCE = 10;

/** Builds and reuses the cells of a chat list, with one template for each kind of message. */
export class ChatCells {
  private readonly templates = new Map<ChatItemType, Node>();
  private readonly spare = new Map<ChatItemType, Node[]>();
  /** The list must scroll to its end once the cells have their heights. */
  private mustScrollDown = false;
  private readonly timers = new Timers(this);
  /** Maximum scroll offset before the last change of size. */
  private lastMaxOffset = 0;

  /** Removes the templates from the list. */
  constructor(
    private readonly view: ScrollView,
    templates: readonly (readonly [ChatItemType, Node | undefined])[],
    /** Difference between the usual width of a list and this one's. */
    private readonly missingWidth = 0,
  ) {
    for (const [type, node] of templates) {
      node?.removeFromParent();
      if (node) this.templates.set(type, node);
    }
    view.content.on(NodeEvent.SizeChanged, this.onGrown, this);
  }

  /** The entry of the last cell. */
  get last(): ChatEntry | undefined {
    return this.view.content.children.at(-1)?.getComponent(ChatDataComponent)?.data;
  }

  fill(entries: Iterable<ChatEntry>): void {
    this.view.scrollToTop();
    this.clear();
    for (const entry of entries) this.append(entry);
    this.mustScrollDown = true;
  }

  /** Appends messages; a list that shows its end scrolls on to them. A full list drops its oldest cell. */
  add(...entries: readonly ChatEntry[]): void {
    const { y } = this.view.getScrollOffset();
    this.mustScrollDown ||= y !== 0 && Math.abs(y - this.view.getMaxScrollOffset().y) <= BOTTOM_TOLERANCE;
    const { children } = this.view.content;
    const maxCells = constNumber('SystemMessageShowMax', 1);
    if (children.length > maxCells - 1 && children[0]) this.putAway(children[0]);
    for (const entry of entries) this.append(entry);
  }

  clear(): void {
    for (const cell of [...this.view.content.children]) this.putAway(cell);
  }

  destroy(): void {
    this.timers.end();
    for (const node of [...this.templates.values(), ...[...this.spare.values()].flat()]) node.destroy();
  }

  private append(entry: ChatEntry): void {
    entry.type = kindOf(entry);
    const template = this.templates.get(entry.type);
    const cell = this.spare.get(entry.type)?.pop() ?? (template && copyNode(template));
    if (!cell) return;
    cell.active = true;
    this.view.content.addChild(cell);
    const component = cell.getComponent(ChatDataComponent);
    if (component) Object.assign(component, { deleteWidth: this.missingWidth, data: entry });
  }

  private putAway(cell: Node): void {
    const type = cell.getComponent(ChatDataComponent)?.data?.type;
    cell.removeFromParent();
    if (type) this.spare.set(type, [...(this.spare.get(type) ?? []), cell]);
  }

  /** Cells grow when their emojis are loaded. A list that showed its end goes on showing it. */
  private onGrown(): void {
    const { view } = this;
    const { y } = view.getScrollOffset();
    const maxOffset = view.getMaxScrollOffset().y;
    const wasAtBottom = y > 0 && Math.abs(y - Math.min(this.lastMaxOffset, maxOffset)) <= BOTTOM_TOLERANCE;
    this.lastMaxOffset = maxOffset;
    if (this.mustScrollDown || wasAtBottom) view.scrollToBottom();
    if (!this.mustScrollDown) return;
    // Cells may still be growing in this frame.
    this.timers.after(0, () => {
      this.mustScrollDown = false;
    });
  }
}

/** Messages without a sender are the system's. */
function kindOf({ info, type }: ChatEntry): ChatItemType {
  if (type === ChatItemType.Time) return type;
  const { channelType, fromPlayer } = info;
  if (channelType === ChatChannel.EChatChannelTypeSystem || !fromPlayer) return ChatItemType.System;
  const isOwn = isMe(fromPlayer.playerId);
  return isOwn ? ChatItemType.Self : ChatItemType.Other;
}
