import { Graphics } from 'pixi.js';
import { Component } from '../scene/Component';
import { NodeEvent } from '../scene/Node';

/** Clips the children to the node's size, for touches too. `radius` rounds the corners, up to a circle. */
export class Mask extends Component {
  static settings: readonly string[] = ['radius'];

  private _radius = 0;
  private shape: Graphics | undefined;

  get radius(): number {
    return this._radius;
  }
  set radius(value: number) {
    this._radius = value;
    if (this.shape) this.redraw();
  }

  override onEnable(): void {
    this.node.on(NodeEvent.SizeChanged, this.redraw, this);
    this.shape = new Graphics();
    const group = this.node.needGroup();
    group.addChild(this.shape);
    group.mask = this.shape;
    this.node.clips = true;
    this.redraw();
  }

  override onDisable(): void {
    this.node.clips = false;
    this.node.off(NodeEvent.SizeChanged, this.redraw, this);
    this.node.needGroup().mask = null;
    this.shape?.destroy();
    this.shape = undefined;
    this.node.requestDraw();
  }

  private redraw(): void {
    const { width, height, anchorX, anchorY } = this.node;
    const box = [-width * anchorX, -height * (1 - anchorY), Math.max(0, width), Math.max(0, height)] as const;
    const radius = Math.min(this._radius, box[2] / 2, box[3] / 2);
    const shape = this.shape?.clear();
    if (radius > 0) shape?.roundRect(...box, radius);
    else shape?.rect(...box);
    shape?.fill(0xffffff);
    this.node.requestDraw();
  }
}
