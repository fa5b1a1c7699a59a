import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import { type Node, NodeEvent } from '../scene/Node';

/**
 * Sizes its node to cover the window, in the proportions of `width` and `height` and never below them, centred on its
 * parent. Things in front of a background scene then keep their distance from the centre in every window.
 */
export class CoverWindow extends Component {
  static settings: readonly string[] = ['width', 'height', 'y'];

  width = 0;
  height = 0;
  /** Offset from the middle, upwards. */
  y = 0;
  private window: Node | undefined;

  override onEnable(): void {
    this.window = this.node;
    while (this.window.parent) this.window = this.window.parent;
    this.window.on(NodeEvent.SizeChanged, this.requestLayout, this);
    this.node.parent?.on(NodeEvent.SizeChanged, this.requestLayout, this);
    this.requestLayout();
  }

  override onDisable(): void {
    this.window?.off(NodeEvent.SizeChanged, this.requestLayout, this);
    this.node.parent?.off(NodeEvent.SizeChanged, this.requestLayout, this);
    this.window = undefined;
  }

  refresh(): void {
    const { node, window, width, height, y } = this;
    const { parent } = node;
    if (!window || !parent || !width || !height) return;
    const scale = Math.max(1, window.width / width, (window.height + 2 * Math.abs(y)) / height);
    node.setSize(width * scale, height * scale);
    node.setPosition(
      parent.width * (0.5 - parent.anchorX) + (node.anchorX - 0.5) * node.width,
      parent.height * (0.5 - parent.anchorY) + (node.anchorY - 0.5) * node.height + y,
    );
  }

  private requestLayout(): void {
    frame.layouts.add(this);
  }
}
