import type { Point } from '../math/geometry';
import { isTweened } from '../motion/Tween';
import type { Node } from '../scene/Node';

const scales = new WeakMap<Node, Point>();
const FULL: Readonly<Point> = { x: 1, y: 1 };

/**
 * The scale that a node has at rest, without its sign. While a press or an entry changes it, what is laid out by it
 * stays where it is.
 */
export function restScale(node: Node): Readonly<Point> {
  const known = scales.get(node);
  if (isTweened(node)) return known ?? FULL;
  const x = Math.abs(node.scaleX);
  const y = Math.abs(node.scaleY);
  if (!known) {
    const scale = { x, y };
    scales.set(node, scale);
    return scale;
  }
  known.x = x;
  known.y = y;
  return known;
}
