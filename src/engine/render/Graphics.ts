import { type GraphicsContext, Graphics as Shape } from 'pixi.js';
import { Color } from '#runtime/Color';
import { Component } from '../scene/Component';

/** Shapes drawn by code around the node's anchor, y upwards: lay out a path, then fill it or draw its line. */
export class Graphics extends Component {
  static settings: readonly string[] = ['fillColor', 'strokeColor', 'lineWidth', 'context'];

  fillColor: Color | number | string = 0xffffff;
  strokeColor: Color | number | string = 0x000000;
  lineWidth = 1;
  private shape: Shape | undefined;

  /** All shapes that are drawn. Setting it takes a copy. */
  get context(): GraphicsContext {
    return this.draw().context;
  }
  set context(value: GraphicsContext) {
    this.draw().context = value.clone();
  }

  clear(): void {
    if (this.shape) this.draw().clear();
  }

  /** A rectangle from its lower left corner. */
  rect(x: number, y: number, width: number, height: number): void {
    this.draw().rect(x, -y - height, width, height);
  }

  circle(x: number, y: number, radius: number): void {
    this.draw().circle(x, -y, radius);
  }

  fill(): void {
    const color = Color.from(this.fillColor);
    this.draw().fill({ color: color.rgb, alpha: color.a / 255 });
  }

  stroke(): void {
    const color = Color.from(this.strokeColor);
    this.draw().stroke({ color: color.rgb, alpha: color.a / 255, width: this.lineWidth });
  }

  override onEnable(): void {
    this.show(true);
  }

  override onDisable(): void {
    this.show(false);
  }

  override onDestroy(): void {
    if (this.shape) this.node.dropPicture(this.shape, { context: true });
  }

  private show(on: boolean): void {
    if (this.shape) this.shape.renderable = on;
    this.node.requestDraw();
  }

  private draw(): Shape {
    this.node.requestDraw();
    if (!this.shape) {
      this.shape = new Shape();
      this.node.setPicture({ view: this.shape });
    }
    return this.shape;
  }
}
