import { frame } from '#engine/scene/frame';
import { type Node, NodeEvent } from '#engine/scene/Node';
import { ScrollEvent } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';

/** Says that the strip goes on to the right, with a dot when something waits there. */
export class EntranceArrow extends BaseComponent {
  private list: ScrollerListComponent | undefined;
  private dots: readonly number[] = [];

  /** `last`: so many icons show at once; what stands behind them is out of sight. */
  watch(list: ScrollerListComponent, dots: readonly number[], last: number): void {
    this.list = list;
    this.dots = dots;
    this.node.active = dots.length > last;
    this.touch();
  }

  override onEnable(): void {
    super.onEnable();
    this.list?.node.on(ScrollEvent.Scroll, this.touch, this);
    this.list?.node.on(NodeEvent.SizeChanged, this.touch, this);
  }

  override onDisable(): void {
    super.onDisable();
    this.list?.node.off(ScrollEvent.Scroll, this.touch, this);
    this.list?.node.off(NodeEvent.SizeChanged, this.touch, this);
  }

  refresh(): void {
    const { list, node } = this;
    if (!list) return;
    const hidden = this.dots.slice(Math.max(0, list.endShowIndex));
    const dot: Node | undefined = node.find('arrowDot');
    node.opacity = hidden.length ? 255 : 0;
    if (dot) dot.active = hidden.some((type) => NoticeMgr.Ins.isNoticeShow(type));
  }

  private touch(): void {
    frame.contents.add(this);
  }
}
