import { type Node, NodeEvent } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Makes its node as high as a part of it, and some more, so that a panel is as large as what it says. */
export class HugContent extends BaseComponent {
  static settings: readonly string[] = ['content', 'extra', 'least', 'most'];

  content: Node | undefined;
  /** Height around the content. */
  extra = 0;
  least = 0;
  /** What is higher scrolls. */
  most = Number.POSITIVE_INFINITY;

  override onEnable(): void {
    super.onEnable();
    this.content?.on(NodeEvent.SizeChanged, this.hug, this);
    this.hug();
  }

  override onDisable(): void {
    super.onDisable();
    this.content?.off(NodeEvent.SizeChanged, this.hug, this);
  }

  private hug(): void {
    if (!this.content) return;
    const height = this.content.height + this.extra;
    this.node.height = Math.min(this.most, Math.max(this.least, height));
  }
}
