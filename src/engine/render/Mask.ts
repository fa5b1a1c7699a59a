import { Graphics } from 'pixi.js';
import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import { NodeEvent } from '../scene/Node';

/** Clips the children to the node's size; places outside it take no touches either. */
export class Mask extends Component {
  private shape: Graphics | undefined;

  override onEnable(): void {
    this.node.clips = true;
    this.node.on(NodeEvent.SizeChanged, this.redraw, this);
    this.redraw();
  }

  override onDisable(): void {
    this.node.clips = false;
    this.node.off(NodeEvent.SizeChanged, this.redraw, this);
    const group = this.node.needGroup();
    group.mask = null;
    this.shape?.destroy();
    this.shape = undefined;
    frame.dirty = true;
  }

  private redraw(): void {
    const { node } = this;
    const group = node.needGroup();
    if (!this.shape) {
      this.shape = new Graphics();
      group.addChild(this.shape);
      group.mask = this.shape;
    }
    const { width, height, anchorX, anchorY } = node;
    this.shape
      .clear()
      .rect(-width * anchorX, -height * (1 - anchorY), Math.max(0, width), Math.max(0, height))
      .fill(0xffffff);
    frame.dirty = true;
  }
}
