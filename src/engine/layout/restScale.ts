import type { Point } from '../math/geometry';
import { isTweened } from '../motion/Tween';
import type { Node } from '../scene/Node';

const scales = new WeakMap<Node, Point>();
const FULL: Readonly<Point> = { x: 1, y: 1 };

/**
 * A node's scale while no tween runs on it, without its sign. Layouts use it, so that animations of a press or an entry
 * don't move the neighbours.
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
