import { ConstLO } from '#config/table/ConstLO';
import { copyNode } from '#engine/prefab/copyNode';
import { type Node, NodeEvent } from '#engine/scene/Node';
import type { ScrollView } from '#engine/ui/ScrollView';
import { PlayerModule } from '#module/player/PlayerModule';
import { ChatChannel } from '#proxy/proto/ChatProto';
import { TimeMgr } from '#runtime/TimeMgr';
import type { ChatEntry } from '../ChatEntry';
import { ChatDataComponent } from './ChatDataComponent';
import { ChatItemType } from './ChatItemType';

/** Nearer to the foot than this, the reader goes on with what comes. */
const NEAR = 10;

/** The cells of a chat list, one kind for each sort of message. They are used again and again. */
export class ChatCells {
  private readonly templates = new Map<ChatItemType, Node>();
  private readonly spare = new Map<ChatItemType, Node[]>();
  /** The list goes to its foot once the cells have their heights. */
  private isDue = false;
  private timer = 0;
  /** Where the foot was last. */
  private foot = 0;

  /** Takes the templates out of the list. */
  constructor(
    private readonly view: ScrollView,
    templates: readonly (readonly [ChatItemType, Node | undefined])[],
    /** By how much the list is narrower than usual. */
    private readonly narrower = 0,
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
    this.isDue = true;
  }

  /** New messages; who reads at the foot goes on with them. The oldest cell makes way. */
  add(...entries: readonly ChatEntry[]): void {
    const { y } = this.view.getScrollOffset();
    this.isDue ||= y !== 0 && Math.abs(y - this.view.getMaxScrollOffset().y) <= NEAR;
    const { children } = this.view.content;
    const most = Math.trunc(Number(ConstLO.get('SystemMessageShowMax')?.constValue)) || 1;
    if (children.length > most - 1 && children[0]) this.putAway(children[0]);
    for (const entry of entries) this.append(entry);
  }

  clear(): void {
    for (const cell of [...this.view.content.children]) this.putAway(cell);
  }

  destroy(): void {
    TimeMgr.Ins.remove(this.timer);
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
    if (component) Object.assign(component, { deleteWidth: this.narrower, data: entry });
  }

  private putAway(cell: Node): void {
    const type = cell.getComponent(ChatDataComponent)?.data?.type;
    cell.removeFromParent();
    if (type) this.spare.set(type, [...(this.spare.get(type) ?? []), cell]);
  }

  /** Words grow once their faces are there: whoever was at the foot stays there. */
  private onGrown(): void {
    const { view } = this;
    const { y } = view.getScrollOffset();
    const most = view.getMaxScrollOffset().y;
    const wasAtFoot = y > 0 && Math.abs(y - Math.min(this.foot, most)) <= NEAR;
    this.foot = most;
    if (this.isDue || wasAtFoot) view.scrollToBottom();
    if (!this.isDue) return;
    // Cells may still be growing in this frame.
    TimeMgr.Ins.remove(this.timer);
    this.timer = TimeMgr.Ins.callFew(() => {
      this.isDue = false;
    });
  }
}

/** Whatever nobody has said is the system's. */
function kindOf({ info, type }: ChatEntry): ChatItemType {
  if (type === ChatItemType.Time) return type;
  const { channelType, fromPlayer } = info;
  if (channelType === ChatChannel.EChatChannelTypeSystem || !fromPlayer) return ChatItemType.System;
  const isOwn = fromPlayer.playerId === PlayerModule.Ins.playerInfo?.playerId;
  return isOwn ? ChatItemType.Self : ChatItemType.Other;
}
