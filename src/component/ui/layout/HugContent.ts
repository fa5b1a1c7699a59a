import { type Node, NodeEvent } from '#engine/scene/Node';
import { BaseComponent } from '#extension/components/BaseComponent';

/** Makes its node as high as the content, so that a panel fits its text. */
export class HugContent extends BaseComponent {
  static settings: readonly string[] = ['content', 'extra', 'least', 'most'];

  content: Node | undefined;
  /** Height added to that of the content. */
  extra = 0;
  /** Minimum height. */
  least = 0;
  /** Maximum height. Higher content scrolls. */
  most = Number.POSITIVE_INFINITY;

  override onEnable(): void {
    super.onEnable();
    if (this.content) this.hear(this.content, NodeEvent.SizeChanged, this.hug);
    this.hug();
  }

  private hug(): void {
    if (!this.content) return;
    const height = this.content.height + this.extra;
    this.node.height = Math.min(this.most, Math.max(this.least, height));
  }
}
