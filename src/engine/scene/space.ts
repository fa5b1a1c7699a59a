import type { Point } from '../math/geometry';
import type { Node } from './Node';

export const RADIANS = Math.PI / 180;

/** From a node's own space, around its anchor, to the world. */
export function toWorld(from: Node, point: Readonly<Point> = { x: 0, y: 0 }): Point {
  let { x, y } = point;
  for (let node: Node | undefined = from; node; node = node.parent) {
    x *= node.scaleX;
    y *= node.scaleY;
    if (node.angle) {
      const cos = Math.cos(node.angle * RADIANS);
      const sin = Math.sin(node.angle * RADIANS);
      const turned = x * cos - y * sin;
      y = x * sin + y * cos;
      x = turned;
    }
    x += node.x;
    y += node.y;
  }
  return { x, y };
}

/** From the world to a node's own space. For a node with the scale 0 the result is infinite. */
export function toLocal(to: Node, world: Readonly<Point>): Point {
  const inParent = to.parent ? toLocal(to.parent, world) : world;
  let x = inParent.x - to.x;
  let y = inParent.y - to.y;
  if (to.angle) {
    const cos = Math.cos(to.angle * RADIANS);
    const sin = Math.sin(to.angle * RADIANS);
    const turned = x * cos + y * sin;
    y = y * cos - x * sin;
    x = turned;
  }
  return {
    x: to.scaleX ? x / to.scaleX : Number.POSITIVE_INFINITY,
    y: to.scaleY ? y / to.scaleY : Number.POSITIVE_INFINITY,
  };
}

/** Whether a point in the node's own space lies within its bounds. */
export function isInside({ width, height, anchorX, anchorY }: Node, { x, y }: Readonly<Point>): boolean {
  const left = -width * anchorX;
  const bottom = -height * anchorY;
  return x >= left && x <= left + width && y >= bottom && y <= bottom + height;
}
