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

/** Converts a place to settings of a node. */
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

/** Centres a place horizontally, unless it says where it stands. */
export function centred(place: Place): Place {
  const isPlaced = [place.x, place.left, place.right, place.center].some((side) => side !== undefined);
  return isPlaced ? place : { ...place, center: [0, undefined] };
}

/** Minimum width and height of a touch area. */
const MIN_TOUCH_SIZE = 80;

/** Enlarges a place to the minimum touch area. What shows there keeps its size and its distance from the edges. */
export function thumbRoom(place: Place, [width, height]: readonly [number, number]): Place {
  const [x, y] = [Math.max(0, MIN_TOUCH_SIZE - width) / 2, Math.max(0, MIN_TOUCH_SIZE - height) / 2];
  const room: Place = { ...place, size: [width + 2 * x, height + 2 * y] };
  if (typeof place.top === 'number') room.top = place.top - y;
  if (typeof place.bottom === 'number') room.bottom = place.bottom - y;
  if (typeof place.left === 'number') room.left = place.left - x;
  if (typeof place.right === 'number') room.right = place.right - x;
  return room;
}

/** Width of a full panel's content. */
export const INNER = 608;
/** Gap between neighbouring cells or buttons. */
export const GAP = 12;

/** The width of each of n neighbours that fill a row. */
export function share(n: number, width = INNER, gap = GAP): number {
  return (width - (n - 1) * gap) / n;
}
