import { LayoutAlign } from '#engine/layout/Layout';
import type { Margin } from '#engine/layout/Widget';
import type { NodeSpec } from '#engine/prefab/build';

/**
 * Where a part stands in its parent: distances from the edges, or from the middle. `x` and `y` count from the
 * parent's anchor point, y upwards.
 */
export interface Place {
  x?: number;
  y?: number;
  top?: Margin;
  bottom?: Margin;
  left?: Margin;
  right?: Margin;
  /** Offset from the middle: to the right, and up. */
  center?: readonly [x: Margin, y: Margin];
  size?: readonly [width: number, height: number];
  anchor?: readonly [x: number, y: number];
  scale?: number;
  active?: boolean;
  zIndex?: number;
}

/** Where the parts of a row or column stand when there is room to spare. */
export const sides = { start: LayoutAlign.Start, center: LayoutAlign.Center, end: LayoutAlign.End };
export type Side = keyof typeof sides;

/** The part of a node's description that a place tells. */
export function at(place: Place): NodeSpec {
  const { top, bottom, left, right, center, ...rest } = place;
  const widget: NodeSpec['widget'] = {};
  if (top !== undefined) widget.top = top;
  if (bottom !== undefined) widget.bottom = bottom;
  if (left !== undefined) widget.left = left;
  if (right !== undefined) widget.right = right;
  if (center) [widget.horizontalCenter, widget.verticalCenter] = center;
  return Object.keys(widget).length ? { ...rest, widget } : rest;
}

/** Fills the parent, less a margin on all sides or on each: top, right, bottom, left. */
export function fill(inset: number | readonly [number, number, number, number] = 0): Place {
  const [top, right, bottom, left] = typeof inset === 'number' ? [inset, inset, inset, inset] : inset;
  return { top, right, bottom, left };
}
