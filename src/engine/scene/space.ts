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

/** The way back. A node that is scaled to nothing holds no place: the answer is beyond all bounds. */
export function toLocal(to: Node, world: Readonly<Point>): Point {
  const above = to.parent ? toLocal(to.parent, world) : world;
  let x = above.x - to.x;
  let y = above.y - to.y;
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

/** Whether a place in the node's own space lies on its area. */
export function isInside({ width, height, anchorX, anchorY }: Node, { x, y }: Readonly<Point>): boolean {
  const left = -width * anchorX;
  const bottom = -height * anchorY;
  return x >= left && x <= left + width && y >= bottom && y <= bottom + height;
}
