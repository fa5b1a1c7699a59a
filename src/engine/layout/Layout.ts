import { Component } from '../scene/Component';
import { frame } from '../scene/frame';
import type { Node } from '../scene/Node';
import { restScale } from './restScale';

export enum LayoutType {
  None = 0,
  Horizontal = 1,
  Vertical = 2,
  /** Rows from the upper left; a row is as long as the node is wide. */
  Grid = 3,
}

export enum LayoutAlign {
  /** Children keep their positions across the layout's direction. */
  Keep = 0,
  Start = 1,
  Center = 2,
  End = 3,
}

type Setting = 'type' | 'align' | 'justify' | 'fits' | 'top' | 'bottom' | 'left' | 'right' | 'x' | 'y';

/** Puts the children of its node one after another. Hidden ones leave no gap, transparent ones keep theirs. */
export class Layout extends Component {
  static settings: readonly string[] = [
    'type',
    'paddingTop',
    'paddingBottom',
    'paddingLeft',
    'paddingRight',
    'spacingX',
    'spacingY',
    'fitContent',
    'align',
    'justify',
  ];

  private readonly numbers: Record<Setting, number> = {
    type: LayoutType.Horizontal,
    align: LayoutAlign.Center,
    justify: LayoutAlign.Start,
    fits: 0,
    top: 0,
    bottom: 0,
    left: 0,
    right: 0,
    x: 0,
    y: 0,
  };

  get type(): LayoutType {
    return this.numbers.type;
  }
  set type(value: LayoutType) {
    this.change('type', value);
  }
  /** Alignment of the children across the layout's direction. */
  get align(): LayoutAlign {
    return this.numbers.align;
  }
  set align(value: LayoutAlign) {
    this.change('align', value);
  }
  /** Alignment of the whole row or column along the layout's direction, when there is spare room. */
  get justify(): LayoutAlign {
    return this.numbers.justify;
  }
  set justify(value: LayoutAlign) {
    this.change('justify', value);
  }
  /** Whether the node's size follows its content. */
  get fitContent(): boolean {
    return this.numbers.fits === 1;
  }
  set fitContent(value: boolean) {
    this.change('fits', value ? 1 : 0);
  }
  get paddingTop(): number {
    return this.numbers.top;
  }
  set paddingTop(value: number) {
    this.change('top', value);
  }
  get paddingBottom(): number {
    return this.numbers.bottom;
  }
  set paddingBottom(value: number) {
    this.change('bottom', value);
  }
  get paddingLeft(): number {
    return this.numbers.left;
  }
  set paddingLeft(value: number) {
    this.change('left', value);
  }
  get paddingRight(): number {
    return this.numbers.right;
  }
  set paddingRight(value: number) {
    this.change('right', value);
  }
  get spacingX(): number {
    return this.numbers.x;
  }
  set spacingX(value: number) {
    this.change('x', value);
  }
  get spacingY(): number {
    return this.numbers.y;
  }
  set spacingY(value: number) {
    this.change('y', value);
  }

  override onEnable(): void {
    this.node.layout = this;
    frame.layouts.add(this);
  }

  override onDisable(): void {
    if (this.node.layout === this) this.node.layout = undefined;
  }

  refresh(): void {
    if (this.enabledInHierarchy) this.updateLayout();
  }

  /** Arranges at once. */
  updateLayout(): void {
    const shown = this.node.children.filter((child) => child.active);
    if (this.type === LayoutType.Horizontal) this.arrangeRow(shown);
    else if (this.type === LayoutType.Vertical) this.arrangeColumn(shown);
    else if (this.type === LayoutType.Grid) this.arrangeGrid(shown);
  }

  private change(key: Setting, value: number): void {
    if (this.numbers[key] === value) return;
    this.numbers[key] = value;
    if (this.enabledInHierarchy) frame.layouts.add(this);
  }

  private readonly widthOf = (child: Node) => child.width * restScale(child).x;
  private readonly heightOf = (child: Node) => child.height * restScale(child).y;

  private arrangeRow(shown: Node[]): void {
    const { node, widthOf, heightOf } = this;
    const { left, right, top, bottom, x: gap } = this.numbers;
    const length = shown.reduce((sum, child) => sum + widthOf(child), Math.max(0, shown.length - 1) * gap);
    if (this.fitContent) node.width = length + left + right;
    const spare = node.width - left - right - length;
    let x = -node.width * node.anchorX + left + spare * shareBefore(this.justify);
    for (const child of shown) {
      child.x = x + widthOf(child) * child.anchorX;
      child.y = this.across(
        child.y,
        -node.height * node.anchorY + bottom,
        node.height - top - bottom,
        heightOf(child),
        child.anchorY,
        true,
      );
      x += widthOf(child) + gap;
    }
  }

  private arrangeColumn(shown: Node[]): void {
    const { node, widthOf, heightOf } = this;
    const { left, right, top, bottom, y: gap } = this.numbers;
    const length = shown.reduce((sum, child) => sum + heightOf(child), Math.max(0, shown.length - 1) * gap);
    if (this.fitContent) node.height = length + top + bottom;
    const spare = node.height - top - bottom - length;
    let y = node.height * (1 - node.anchorY) - top - spare * shareBefore(this.justify);
    for (const child of shown) {
      child.y = y - heightOf(child) * (1 - child.anchorY);
      child.x = this.across(
        child.x,
        -node.width * node.anchorX + left,
        node.width - left - right,
        widthOf(child),
        child.anchorX,
        false,
      );
      y -= heightOf(child) + gap;
    }
  }

  private arrangeGrid(shown: Node[]): void {
    const { node, widthOf, heightOf } = this;
    const { left, right, top, bottom, x: gapX, y: gapY } = this.numbers;
    const room = node.width - left - right;
    const rows: Node[][] = [];
    let used = 0;
    for (const child of shown) {
      const row = rows.at(-1);
      if (row && used + gapX + widthOf(child) <= room + 0.01) {
        row.push(child);
        used += gapX + widthOf(child);
      } else {
        rows.push([child]);
        used = widthOf(child);
      }
    }
    const heights = rows.map((row) => Math.max(...row.map(heightOf)));
    const length = heights.reduce((sum, height) => sum + height, Math.max(0, rows.length - 1) * gapY);
    if (this.fitContent) node.height = length + top + bottom;
    let y = node.height * (1 - node.anchorY) - top;
    rows.forEach((row, index) => {
      const rowLength = row.reduce((sum, child) => sum + widthOf(child), (row.length - 1) * gapX);
      let x = -node.width * node.anchorX + left + (room - rowLength) * shareBefore(this.justify);
      for (const child of row) {
        child.setPosition(x + widthOf(child) * child.anchorX, y - heightOf(child) * (1 - child.anchorY));
        x += widthOf(child) + gapX;
      }
      y -= heights[index] + gapY;
    });
  }

  /** A child's position across the layout's direction; `up` when that is vertical and starts at the top. */
  private across(
    now: number,
    start: number,
    room: number,
    size: number,
    anchor: number,
    up: boolean,
  ): number {
    if (this.align === LayoutAlign.Keep) return now;
    const share = up ? 1 - shareBefore(this.align) : shareBefore(this.align);
    return start + (room - size) * share + size * anchor;
  }
}

function shareBefore(align: LayoutAlign): number {
  return align === LayoutAlign.Center ? 0.5 : align === LayoutAlign.End ? 1 : 0;
}
