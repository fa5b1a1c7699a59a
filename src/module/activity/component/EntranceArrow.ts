import { frame } from '#engine/scene/frame';
import { type Node, NodeEvent } from '#engine/scene/Node';
import { ScrollEvent } from '#engine/ui/ScrollView';
import { BaseComponent } from '#extension/components/BaseComponent';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import type { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';

/** Arrow that shows while a strip of icons continues to the right, with a red dot if a hidden icon has one. */
export class EntranceArrow extends BaseComponent {
  private list: ScrollerListComponent | undefined;
  private dots: readonly number[] = [];

  /** `dots`: red dots of the icons. `visibleCount`: number of icons that the strip shows at once. */
  watch(list: ScrollerListComponent, dots: readonly number[], visibleCount: number): void {
    this.list = list;
    this.dots = dots;
    this.node.active = dots.length > visibleCount;
    this.touch();
  }

  override onEnable(): void {
    super.onEnable();
    if (!this.list) return;
    this.hear(this.list.node, ScrollEvent.Scroll, this.touch);
    this.hear(this.list.node, NodeEvent.SizeChanged, this.touch);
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
