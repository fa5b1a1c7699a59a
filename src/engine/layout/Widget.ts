import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import { restScale } from './restScale';

/** A margin in design units, or a part of the parent's size as text: "10%". */
export type Margin = number | `${number}%` | undefined;

/** Keeps its node at given distances from the parent's edges or middle. */
export class Widget extends Component {
  static settings: readonly string[] = [
    'top',
    'bottom',
    'left',
    'right',
    'horizontalCenter',
    'verticalCenter',
  ];

  private margins: Record<string, Margin> = {};

  get top(): Margin {
    return this.margins.top;
  }
  set top(value: Margin) {
    this.change('top', value);
  }
  get bottom(): Margin {
    return this.margins.bottom;
  }
  set bottom(value: Margin) {
    this.change('bottom', value);
  }
  get left(): Margin {
    return this.margins.left;
  }
  set left(value: Margin) {
    this.change('left', value);
  }
  get right(): Margin {
    return this.margins.right;
  }
  set right(value: Margin) {
    this.change('right', value);
  }
  /** Offset from the parent's middle, to the right. */
  get horizontalCenter(): Margin {
    return this.margins.horizontalCenter;
  }
  set horizontalCenter(value: Margin) {
    this.change('horizontalCenter', value);
  }
  /** Offset from the parent's middle, upwards. */
  get verticalCenter(): Margin {
    return this.margins.verticalCenter;
  }
  set verticalCenter(value: Margin) {
    this.change('verticalCenter', value);
  }

  override onEnable(): void {
    // Records the scale at rest before a tween can change it.
    restScale(this.node);
    this.node.widget = this;
    frame.layouts.add(this);
  }

  override onDisable(): void {
    if (this.node.widget === this) this.node.widget = undefined;
  }

  refresh(): void {
    if (this.enabledInHierarchy) this.updateAlignment();
  }

  /** Aligns at once. */
  updateAlignment(): void {
    const { node } = this;
    const parent = node?.parent;
    if (!parent) return;
    const scale = restScale(node);
    const [x, width] = place(
      parent.width,
      parent.anchorX,
      node.width,
      node.anchorX,
      scale.x,
      this.margins.left,
      this.margins.right,
      this.margins.horizontalCenter,
      node.x,
    );
    const [y, height] = place(
      parent.height,
      parent.anchorY,
      node.height,
      node.anchorY,
      scale.y,
      this.margins.bottom,
      this.margins.top,
      this.margins.verticalCenter,
      node.y,
    );
    node.setSize(width, height);
    node.setPosition(x, y);
  }

  private change(side: string, value: Margin): void {
    if (this.margins[side] === value) return;
    this.margins[side] = value;
    if (this.enabledInHierarchy) frame.layouts.add(this);
  }
}

function units(margin: Margin, whole: number): number | undefined {
  return typeof margin === 'string' ? (Number.parseFloat(margin) / 100) * whole : margin;
}

/** The node's position and size along one axis; `low` is the left or lower margin. */
function place(
  whole: number,
  wholeAnchor: number,
  size: number,
  anchor: number,
  scale: number,
  low: Margin,
  high: Margin,
  middle: Margin,
  now: number,
): [number, number] {
  const start = -whole * wholeAnchor;
  const near = units(low, whole);
  const far = units(high, whole);
  const factor = scale || 1;
  if (near !== undefined && far !== undefined) {
    const length = whole - near - far;
    return [start + near + length * anchor, length / factor];
  }
  const length = size * factor;
  if (near !== undefined) return [start + near + length * anchor, size];
  if (far !== undefined) return [start + whole - far - length * (1 - anchor), size];
  const offset = units(middle, whole);
  if (offset !== undefined) return [start + whole / 2 + offset + length * (anchor - 0.5), size];
  return [now, size];
}
