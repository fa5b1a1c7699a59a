import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import { type Node, NodeEvent } from '../scene/Node';

/**
 * Draws its node as large as the window needs and never smaller than `width` by `height`, in these proportions, around
 * the middle of its parent. What stands before a scene can so keep its distance from the middle in every window.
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
    this.window.on(NodeEvent.SizeChanged, this.touch, this);
    this.node.parent?.on(NodeEvent.SizeChanged, this.touch, this);
    this.touch();
  }

  override onDisable(): void {
    this.window?.off(NodeEvent.SizeChanged, this.touch, this);
    this.node.parent?.off(NodeEvent.SizeChanged, this.touch, this);
    this.window = undefined;
  }

  refresh(): void {
    const { node, window, width, height, y } = this;
    const { parent } = node;
    if (!window || !parent || !width || !height) return;
    const part = Math.max(1, window.width / width, (window.height + 2 * Math.abs(y)) / height);
    node.setSize(width * part, height * part);
    node.setPosition(
      parent.width * (0.5 - parent.anchorX) + (node.anchorX - 0.5) * node.width,
      parent.height * (0.5 - parent.anchorY) + (node.anchorY - 0.5) * node.height + y,
    );
  }

  private touch(): void {
    frame.layouts.add(this);
  }
}
